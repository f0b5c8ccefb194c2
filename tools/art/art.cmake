# Pictures: the SVG files below the art/ folders of a bank become assets/BANK/atlas, Quicksand assets/font.
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)
pkg_check_modules(LETTERS REQUIRED IMPORTED_TARGET freetype2 harfbuzz)

# The makers run while the app is built, so they are made for speed in every kind of build.
add_executable(make_atlas tools/art/make_atlas.cpp)
target_link_libraries(make_atlas PRIVATE PkgConfig::RSVG)
add_executable(make_font tools/art/make_font.cpp)
target_link_libraries(make_font PRIVATE PkgConfig::LETTERS)
foreach(tool make_atlas make_font)
    target_compile_options(${tool} PRIVATE -O2 -fno-sanitize=all)
    target_link_options(${tool} PRIVATE -fno-sanitize=all)
endforeach()

set(quicksand /usr/share/fonts/truetype/quicksand/Quicksand)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/assets/font
    COMMAND make_font ${CMAKE_BINARY_DIR}/assets/font ${quicksand}-Medium.ttf ${quicksand}-Bold.ttf
    DEPENDS make_font ${quicksand}-Medium.ttf ${quicksand}-Bold.ttf
    COMMENT "Making the font")
add_custom_target(font DEPENDS ${CMAKE_BINARY_DIR}/assets/font)
add_dependencies(assets font)

function(lumidor_bank_art bank)
    list(TRANSFORM ARGN APPEND /art/*.svg OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE pictures CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
    set(atlas ${CMAKE_BINARY_DIR}/assets/${bank}/atlas)
    add_custom_command(
        OUTPUT ${atlas}
        COMMAND make_atlas ${atlas} ${pictures}
        DEPENDS make_atlas ${pictures}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Drawing the pictures of ${bank}")
    add_custom_target(art_${bank} DEPENDS ${atlas})
    add_dependencies(assets art_${bank})
endfunction()
