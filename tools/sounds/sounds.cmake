#Sounds : the recipes below the sounds / folders of a bank become assets / BANK / sounds.

#Runs while the app is built, so it is made for speed in every kind of build.
file(GLOB render_sources CONFIGURE_DEPENDS tools/sounds/*.cpp)
add_executable(render_sounds ${render_sources})
target_compile_options(render_sounds PRIVATE -O2 -fno-sanitize=all)
target_link_options(render_sounds PRIVATE -fno-sanitize=all)

function(lumidor_bank_sounds bank)
    list(TRANSFORM ARGN APPEND /sounds/*.sound OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE recipes CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
    set(result ${CMAKE_BINARY_DIR}/assets/${bank}/sounds)
    add_custom_command(
        OUTPUT ${result}
        COMMAND render_sounds ${result} ${recipes}
        DEPENDS render_sounds ${recipes}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Rendering the sounds of ${bank}")
    add_custom_target(sounds_${bank} DEPENDS ${result})
    add_dependencies(assets sounds_${bank})
endfunction()
