# Read by ctest itself: makes each suite of the googletest `program` one test, so that its cases share a process.

if(NOT EXISTS ${program})
    # This test fails, and those of the other programs can still run.
    get_filename_component(name ${program} NAME)
    add_test(${name}_NOT_BUILT ${program})
    return()
endif()

execute_process(COMMAND ${program} --gtest_list_tests OUTPUT_VARIABLE listing RESULT_VARIABLE failure)
if(failure)
    message(FATAL_ERROR "${program} cannot list its tests: ${failure}")
endif()
string(REGEX MATCHALL "(^|\n)[^ \n]+\\.[^\n]*" suites "${listing}")
foreach(suite IN LISTS suites)
    string(REGEX REPLACE "^\n|\\..*" "" suite "${suite}")
    add_test(${suite} ${program} "--gtest_filter=${suite}.*")
    set_tests_properties(${suite} PROPERTIES WORKING_DIRECTORY ${folder})
endforeach()
