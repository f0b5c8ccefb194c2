# Files of levels/ folders are copied as they are: levels/59_SUDOKU/easy.bytes is the resource
# "59_SUDOKU/easy".
function(lumidor_bank_levels bank)
    foreach(folder ${ARGN})
        file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/${folder}/levels ${folder}/levels/*)
        set(copies "")
        foreach(file ${files})
            add_custom_command(
                OUTPUT ${CMAKE_BINARY_DIR}/assets/${file}
                COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/${folder}/levels/${file}
                        ${CMAKE_BINARY_DIR}/assets/${file}
                DEPENDS ${folder}/levels/${file})
            list(APPEND copies ${CMAKE_BINARY_DIR}/assets/${file})
        endforeach()
        if(copies)
            string(MAKE_C_IDENTIFIER "levels_${folder}" target)
            add_custom_target(${target} DEPENDS ${copies})
            add_dependencies(assets ${target})
        endif()
    endforeach()
endfunction()

# A program of this folder that makes the stored levels of a game from the game's own rules. Built only by its
# name; its first lines tell how to run it.
function(lumidor_level_maker name game)
    add_executable(${name} EXCLUDE_FROM_ALL tools/levels/${name}.cpp)
    target_link_libraries(${name} PRIVATE game_${game})
    lumidor_reuse_pch(${name})
endfunction()

lumidor_level_maker(make_sudokus sudoku)

# For the packs of any game.
add_executable(make_ranges EXCLUDE_FROM_ALL tools/levels/make_ranges.cpp)
target_link_libraries(make_ranges PRIVATE gameframework)
lumidor_reuse_pch(make_ranges)
