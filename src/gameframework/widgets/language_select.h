// In which language a word game plays: a button with a flag, beside the host's others. Independent of the
// app's language.
//
// The game reads `GetLanguage` when it starts and may set `OnLanguageSelected`, to follow a change at once.
#pragma once
#include <functional>

#include "foundation/text/language.h"
#include "platform/scene/component.h"

namespace lumidor {

class DropDown;

class LanguageSelect : public Component {
public:
    std::function<void(Language)> OnLanguageSelected;

    LanguageSelect();
    // What the player has chosen, else that of the device. Only a choice is remembered.
    static Language GetLanguage();
    bool Fold();  // the open list; tells whether it was open

    void OnActivated() override;

private:
    void OnDropdownSelected(int option);
    Ref<DropDown> countrySelectionDropdown_;
};

}  // namespace lumidor
