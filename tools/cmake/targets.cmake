# How a folder of src/ becomes a library, a test program, benchmarks and level makers.

add_library(lumidor_pch STATIC tools/cmake/pch.cpp)
target_precompile_headers(lumidor_pch PRIVATE tools/cmake/pch.h)

# Sanitized tests compile much faster without optimisation and without checks of their own for undefined
# behaviour, and a precompiled header serves only one kind.
set(test_options $<$<BOOL:${LUMIDOR_SANITIZE}>:-O0 -fno-sanitize=undefined>)
add_library(keep_libraries OBJECT tools/cmake/keep_libraries.cpp)
if(TARGET GTest::gmock)
    add_library(test_pch STATIC EXCLUDE_FROM_ALL tools/cmake/pch.cpp)
    target_compile_options(test_pch PRIVATE ${test_options})
    target_link_libraries(test_pch PRIVATE GTest::gtest GTest::gmock)
    target_precompile_headers(test_pch PRIVATE tools/cmake/test_pch.h)
    add_library(test_main STATIC tools/cmake/test_main.cpp)
    target_link_libraries(test_main PUBLIC platform GTest::gtest GTest::gmock keep_libraries)
endif()

# These change what their neighbours would see: LUMIDOR_DEVELOPMENT, and operator new.
set_source_files_properties(src/foundation/tests/enforce_test.cpp src/foundation/tests/log_test.cpp
                            src/platform/bench/allocations.cpp PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)

add_custom_target(tests)
add_custom_target(benchmarks)
add_custom_target(level_makers)

function(lumidor_reuse_pch target)
    target_precompile_headers(${target} REUSE_FROM lumidor_pch)
endfunction()

# lumidor_program(NAME GROUP SOURCES ... LIBRARIES ...): built by its name, or with the target GROUP.
function(lumidor_program name group)
    cmake_parse_arguments(PARSE_ARGV 2 program "" "" "SOURCES;LIBRARIES")
    if(program_SOURCES)
        add_executable(${name} EXCLUDE_FROM_ALL ${program_SOURCES})
        target_link_libraries(${name} PRIVATE ${program_LIBRARIES})
        lumidor_reuse_pch(${name})
        add_dependencies(${group} ${name})
    endif()
endfunction()

# Moves the entries that match `pattern` from the list `from` to the list `to`.
macro(lumidor_take to from pattern)
    set(${to} ${${from}})
    list(FILTER ${to} INCLUDE REGEX ${pattern})
    list(FILTER ${from} EXCLUDE REGEX ${pattern})
endmacro()

# Gives every .cpp below `folder` a target:
#   below a tests/ folder   the program tests_LIBRARY
#   below a bench/ folder   the program bench_LIBRARY
#   make_THINGS.cpp on top  the program make_NAME_THINGS, such as make_sudoku_levels
#   all others              the library
function(lumidor_folder library name folder below)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${folder}/*.cpp)
    set_property(GLOBAL APPEND PROPERTY SOURCES_WITH_TARGET ${sources})
    lumidor_take(tests sources /tests/)
    lumidor_take(benchmarks sources /bench/)
    lumidor_take(makers sources ^${folder}/make_)

    if(sources)
        add_library(${library} STATIC ${sources})
        lumidor_reuse_pch(${library})
    else()
        add_library(${library} STATIC tools/cmake/empty.cpp)
    endif()
    target_link_libraries(${library} PUBLIC ${below})

    if(tests AND TARGET GTest::gmock AND (NOT LUMIDOR_GAMES OR folder MATCHES "^src/games/"))
        lumidor_program(tests_${library} tests SOURCES ${tests} LIBRARIES ${library} test_main)
        add_dependencies(tests_${library} assets)
        set_property(GLOBAL APPEND PROPERTY TEST_PROGRAMS tests_${library})
        target_compile_options(tests_${library} PRIVATE ${test_options})
        set_target_properties(tests_${library} PROPERTIES PRECOMPILE_HEADERS_REUSE_FROM test_pch)
        add_dependencies(tests_${library} test_pch)
        gtest_discover_tests(tests_${library} TEST_PREFIX ${library}/ DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60
                             WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} PROPERTIES ENVIRONMENT SDL_AUDIODRIVER=dummy)
    endif()
    if(benchmarks AND TARGET benchmark::benchmark)
        lumidor_program(bench_${library} benchmarks SOURCES ${benchmarks}
                        LIBRARIES ${library} benchmark::benchmark benchmark::benchmark_main)
        add_dependencies(bench_${library} assets)
    endif()
    foreach(maker ${makers})
        get_filename_component(program ${maker} NAME_WE)
        string(REPLACE make_ make_${name}_ program ${program})
        lumidor_program(${program} level_makers SOURCES ${maker} LIBRARIES ${library})
    endforeach()
endfunction()

# Fails the build on a .cpp below the given folders that no target has, and on an #include that points upwards.
function(lumidor_check_sources)
    list(TRANSFORM ARGN APPEND /*.cpp OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
    get_property(known GLOBAL PROPERTY SOURCES_WITH_TARGET)
    set(strays ${sources})
    list(REMOVE_ITEM strays ${known} src/main.cpp)
    if(strays)
        message(FATAL_ERROR "No target has ${strays}. Is its folder missing in src/games/games.txt?")
    endif()

    list(TRANSFORM ARGN APPEND /*.h OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
    list(JOIN LAYERS "," layers)
    add_custom_command(
        OUTPUT ${CMAKE_BINARY_DIR}/layers.checked
        COMMAND Python3::Interpreter tools/check_layers.py ${layers} ${ARGN}
        COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/layers.checked
        DEPENDS ${sources} ${headers} tools/check_layers.py
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Checking that no include points upwards"
        VERBATIM)
    add_custom_target(layer_check DEPENDS ${CMAKE_BINARY_DIR}/layers.checked)
endfunction()

# Tells ctest of the plays below the given folders, and tools/run_tests.py of these and the test programs.
function(lumidor_list_tests)
    list(TRANSFORM ARGN APPEND /*.play OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE plays CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
    foreach(play ${plays})
        add_test(NAME ${play} COMMAND lumidor --play ${play} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    endforeach()

    get_property(programs GLOBAL PROPERTY TEST_PROGRAMS)
    list(JOIN programs " " programs)
    list(JOIN ARGN " " folders)
    file(WRITE ${CMAKE_BINARY_DIR}/tests.txt "${programs}\n${folders}\n")
endfunction()
