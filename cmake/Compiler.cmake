# Flags that every file is compiled with. They are the same everywhere so that one precompiled header serves all.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)

include_directories(${PROJECT_SOURCE_DIR})

# Game rules are exact: integers wrap, and float steps are never fused.
add_compile_options(-fwrapv -ffp-contract=off -pthread)
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    # g++ 12 reports these inside the standard library when it optimises correct code.
    add_compile_options(-Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow -Wno-array-bounds)
    # It takes a file that is joined with its neighbours for a header.
    add_compile_options($<$<BOOL:${SELVARN_JOIN}>:-Wno-subobject-linkage>)
else()
    # `typeid(*handle.Get())` is meant to be evaluated.
    add_compile_options(-Wno-potentially-evaluated-expression)
endif()
add_compile_definitions(_GLIBCXX_ASSERTIONS GLM_FORCE_CTOR_INIT FMT_SHARED)
add_link_options(-fuse-ld=mold -pthread)

if(SELVARN_SANITIZERS)
    add_compile_options(-fsanitize=${SELVARN_SANITIZERS} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=${SELVARN_SANITIZERS})
    if(SELVARN_SANITIZERS STREQUAL "thread")
        # Asio has memory fences, which ThreadSanitizer does not model. That can add reports, but hides none.
        add_compile_options(-Wno-tsan)
    endif()
endif()

# Paths are made relative to the checkout, so that all worktrees share one cache.
find_program(CCACHE ccache)
if(CCACHE)
    add_compile_options($<$<CXX_COMPILER_ID:GNU>:-fpch-preprocess>)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
