/*
 * Splits a line of a script into words at blanks and quotes, and gives the strict reading of
 * numbers and the search for whole words that commands need.
 */
#include "platform/drive/command_words.h"

#include <cctype>
#include <cstdlib>

namespace lumidor {
namespace {

constexpr const char* blanks = " \t\r";

// A quote ends at the next quotation mark of its kind that ends a word: 'Let's play' is one.
std::size_t EndOfQuote(const std::string& line, std::size_t start)
{
    for (auto at = start + 1; at < line.size(); ++at) {
        bool endsWord = at + 1 == line.size() || line.find_first_of(blanks, at) == at + 1;
        if (line[at] == line[start] && endsWord) return at;
    }
    throw std::runtime_error("a quote is not closed");
}

bool IsLetterOrDigit(unsigned char c)
{
    // The bytes of UTF-8 characters beyond ASCII count as letters.
    return std::isalnum(c) || c >= 0x80;
}

}  // namespace

std::vector<std::string> CommandWords(const std::string& line)
{
    std::vector<std::string> words;
    for (auto at = line.find_first_not_of(blanks); at != line.npos && line[at] != '#';) {
        bool quoted = line[at] == '"' || line[at] == '\'';
        auto end = quoted ? EndOfQuote(line, at) : std::min(line.find_first_of(blanks, at), line.size());
        // Leaves out an opening quote. `end` is the closing quote, the next blank or the end of
        // the line, so a pair of quotes with nothing between gives an empty word.
        words.push_back(line.substr(at + quoted, end - at - quoted));
        at = line.find_first_not_of(blanks, end + 1);
    }
    return words;
}

float NumberIn(const std::string& word)
{
    char* end = nullptr;
    float value = std::strtof(word.c_str(), &end);
    // For an empty word `*end` is the null character as well, so that case is tested by itself.
    if (word.empty() || *end) throw std::runtime_error("not a number: " + word);
    return value;
}

std::string LowerAscii(std::string text)
{
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

bool HasWholeWords(const std::string& text, const std::string& words)
{
    // A place splits a word when both its neighbours are letters or digits, so "score 12" isn't
    // found in "score 120".
    auto splitsWord = [&](std::size_t at) {
        return at > 0 && at < text.size() && IsLetterOrDigit(text[at - 1]) && IsLetterOrDigit(text[at]);
    };
    for (auto at = text.find(words); at != text.npos; at = text.find(words, at + 1))
        if (!splitsWord(at) && !splitsWord(at + words.size())) return true;
    return false;
}

}  // namespace lumidor
