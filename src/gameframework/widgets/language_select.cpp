/*
 * Offers the languages of one table in a drop-down and remembers the player's pick. The
 * constructor turns each table row into an option, `OnActivated` selects the row of the current
 * language, and a pick comes back as an index that `OnDropdownSelected` looks up in the same
 * table. `GetLanguage` is static and reads the store afresh, so it works without a button on
 * screen.
 */
#include "gameframework/widgets/language_select.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/save/model.h"
#include "foundation/text/culture.h"
#include "foundation/text/format.h"
#include "foundation/text/text_forms.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/widgets/drop_down.h"

namespace lumidor {
namespace {

struct CountryData {
    Language language;
    SystemLanguage deviceLanguage;
    const char *name, *flag;
};
// The index of a row is also the index of its option in the drop-down, so both must keep the same
// order. The store holds the `Language` and not the index, so moving a row doesn't change what a
// player has chosen.
const CountryData allCountries[] = {
    {Language::English, SystemLanguage::English, "English", "flags/english"},
    {Language::German, SystemLanguage::German, "Deutsch", "flags/german"},
    {Language::French, SystemLanguage::French, "Français", "flags/french"},
    {Language::Italian, SystemLanguage::Italian, "Italiano", "flags/italian"},
    {Language::Spanish, SystemLanguage::Spanish, "Español", "flags/spanish"},
    {Language::Portuguese, SystemLanguage::Portuguese, "Português", "flags/portuguese"},
};

// Reading and writing both come through here, so that they agree on the model's name.
Model StoredChoice()
{
    return Model("languageSelect");
}

void BuildOption(SceneObject& place, const DropDown::Option& option, bool chosen)
{
    // The closed button has room for a centred flag alone; a row of the list has the flag at the
    // left and the name after it.
    bool isFace = place.name == "Face";
    Vec2 size{72, 54};
    auto& flag = place.Add("Flag", {.at = {isFace ? 0 : 76.f, 0}, .size = size});
    flag.SetAnchor(isFace ? Anchors::Centre : Anchors::Left);
    flag.With<Image>(option.picture);
    // Without it white stripes would end in a light list, and black ones in a dark list.
    flag.Add("Rim", {.size = size}).With<Shape>(Palette::softInk.WithAlpha(0.4f), 12).outline = 2;
    if (isFace) return;
    // The name's box is 176 narrower than the row and moved 68 to the right, which leaves 156 free
    // at the left and 20 at the right. The flag ends at 76 + 36 = 112.
    place.Add("Name", {.at = {68, 0}, .size = {-176, 0}, .anchor = Anchors::Fill})
        .With<Text>(
            option.text,
            TextStyle{.size = 44, .weight = chosen ? Weight::Bold : Weight::Medium, .align = Align::Left});
}

}  // namespace

LanguageSelect::LanguageSelect()
{
    // Half the width as corner radius makes it round, so the object needs its size before this
    // component is added.
    object.With<Shape>(Palette::disc, object.Size().x / 2, 8);
    auto& choice = object.With<DropDown>();
    for (auto& country : allCountries) choice.options.push_back({country.name, country.flag});
    choice.build = BuildOption;
    choice.buildPanel = [](SceneObject& panel) { panel.With<Shape>(Palette::card, 44, 8).shadow = 40; };
    choice.listWidth = 400;
    choice.onChosen.Add([this](int option) { OnDropdownSelected(option); });
    countrySelectionDropdown_ = choice;
}

Language LanguageSelect::GetLanguage()
{
    // A stored choice wins over the device's language. A device language without a row in the
    // table gives English.
    if (auto chosen = StoredChoice().TryGet<Language>("language")) return *chosen;
    for (auto& country : allCountries)
        if (country.deviceLanguage == DeviceLanguage()) return country.language;
    return Language::English;
}

bool LanguageSelect::Fold()
{
    // Asked before closing, as afterwards the answer would be lost.
    bool wasOpen = countrySelectionDropdown_->IsOpen();
    countrySelectionDropdown_->Close();
    return wasOpen;
}

void LanguageSelect::OnActivated()
{
    Language language = GetLanguage();
    auto found = std::find_if(std::begin(allCountries), std::end(allCountries),
                              [&](auto& country) { return country.language == language; });
    if (found == std::end(allCountries)) {
        auto nameOf = [](auto& country) { return EnumName(country.language); };
        Log::Error(
            Format("languageSelect.SetCountrySelected - Language not found with prefix: '{0}' in [{1}]",
                   language, Join(allCountries, nameOf, ", ")));
        // Falls back to the first row, English, so that the index below stays within the table.
        // The stored value isn't touched.
        found = allCountries;
    }
    countrySelectionDropdown_->Set(int(found - allCountries), false);
}

void LanguageSelect::OnDropdownSelected(int option)
{
    Language language = allCountries[option].language;
    auto model = StoredChoice();
    model.Set("language", language);
    // Saved before the callback runs, so that a listener calling `GetLanguage` already gets the
    // new language.
    model.Save();
    if (OnLanguageSelected)
        OnLanguageSelected(language);
    else
        Log::Warning("OnLanguageSelected callback not set - language change won't trigger anything!");
}

}  // namespace lumidor
