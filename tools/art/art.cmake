# Pictures: the SVG files below the art/ folders of a bank become assets/BANK/atlas, Quicksand assets/font.
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)
pkg_check_modules(LETTERS REQUIRED IMPORTED_TARGET freetype2 harfbuzz)

add_executable(make_atlas tools/art/make_atlas.cpp)
target_link_libraries(make_atlas PRIVATE PkgConfig::RSVG)
add_executable(make_font tools/art/make_font.cpp)
target_link_libraries(make_font PRIVATE PkgConfig::LETTERS)
lumidor_asset_tool(make_atlas)
lumidor_asset_tool(make_font)

set(quicksand /usr/share/fonts/truetype/quicksand/Quicksand)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/assets/font
    COMMAND make_font ${CMAKE_BINARY_DIR}/assets/font ${quicksand}-Medium.ttf ${quicksand}-Bold.ttf
    DEPENDS make_font ${quicksand}-Medium.ttf ${quicksand}-Bold.ttf
    COMMENT "Making the font"
    VERBATIM)
add_custom_target(font DEPENDS ${CMAKE_BINARY_DIR}/assets/font)
add_dependencies(assets font)
