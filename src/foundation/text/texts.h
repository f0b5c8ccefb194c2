// String utilities. Texts are UTF-8.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace lumidor {

// The same in every culture; all letters of the app's languages.
std::string ToUpperSafe(std::string_view text);
std::string ToLowerSafe(std::string_view text);
char ToUpperSafe(char letter);
char ToLowerSafe(char letter);
std::string ToUpperFirst(std::string_view text);

// The text's code points, each as a view into it.
std::vector<std::string_view> Letters(std::string_view text);

// At most so many letters of the text, and the suffix in place of what was cut off.
std::string Truncate(std::string_view value, int maxLength, std::string_view suffix = "...");

std::string ReplaceFirst(std::string_view text, std::string_view search, std::string_view replace);
std::string RemoveFirst(std::string_view text, std::string_view search);
std::string Reversed(std::string_view text);  // letter by letter

// Between the separators, empty parts included: "a,,b" has three.
std::vector<std::string> Split(std::string_view text, char separator);
// Without the blanks, tabs and line ends around it.
std::string Trimmed(std::string_view text);
// Nothing unless the whole text is such a number. For int, std::int64_t and double.
template<class Number>
std::optional<Number> ParseNumber(std::string_view text);
// The shortest text that reads back as the same number, whatever the player's culture. For the same types.
template<class Number>
std::string NumberText(Number value);

// For a value in a form or a link.
std::string PercentEncoded(std::string_view text);

// What stands before the `count`-th separator (with it, if wanted); the whole text when there are fewer.
std::string_view TruncateAfterN(std::string_view source, std::string_view separator, int count,
                                bool includeFinalSeparator = false);
std::string_view TruncateAtFirst(std::string_view source, std::string_view separator,
                                 bool includeSeparator = false);
// The same where each character of `separators` is one. They must be ASCII.
std::string_view TruncateAtFirstOfAnyOf(std::string_view source, std::string_view separators,
                                        bool includeFinalCharacter = false);

// "level-12x" holds -12, a text without digits 0.
int GetFirstInteger(std::string_view text);

// Where a text occurs, without overlaps; case-insensitive.
std::vector<int> AllIndexesOf(std::string_view haystack, std::string_view needle);

}  // namespace lumidor
