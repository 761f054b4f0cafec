# Script slots and bindings, which tools/weaver generates below woven/ in the build folder. See docs/hot-patching.md.

if(NOT SELVARN_WEAVE)
    selvarn_precompiled(selvarn_game_precompiled ${SELVARN_COMMON_HEADERS})
    function(selvarn_woven_library name)
        cmake_parse_arguments(PARSE_ARGV 1 library "" "" "SOURCES;HEADERS")
        selvarn_library(${name} ${library_SOURCES})
        set_property(TARGET ${name} PROPERTY PRECOMPILE_HEADERS_REUSE_FROM selvarn_game_precompiled)
        add_dependencies(${name} selvarn_game_precompiled)
        target_link_libraries(${name} PUBLIC selvarn_engine)
    endfunction()
    return()
endif()

add_compile_definitions(SELVARN_WOVEN)

if(DEFINED ENV{XDG_CACHE_HOME})
    set(user_cache $ENV{XDG_CACHE_HOME})
else()
    set(user_cache $ENV{HOME}/.cache)
endif()
set(SELVARN_WEAVE_CACHE ${user_cache}/selvarn/woven CACHE PATH "Where woven files are kept for all build folders")

find_path(CLANG_HEADERS clang-c/Index.h HINTS /usr/lib/llvm-16/include REQUIRED)
find_library(CLANG_LIBRARY clang-16 HINTS /usr/lib/llvm-16/lib REQUIRED)

selvarn_sources(sources tools/weaver)
selvarn_join(sources selvarn-weaver)
add_executable(selvarn-weaver ${sources})
target_include_directories(selvarn-weaver SYSTEM PRIVATE ${CLANG_HEADERS})
target_link_libraries(selvarn-weaver PRIVATE ${CLANG_LIBRARY} fmt::fmt)
# The client waits for it, and nearly all of its time is spent inside libclang.
target_compile_options(selvarn-weaver PRIVATE -O0 -fno-sanitize=all)
target_link_options(selvarn-weaver PRIVATE -fno-sanitize=all)

set(SELVARN_WOVEN_DIR ${PROJECT_BINARY_DIR}/woven)

# A woven file is read twice, so the compiler and the weaver both have what nearly all of them include precompiled.
set(woven_headers ${SELVARN_COMMON_HEADERS} <engine/script/Woven.h>)
selvarn_precompiled(selvarn_woven_precompiled ${woven_headers})

block()
    get_property(headers TARGET selvarn_precompiled PROPERTY PRECOMPILE_HEADERS)
    list(TRANSFORM woven_headers REPLACE "<(.+)>" "\"\\1\"")
    list(APPEND headers ${woven_headers})
    list(TRANSFORM headers REPLACE "(.+)" "#include \\1\n")
    string(JOIN "" prelude ${headers})
    file(CONFIGURE OUTPUT ${SELVARN_WOVEN_DIR}/Prelude.h CONTENT "${prelude}")

    get_property(definitions DIRECTORY PROPERTY COMPILE_DEFINITIONS)
    list(TRANSFORM definitions PREPEND "flag=-D")
    string(JOIN "\n" settings root=${PROJECT_SOURCE_DIR} cache=${SELVARN_WEAVE_CACHE}
        prelude=${SELVARN_WOVEN_DIR}/Prelude.h flag=-std=c++20 flag=-w ${definitions} "")
    file(CONFIGURE OUTPUT ${SELVARN_WOVEN_DIR}/settings CONTENT "${settings}")
endblock()

add_custom_command(OUTPUT ${SELVARN_WOVEN_DIR}/Prelude.h.ast
    COMMAND selvarn-weaver precompile ${SELVARN_WOVEN_DIR}/settings
    DEPENDS selvarn-weaver ${SELVARN_WOVEN_DIR}/settings ${SELVARN_WOVEN_DIR}/Prelude.h
    DEPFILE ${SELVARN_WOVEN_DIR}/Prelude.h.ast.d
    COMMENT "Precompiling the weaver's prelude" VERBATIM)
add_custom_target(selvarn_weaver_prelude DEPENDS ${SELVARN_WOVEN_DIR}/Prelude.h.ast)

# Has the weaver make `output` from the given files.
function(selvarn_weaver_step command output)
    cmake_path(RELATIVE_PATH output BASE_DIRECTORY ${SELVARN_WOVEN_DIR} OUTPUT_VARIABLE shown)
    add_custom_command(OUTPUT ${output} ${output}.slots
        COMMAND selvarn-weaver ${command} ${SELVARN_WOVEN_DIR}/settings ${output} ${ARGN}
        DEPENDS selvarn_weaver_prelude ${SELVARN_WOVEN_DIR}/Prelude.h.ast ${ARGN}
        DEPFILE ${output}.d
        WORKING_DIRECTORY ${PROJECT_BINARY_DIR}
        COMMENT "Weaving ${shown}" VERBATIM)
    if(NOT command STREQUAL "weave")
        # Only scripts call this code. -O0 would void the precompiled header.
        set_source_files_properties(${output} PROPERTIES COMPILE_OPTIONS "$<$<CONFIG:Release>:-Og;-g0>")
    endif()
endfunction()

# The engine has no slots, but scripts may call it. One file binds all of it, so that every type is complete there.
file(GLOB_RECURSE headers CONFIGURE_DEPENDS engine/*.h)
list(FILTER headers EXCLUDE REGEX "/engine/script/")
selvarn_weaver_step(bind-plain ${SELVARN_WOVEN_DIR}/engine/Bindings.cpp ${headers})
selvarn_library_as_is(selvarn_engine_bindings ${SELVARN_WOVEN_DIR}/engine/Bindings.cpp)
target_link_libraries(selvarn_engine_bindings PUBLIC selvarn_engine)
add_test(NAME Weaving.selvarn_engine COMMAND selvarn-weaver check ${SELVARN_WOVEN_DIR}/engine/Bindings.cpp.slots)

# A library on top of the engine, in which every method of the SOURCES has a slot and scripts reach all that the
# HEADERS declare. It comes with a test that fails when a method lacks a slot for no good reason.
function(selvarn_woven_library name)
    cmake_parse_arguments(PARSE_ARGV 1 library "" "" "SOURCES;HEADERS")

    set(sources ${library_SOURCES})
    selvarn_join(sources ${name})
    foreach(source IN LISTS sources)
        string(REPLACE "${PROJECT_BINARY_DIR}/joined/" "${PROJECT_SOURCE_DIR}/" path ${source})
        cmake_path(RELATIVE_PATH path BASE_DIRECTORY ${PROJECT_SOURCE_DIR})
        selvarn_weaver_step(weave ${SELVARN_WOVEN_DIR}/${path} ${source})
        list(APPEND woven ${SELVARN_WOVEN_DIR}/${path})
    endforeach()

    foreach(header IN LISTS library_HEADERS)
        cmake_path(RELATIVE_PATH header BASE_DIRECTORY ${PROJECT_SOURCE_DIR} OUTPUT_VARIABLE path)
        string(REGEX MATCH "^[^/]+/[^/]+" folder ${path})
        list(APPEND folders ${folder})
        list(APPEND headers_in_${folder} ${header})
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder IN LISTS folders)
        selvarn_weaver_step(bind ${SELVARN_WOVEN_DIR}/${folder}/Headers.bindings.cpp ${headers_in_${folder}})
        list(APPEND woven ${SELVARN_WOVEN_DIR}/${folder}/Headers.bindings.cpp)
    endforeach()

    set(report ${SELVARN_WOVEN_DIR}/${name}.txt)
    list(TRANSFORM woven APPEND .slots OUTPUT_VARIABLE parts)
    list(JOIN parts "\n" part_lines)
    file(CONFIGURE OUTPUT ${report}.parts CONTENT "${part_lines}\n")
    add_custom_command(OUTPUT ${report}
        COMMAND selvarn-weaver report ${SELVARN_WOVEN_DIR}/settings ${report} ${report}.parts
        DEPENDS ${parts} ${report}.parts
        COMMENT "Counting the script slots of ${name}" VERBATIM)
    add_test(NAME Weaving.${name} COMMAND selvarn-weaver check ${report})

    # Weaving needs nothing of what the library needs, so it need not wait for that.
    add_custom_target(${name}_woven DEPENDS ${woven} ${report})
    selvarn_library_as_is(${name} ${woven} ${report})
    add_dependencies(${name} ${name}_woven)
    set_property(TARGET ${name} PROPERTY PRECOMPILE_HEADERS_REUSE_FROM selvarn_woven_precompiled)
    add_dependencies(${name} selvarn_woven_precompiled)
    target_link_libraries(${name} PUBLIC selvarn_engine_bindings)
endfunction()
