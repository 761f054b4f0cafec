# How targets are made. A target takes every .cpp file below its folders, so a new file needs no line in any list.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/Precompiled.cpp CONTENT "")

# Sets `variable` to a hash of the project's own files among the given headers, and of those that they include.
# The build is configured again when one of them changes.
function(selvarn_hash_headers variable)
    string(REGEX REPLACE "[<>]" "" pending "${ARGN}")
    while(pending)
        list(POP_FRONT pending header)
        set(path ${PROJECT_SOURCE_DIR}/${header})
        if(EXISTS ${path} AND NOT path IN_LIST seen)
            list(APPEND seen ${path})
            file(SHA1 ${path} hash)
            string(APPEND hashes ${hash})
            file(STRINGS ${path} includes REGEX "^#include \"")
            list(TRANSFORM includes REPLACE ".*\"(.+)\".*" "\\1")
            list(APPEND pending ${includes})
        endif()
    endwhile()
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${seen})
    set(${variable} "${hashes}" PARENT_SCOPE)
endfunction()

# Makes the target `name`, which only holds a precompiled header: the standard headers and those given.
function(selvarn_precompiled name)
    add_library(${name} OBJECT ${PROJECT_BINARY_DIR}/Precompiled.cpp)
    target_precompile_headers(${name} PRIVATE
        <algorithm> <any> <array> <cmath> <coroutine> <cstdint> <deque> <filesystem> <functional> <map> <memory>
        <optional> <set> <span> <stdexcept> <string> <string_view> <typeindex> <unordered_map> <unordered_set>
        <utility> <variant> <vector> <fmt/format.h> <glm/common.hpp> <glm/geometric.hpp> <glm/vec2.hpp> ${ARGN})

    # It is made without ccache, which would hand a damaged one on to every checkout of the machine. Whatever uses it still
    # hits the cache. No two builds of a precompiled header are alike, so ccache compares this file in its place.
    set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
    get_property(headers TARGET ${name} PROPERTY PRECOMPILE_HEADERS)
    selvarn_hash_headers(hash ${ARGN})
    file(GENERATE OUTPUT CMakeFiles/${name}.dir/cmake_pch.hxx.gch.sum
         CONTENT "${CMAKE_CXX_COMPILER_VERSION} ${fmt_VERSION} ${GTest_VERSION} ${headers}${hash}")
endfunction()
selvarn_precompiled(selvarn_precompiled)

# What nearly every file of the game and of its tests includes of the engine.
set(SELVARN_COMMON_HEADERS
    <engine/base/Enum.h> <engine/base/Log.h> <engine/base/OrderedMap.h> <engine/base/Strings.h> <engine/base/Value.h>
    <engine/json/Json.h> <engine/json/JsonRecord.h> <engine/render/Image.h> <engine/scene/ComponentRegistry.h>
    <engine/scene/Fields.h> <engine/scene/Node.h> <engine/text/Text.h> <engine/tween/Tweens.h>
    <engine/widgets/Button.h>)

# Sets `variable` to the .cpp files below the given folders.
function(selvarn_sources variable)
    list(TRANSFORM ARGN APPEND "/*.cpp" OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${patterns})
    set(${variable} ${sources} PARENT_SCOPE)
endfunction()

# Most of a small file's time goes into templates that its neighbours use too, so files are compiled together: each with
# all of the largest folder around it that has no more than this many bytes, subfolders included.
set(SELVARN_JOINED_BYTES 160000)

# With SELVARN_JOIN, replaces the sources in `variable` by one file for each such folder, which includes them. The price
# is that a name which is local to a file must be unique there. A file with flags of its own stays alone.
function(selvarn_join variable target)
    if(NOT SELVARN_JOIN)
        return()
    endif()
    foreach(source IN LISTS ${variable})
        cmake_path(ABSOLUTE_PATH source)
        get_source_file_property(options ${source} COMPILE_OPTIONS)
        get_source_file_property(definitions ${source} COMPILE_DEFINITIONS)
        if(options OR definitions OR NOT source MATCHES "\\.cpp$")
            list(APPEND alone ${source})
            continue()
        endif()
        list(APPEND joined ${source})
        file(SIZE ${source} size)
        cmake_path(GET source PARENT_PATH folder)
        while(NOT folder STREQUAL PROJECT_SOURCE_DIR)
            math(EXPR bytes_${folder} "0${bytes_${folder}} + ${size}")
            cmake_path(GET folder PARENT_PATH folder)
        endwhile()
    endforeach()

    set(home ${PROJECT_BINARY_DIR}/joined/${target})
    foreach(source IN LISTS joined)
        cmake_path(GET source PARENT_PATH folder)
        cmake_path(GET folder PARENT_PATH parent)
        while(NOT parent STREQUAL PROJECT_SOURCE_DIR AND bytes_${parent} LESS_EQUAL SELVARN_JOINED_BYTES)
            set(folder ${parent})
            cmake_path(GET folder PARENT_PATH parent)
        endwhile()
        list(APPEND folders "${bytes_${folder}} ${folder}")
        # A relative path is the same in every checkout, which lets them share ccache.
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${home})
        string(APPEND text_of_${folder} "#include \"${source}\"\n")
    endforeach()

    # What takes longest begins first.
    list(REMOVE_DUPLICATES folders)
    list(SORT folders COMPARE NATURAL ORDER DESCENDING)
    list(TRANSFORM folders REPLACE "^[0-9]+ " "")
    set(sources ${alone})
    foreach(folder IN LISTS folders)
        cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${PROJECT_SOURCE_DIR} OUTPUT_VARIABLE name)
        string(MAKE_C_IDENTIFIER ${name} name)
        file(CONFIGURE OUTPUT ${home}/${name}.cpp CONTENT "${text_of_${folder}}")
        list(APPEND sources ${home}/${name}.cpp)
    endforeach()
    set(${variable} ${sources} PARENT_SCOPE)
endfunction()

# A library of the given sources that is always linked whole: components register themselves by name, so nothing
# else need refer to their files.
function(selvarn_library name)
    set(sources ${ARGN})
    selvarn_join(sources ${name})
    selvarn_library_as_is(${name} ${sources})
endfunction()

# The same, of sources that are not to be joined.
function(selvarn_library_as_is name)
    add_library(${name} OBJECT ${ARGN})
    target_sources(${name} INTERFACE $<TARGET_OBJECTS:${name}>)
    target_precompile_headers(${name} REUSE_FROM selvarn_precompiled)
endfunction()

# A program of the given sources.
function(selvarn_program name)
    set(sources ${ARGN})
    selvarn_join(sources ${name})
    add_executable(${name} ${sources})
    target_precompile_headers(${name} REUSE_FROM selvarn_precompiled)
endfunction()
