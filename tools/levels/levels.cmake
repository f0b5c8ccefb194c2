# Files of levels/ folders are copied as they are: levels/59_SUDOKU/easy.bytes is the resource
# "59_SUDOKU/easy".
function(lumidor_bank_levels)
    foreach(folder ${ARGN})
        string(MAKE_C_IDENTIFIER "levels_${folder}" target)
        if(TARGET ${target})
            continue()  # a family's shared folder, which comes with each of its games
        endif()
        file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/${folder}/levels ${folder}/levels/*)
        set(copies "")
        foreach(file ${files})
            add_custom_command(
                OUTPUT ${CMAKE_BINARY_DIR}/assets/${file}
                COMMAND install -D -m 644 ${CMAKE_SOURCE_DIR}/${folder}/levels/${file} ${CMAKE_BINARY_DIR}/assets/${file}
                DEPENDS ${folder}/levels/${file}
                VERBATIM)
            list(APPEND copies ${CMAKE_BINARY_DIR}/assets/${file})
        endforeach()
        if(copies)
            add_custom_target(${target} DEPENDS ${copies})
            add_dependencies(assets ${target})
        endif()
    endforeach()
endfunction()

# For the packs of any game. A game's own maker is the make_levels.cpp in its folder.
lumidor_program(make_ranges level_makers SOURCES tools/levels/make_ranges.cpp LIBRARIES gameframework)
