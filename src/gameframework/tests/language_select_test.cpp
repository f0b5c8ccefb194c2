/*
 * Checks that the language button starts with the current language, that a choice in its drop-down
 * is told once and becomes current, and that a button added later starts with that choice.
 */
#include "gameframework/widgets/language_select.h"

#include "platform/widgets/drop_down.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

struct LanguageOfWords : UiTest {
    LanguageSelect& Add()
    {
        auto& button = canvas->Add("Language", {.size = {104, 104}}).With<LanguageSelect>();
        app->RunFrame();
        return button;
    }
};

TEST_F(LanguageOfWords, IsThatOfTheDeviceUntilOneIsChosen)
{
    auto& button = Add();
    Language first = LanguageSelect::GetLanguage();
    std::vector<Language> told;
    button.OnLanguageSelected = [&](Language language) { told.push_back(language); };
    auto& choice = *button.object.Get<DropDown>();
    EXPECT_EQ(choice.Value(), int(first)) << "the flags stand in the order of the languages";
    // Differs from the first language whatever the device speaks, so that Set is a real change.
    auto other = first == Language::French ? Language::Italian : Language::French;
    choice.Set(int(other));
    EXPECT_EQ(told, std::vector{other});
    EXPECT_EQ(LanguageSelect::GetLanguage(), other);
    EXPECT_EQ(Add().object.Get<DropDown>()->Value(), int(other));
}

}  // namespace
}  // namespace lumidor
