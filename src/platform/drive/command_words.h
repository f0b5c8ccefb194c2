// How a line of a script is read, and how a command says that it can't be done.
#pragma once
#include <stdexcept>
#include <string>
#include <vector>

namespace lumidor {

// The screen or the game is not as a command needs it. Unlike a mistake in the script, this may pass.
struct Unmet : std::runtime_error {
    using runtime_error::runtime_error;
};

// "..." and '...' hold words together; an apostrophe inside a word is a letter. A word that begins with #
// starts a comment. Throws when a quote is not closed.
std::vector<std::string> CommandWords(const std::string& line);

float NumberIn(const std::string& word);  // throws unless all of it is a number
std::string LowerAscii(std::string text);
// Whether `words` stands in `text` without being part of a longer word or number.
bool HasWholeWords(const std::string& text, const std::string& words);

}  // namespace lumidor
