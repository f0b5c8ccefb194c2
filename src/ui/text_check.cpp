#include "ui/text_check.h"

#include <map>
#include <set>

#include "platform/app/app.h"
#include "platform/draw/screen.h"
#include "platform/drive/visible.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr Vec2 screens[] = {{1080, 1920}, {1440, 1920}, {1080, 2520}};

// New layouts may need a second frame: the first one may still move what they depend on.
void ShowAnew()
{
    App::Current().RunFrame(0);
    App::Current().RunFrame(0);
}

// Has at least two words, so that it is no name, number or letter.
bool IsSentence(const std::string& text)
{
    int words = 0, length = 0;
    for (unsigned char c : text + " ") {
        bool isLetter = std::isalpha(c) || c >= 0x80;
        if (!isLetter && length >= 2) ++words;
        length = isLetter ? length + 1 : 0;
    }
    return words >= 2;
}

class Check {
public:
    std::vector<std::string> Run()
    {
        auto before = Screen::Size();
        int languageBefore = LocalizationManager::Instance().CurrentLanguageIndex();
        auto languages = LocalizationManager::Instance().Laguages();
        if (languages.empty()) return {"There is no table of translations"};
        LocalizationScannerHelper::StartTracking();
        for (Vec2 screen : screens) {
            Screen::Resize(screen);
            for (std::size_t i = 0; i < languages.size(); ++i) {
                LocalizationManager::Relocalize(int(i));
                ShowAnew();
                Look(languages[i], screen);
            }
        }
        auto lookedUp = LocalizationScannerHelper::StopTracking();
        Screen::Resize(before);
        LocalizationManager::Relocalize(languageBefore);
        ShowAnew();
        FindUntranslated(lookedUp, languages.size());
        return faults_;
    }

private:
    void Look(Language language, Vec2 screen)
    {
        for (auto& thing : WhatIsVisible()) {
            if (thing.text.empty() || thing.dimmed)
                continue;  // what lies behind a popup is a check of its own
            bool fits = !thing.cramped && !thing.offScreen;
            if (!fits && told_.insert(thing.name + "\n" + thing.text).second)
                faults_.push_back(Format("{0} {1}x{2}: {3}", language, screen.x, screen.y, thing.Line()));
            for (auto* text : thing.object->FindAll<Text>(SceneObject::Inactive::Skipped))
                if (!dynamic_cast<LocalizedRichText*>(text)) seenIn_[text->Plain()].insert(language);
        }
    }

    // What was looked up has to be in the table. A plain text that says the same in all languages should have
    // been a localized one, unless it is a name or a number.
    void FindUntranslated(const std::set<std::string>& lookedUp, std::size_t languages)
    {
        auto& table = LocalizationManager::Instance().Data();
        for (auto& key : lookedUp)
            if (!table.HasKey(key)) faults_.push_back("No translations: " + key);
        for (auto& [text, in] : seenIn_)
            if (in.size() == languages && !lookedUp.contains(text) &&
                (IsSentence(text) || table.HasKey(text)))
                faults_.push_back("The same in all languages: " + text);
    }

    std::vector<std::string> faults_;
    std::set<std::string> told_;  // each text once, not for every language and screen
    std::map<std::string, std::set<Language>> seenIn_;
};

}  // namespace

std::vector<std::string> CheckTexts()
{
    return Check().Run();
}

}  // namespace lumidor
