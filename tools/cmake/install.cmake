# `cmake --install build/release --prefix DIR`: a program that runs from anywhere, also after DIR has moved.
# It finds its assets by its own place, so bin/ and share/lumidor/ are not left to GNUInstallDirs.
install(TARGETS lumidor DESTINATION bin)
install(DIRECTORY ${CMAKE_BINARY_DIR}/assets/ DESTINATION share/lumidor)
# Only the desktop entry names the full path, since ~/.local/bin may not be in PATH yet.
install(CODE "
    get_filename_component(prefix \"\${CMAKE_INSTALL_PREFIX}\" ABSOLUTE)
    configure_file(\"${CMAKE_SOURCE_DIR}/tools/cmake/lumidor.desktop\" \"${CMAKE_BINARY_DIR}/lumidor.desktop\" @ONLY)")
install(FILES ${CMAKE_BINARY_DIR}/lumidor.desktop DESTINATION share/applications)
install(FILES src/shell/art/logo.svg DESTINATION share/icons/hicolor/scalable/apps RENAME lumidor.svg)
install(FILES README.md THIRD_PARTY.md DESTINATION share/doc/lumidor)
install(DIRECTORY licenses DESTINATION share/doc/lumidor)
