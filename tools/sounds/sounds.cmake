# Sounds: the recipes below the sounds/ folders of a bank become assets/BANK/sounds.
file(GLOB render_sources CONFIGURE_DEPENDS tools/sounds/*.cpp)
add_executable(render_sounds ${render_sources})
lumidor_asset_tool(render_sounds)
