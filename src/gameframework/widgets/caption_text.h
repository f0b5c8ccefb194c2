// A line of the top bar's caption: "Hangman", {"Round {0}", 3}, or CaptionText::Plain("12:05").
#pragma once
#include <functional>
#include <string>

#include "ui/localized_text.h"

namespace lumidor {

class CaptionText {
public:
    CaptionText(const char* key) : CaptionText(std::string(key)) {}
    CaptionText(std::string key) : write_([key](LocalizedRichText& text) { text.Set(key); }) {}
    template<class... Values>
    CaptionText(const char* key, Values... values)
        : write_([=, key = std::string(key)](LocalizedRichText& text) { text.SetFormatted(key, values...); })
    {}
    // The same in every language.
    static CaptionText Plain(std::string words)
    {
        CaptionText plain("");
        plain.write_ = [words](LocalizedRichText& text) { text.SetText(words); };
        return plain;
    }

    void WriteTo(LocalizedRichText& text) const { write_(text); }

private:
    std::function<void(LocalizedRichText&)> write_;
};

}  // namespace lumidor
