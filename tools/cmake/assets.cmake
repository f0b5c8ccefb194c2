# Pictures, sounds, texts and level data, made from the sources in the folders that they belong to.
#
# They come in banks: "shell" holds what lies in the shared layers, and each game has a bank of its own,
# named after its folder, with what lies in the game's folder and its family's. A bank is loaded as a whole.
# Below build/.../assets: NAME/atlas, NAME/sounds; one table of all texts; and the files of every levels/
# folder under their own names.
add_custom_target(assets)

# Each of these defines  lumidor_bank_KIND(bank folder...)  and adds what it makes to the target `assets`.
include(tools/art/art.cmake)
include(tools/sounds/sounds.cmake)
include(tools/texts/texts.cmake)
include(tools/levels/levels.cmake)

function(lumidor_bank bank)
    lumidor_bank_art(${bank} ${ARGN})
    lumidor_bank_sounds(${bank} ${ARGN})
    lumidor_bank_texts(${bank} ${ARGN})
    lumidor_bank_levels(${bank} ${ARGN})
endfunction()
