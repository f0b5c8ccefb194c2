# How a folder of src/ becomes a library and a test program.

add_library(lumidor_options INTERFACE)

add_library(lumidor_pch STATIC tools/cmake/pch.cpp)
target_precompile_headers(lumidor_pch PRIVATE tools/cmake/pch.h)

function(lumidor_reuse_pch target)
    target_precompile_headers(${target} REUSE_FROM lumidor_pch)
endfunction()

# Every .cpp below `folder`, tests and benchmarks excepted.
function(lumidor_sources result folder)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER files EXCLUDE REGEX "/(tests|bench)/")
    set(${result} ${files} PARENT_SCOPE)
endfunction()

# A library `name` of the given folder; a folder without sources gives an empty one.
function(lumidor_library name folder below)
    lumidor_sources(files ${folder})
    if(files)
        add_library(${name} STATIC ${files})
        target_link_libraries(${name} PUBLIC ${below})
        lumidor_reuse_pch(${name})
    else()
        add_library(${name} STATIC tools/cmake/empty.cpp)
        target_link_libraries(${name} PUBLIC ${below})
    endif()
endfunction()

# The test program tests_NAME of the folder's tests/*.cpp, and bench_NAME of its bench/*.cpp.
function(lumidor_tests name folder)
    file(GLOB files CONFIGURE_DEPENDS ${folder}/tests/*.cpp)
    if(files)
        add_executable(tests_${name} ${files})
        target_link_libraries(tests_${name} PRIVATE ${name} test_main)
        lumidor_reuse_pch(tests_${name})
        add_dependencies(tests_${name} assets)
        set_property(GLOBAL APPEND PROPERTY TEST_PROGRAMS tests_${name})
    endif()
    file(GLOB files CONFIGURE_DEPENDS ${folder}/bench/*.cpp)
    if(files AND LUMIDOR_BENCH)
        find_package(benchmark REQUIRED)
        add_executable(bench_${name} ${files})
        target_link_libraries(bench_${name} PRIVATE ${name} benchmark::benchmark benchmark::benchmark_main)
        lumidor_reuse_pch(bench_${name})
        add_dependencies(bench_${name} assets)
    endif()
endfunction()

# A family of games: what its games share lies in shared/, and each game is a library game_NAME.
function(lumidor_family family)
    set(shared gameframework)
    file(GLOB files CONFIGURE_DEPENDS src/games/${family}/shared/*.cpp)
    if(files)
        add_library(family_${family} STATIC ${files})
        target_link_libraries(family_${family} PUBLIC gameframework)
        lumidor_reuse_pch(family_${family})
        set(shared family_${family} gameframework)
    endif()
    file(GLOB games CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src/games/${family} src/games/${family}/*/game.cpp)
    foreach(source ${games})
        get_filename_component(game ${source} DIRECTORY)
        lumidor_library(game_${game} src/games/${family}/${game} "${shared}")
        lumidor_tests(game_${game} src/games/${family}/${game})
        lumidor_bank(${game} src/games/${family}/${game} src/games/${family}/shared)
        list(APPEND GAME_LIBRARIES game_${game})
    endforeach()
    set(GAME_LIBRARIES ${GAME_LIBRARIES} PARENT_SCOPE)
endfunction()

add_library(keep_libraries OBJECT tools/cmake/keep_libraries.cpp)
add_library(test_main STATIC tools/cmake/test_main.cpp)
target_link_libraries(test_main PUBLIC platform GTest::gtest GTest::gmock keep_libraries)

# An #include that points upwards fails the build.
find_package(Python3 REQUIRED COMPONENTS Interpreter)
file(GLOB_RECURSE all_code CONFIGURE_DEPENDS src/*.h src/*.cpp)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/layers.checked
    COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/tools/check_layers.py ${CMAKE_SOURCE_DIR}/src ${LAYERS}
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/layers.checked
    DEPENDS ${all_code} tools/check_layers.py
    COMMENT "Checking that no include points upwards")
add_custom_target(layer_check DEPENDS ${CMAKE_BINARY_DIR}/layers.checked)
