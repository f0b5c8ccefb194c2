# Texts: the texts.tsv of every folder, in six languages, joined into the resource LocalizationData.
function(lumidor_bank_texts)
    list(TRANSFORM ARGN APPEND /texts.tsv OUTPUT_VARIABLE patterns)
    file(GLOB tables CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
    set_property(GLOBAL APPEND PROPERTY TEXT_TABLES ${tables})
endfunction()

# All banks share one table, so it is made once the last of them is known.
function(lumidor_join_texts)
    get_property(tables GLOBAL PROPERTY TEXT_TABLES)
    list(REMOVE_DUPLICATES tables)  # games of one family share a folder
    set(result ${CMAKE_BINARY_DIR}/assets/LocalizationData)
    add_custom_command(
        OUTPUT ${result}
        COMMAND Python3::Interpreter tools/texts/join_texts.py ${result} ${tables}
        DEPENDS tools/texts/join_texts.py ${tables}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Joining the texts"
        VERBATIM)
    add_custom_target(texts DEPENDS ${result})
    add_dependencies(assets texts)
endfunction()
cmake_language(DEFER CALL lumidor_join_texts)
