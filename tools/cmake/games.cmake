# The games of src/games/games.txt: all of them, or those that LUMIDOR_GAMES names.
#
# Each game is a library game_NAME on top of family_FAMILY, which is made of its family's shared/ folder.
# Leaves GAME_FOLDERS, GAME_TILES and the library game_list.

set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS src/games/games.txt)
file(STRINGS src/games/games.txt lines REGEX "^[a-z]")
separate_arguments(wanted UNIX_COMMAND "${LUMIDOR_GAMES}")

foreach(line ${lines})
    separate_arguments(entries UNIX_COMMAND ${line})
    list(POP_FRONT entries path)
    get_filename_component(family ${path} DIRECTORY)
    get_filename_component(game ${path} NAME)
    if(LUMIDOR_GAMES AND NOT game IN_LIST wanted)
        continue()
    endif()
    list(REMOVE_ITEM wanted ${game})

    set(folder src/games/${path})
    set(shared src/games/${family}/shared)
    if(NOT TARGET family_${family})
        lumidor_folder(family_${family} ${family} ${shared} gameframework)
        list(APPEND GAME_FOLDERS ${shared})
    endif()
    lumidor_folder(game_${game} ${game} ${folder} family_${family})
    lumidor_bank(${game} ${folder} ${shared})
    list(APPEND GAME_FOLDERS ${folder})

    file(GLOB description CONFIGURE_DEPENDS ${folder}/game.cpp)
    if(NOT description)
        continue()
    endif()
    list(APPEND game_libraries game_${game})
    list(APPEND GAME_TILES ${folder}/tile*.svg)
    string(APPEND includes "#include \"games/${path}/game.h\"\n")
    if(NOT entries)
        set(entries TheGame)
    endif()
    foreach(entry ${entries})
        string(APPEND calls "    Add(${game}::${entry}(), \"${game}\");\n")
    endforeach()
endforeach()

if(wanted)
    message(FATAL_ERROR "LUMIDOR_GAMES names what src/games/games.txt doesn't have: ${wanted}")
endif()

configure_file(tools/cmake/game_list.cpp.in game_list.cpp @ONLY)
add_library(game_list STATIC ${CMAKE_BINARY_DIR}/game_list.cpp)
target_link_libraries(game_list PUBLIC ${game_libraries} gameframework)
lumidor_reuse_pch(game_list)
