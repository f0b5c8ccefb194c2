# Pictures, sounds, texts and level data, made from the sources in the folders that they belong to.
#
# They come in banks: "shell" holds what lies in the shared layers, and each game has a bank of its own,
# named after its folder, with what lies in the game's folder and its family's. A bank is loaded as a whole, so
# pictures for seldom-seen screens have banks of their own.
# Below build/.../assets: NAME/atlas, NAME/sounds; one table of all texts; and the files of every levels/
# folder under their own names.
add_custom_target(assets)

# The tools run while the app is built, so they are made for speed in every kind of build.
function(lumidor_asset_tool tool)
    target_compile_options(${tool} PRIVATE -O2 -fno-sanitize=all)
    target_link_options(${tool} PRIVATE -fno-sanitize=all)
endfunction()

# The tool makes assets/BANK/FILE from the files that match the patterns that follow, and again when one changes.
function(lumidor_bank_file bank file tool)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
    set(result ${CMAKE_BINARY_DIR}/assets/${bank}/${file})
    add_custom_command(
        OUTPUT ${result}
        COMMAND ${tool} ${result} ${found}
        DEPENDS ${tool} ${found}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Making the ${file} of ${bank}"
        VERBATIM)
    add_custom_target(${file}_${bank} DEPENDS ${result})
    add_dependencies(assets ${file}_${bank})
endfunction()

include(tools/art/art.cmake)
include(tools/sounds/sounds.cmake)
include(tools/texts/texts.cmake)
include(tools/levels/levels.cmake)

# lumidor_bank(NAME FOLDER... [PICTURES PATTERN...]); the patterns name pictures outside the art/ folders.
function(lumidor_bank name)
    cmake_parse_arguments(PARSE_ARGV 1 bank "" "" PICTURES)
    set(folders ${bank_UNPARSED_ARGUMENTS})
    list(TRANSFORM folders APPEND /art/*.svg OUTPUT_VARIABLE pictures)
    list(TRANSFORM folders APPEND /sounds/*.sound OUTPUT_VARIABLE recipes)
    lumidor_bank_file(${name} atlas make_atlas ${pictures} ${bank_PICTURES})
    lumidor_bank_file(${name} sounds render_sounds ${recipes})
    lumidor_bank_texts(${folders})
    lumidor_bank_levels(${folders})
endfunction()

# What git knows of the sources, written anew after each commit: the build number in the app's version (how
# many commits led to it), and the last commit for developer menus. Left out where the sources lie outside git.
function(lumidor_git_file name)
    set(result ${CMAKE_BINARY_DIR}/assets/${name})
    add_custom_command(
        OUTPUT ${result}
        COMMAND ${ARGN} > ${result}
        DEPENDS ${commits}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Writing ${name}"
        VERBATIM)
    add_custom_target(${name} DEPENDS ${result})
    add_dependencies(assets ${name})
endfunction()

find_package(Git QUIET)
if(GIT_FOUND AND EXISTS ${CMAKE_SOURCE_DIR}/.git)
    execute_process(COMMAND ${GIT_EXECUTABLE} rev-parse --path-format=absolute --git-path logs/HEAD
                    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE commits ERROR_QUIET
                    OUTPUT_STRIP_TRAILING_WHITESPACE)
endif()
if(commits AND EXISTS ${commits})
    lumidor_git_file(BuildNumber ${GIT_EXECUTABLE} rev-list --count HEAD)
    if(LUMIDOR_DEVELOPMENT)
        lumidor_git_file(CommitInfo Python3::Interpreter tools/cmake/make_commit_info.py)
    endif()
endif()
