/*
 * Builds an on-screen keyboard and reads its layouts, taps, typed letters and hints back as
 * strings. Init() sets the language and the callbacks, and Reset() changes the language while
 * keeping them. Taps and letters from a real keyboard arrive at the same `note`, which tests also
 * pass to GiveHints(), so `tapped` tells in order which keys were reached. The last test is about
 * a guard against double taps.
 */
#include "ui/keyboard.h"
#include "framework/button.h"
#include "ui/button_guard.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

struct Keys : UiTest {
    Keyboard& keyboard = AddKeyboard(*canvas, {.at = {0, -600}});
    std::string tapped;
    std::function<void(KeyBase&)> note = [this](KeyBase& key) {
        tapped += key.KeyCode() == KeyBase::backspace ? "<" : key.Text();
    };

    // As the rows are seen on the screen, from left to right.
    std::vector<std::string> Rows()
    {
        app->RunFrame();
        std::vector<std::string> rows;
        for (auto* row : keyboard.object.Children()) {
            // The map sorts by x, so the row reads as it is seen, whatever the order of the
            // children.
            std::map<float, std::string> byPlace;
            for (auto* key : row->Children()) byPlace[key->Position().x] = key->Get<KeyBase>()->Text();
            rows.emplace_back();
            for (auto& [x, letter] : byPlace) rows.back() += letter;
        }
        return rows;
    }
};

TEST_F(Keys, AreLaidOutAsThePlayersLanguageHasThem)
{
    auto layout = [&](Language language, bool native = true) {
        keyboard.Reset(language, native);
        return Rows();
    };
    auto english = ElementsAre("QWERTYUIOP", "ASDFGHJKL", "ZXCVBNM");
    EXPECT_THAT(layout(Language::English), english);
    EXPECT_THAT(layout(Language::French), ElementsAre("AZERTYUIOP", "QSDFGHJKLM", "WXCVBN"));
    // Setting the same layout twice must give the same rows, with no keys moved or lost.
    EXPECT_THAT(layout(Language::French), ElementsAre("AZERTYUIOP", "QSDFGHJKLM", "WXCVBN"));
    EXPECT_THAT(layout(Language::German), ElementsAre("QWERTZUIOP", "ASDFGHJKL", "YXCVBNM"));
    EXPECT_THAT(layout(Language::Italian), english);
    // Without `native` the player's language is passed over and the English layout stays.
    EXPECT_THAT(layout(Language::French, false), english);
    EXPECT_EQ(keyboard.GetKey('e'), keyboard.GetKey('E'));
    EXPECT_EQ(keyboard.GetKey('E')->KeyCode(), 'e');
    EXPECT_EQ(keyboard.GetKey('\b'), nullptr);
    // 26 letters and backspace; the keyboard below is built without the latter.
    EXPECT_EQ(keyboard.Keys().size(), 27u);
    EXPECT_EQ(AddKeyboard(*canvas, {}, false).Keys().size(), 26u);
}

TEST_F(Keys, TellTapsOfFingersAndOfARealKeyboard)
{
    std::string disabled;
    // The taps below arrive all the same, so Init() has to switch raycasting on again.
    keyboard.SetRaycastingEnabled(false);
    keyboard.Init(Language::English, true, note, {}, [&](KeyBase& key) { disabled += key.Text(); });
    app->RunFrame();
    auto tapKey = [&](char letter) { Tap(canvas->ToLocal(keyboard.GetKey(letter)->object.Position()).xy()); };
    tapKey('q');
    Input::Type("uiz");
    app->RunFrame();
    Input::KeyDown(Key::Backspace);
    app->RunFrame();
    EXPECT_EQ(tapped, "QUIZ<");

    keyboard.GetKey('q')->Tapped.Add([](KeyBase& key) { key.SetWBInteractable(false); });
    tapKey('q');
    EXPECT_EQ(disabled, "");  // the tap that switched it off is none on a disabled key
    tapped = "QUIZ<";
    keyboard.GetKey('u')->SetInteractable(false);
    tapKey('q');
    tapKey('u');
    Input::Type("qu");
    app->RunFrame();
    EXPECT_EQ(tapped, "QUIZ<");
    // One Q comes from the tap and one from typing. U was switched off by SetInteractable() and
    // not by SetWBInteractable(), so it is not reported as disabled.
    EXPECT_EQ(disabled, "QQ");

    // A popup over the keys holds back typed letters too, not just taps.
    canvas->Add("Popup", {.size = {1080, 1920}}).With<TouchBlocker>();
    Input::Type("i");
    app->RunFrame();
    EXPECT_EQ(tapped, "QUIZ<");
}

TEST_F(Keys, TypedAccentsAreFoldedAsInTheWordLists)
{
    keyboard.Init(Language::French, true, note);
    Input::Type("École, cœur ü€");
    app->RunFrame();
    // Accents are dropped and "œ" becomes two letters, while comma, space and the euro sign have
    // no key and are skipped.
    EXPECT_EQ(std::exchange(tapped, ""), "ECOLECOEURU");

    keyboard.Reset(Language::German, true);
    Input::Type("Größ");
    Input::KeyDown(Key::Backspace);
    Input::Type("Ü");
    app->RunFrame();
    // Folding depends on the language: "ü" was U in French and is UE in German. "ß" gives two
    // letters, and the backspace counts as one key after them.
    EXPECT_EQ(tapped, "GROESS<UE");
}

TEST_F(Keys, HintsStrikeOutLettersThatAreNotInTheWord)
{
    keyboard.Init(Language::English, true);
    auto& start = keyboard;
    // The answer is the time the hints take: 0.3 s before the first and 0.5 s for each of the
    // three, 1.8 s in all.
    EXPECT_FLOAT_EQ(start.GiveHints("table", 3, note, *canvas), 0.3f + 3 * 0.5f);
    app->RunFor(0.25);
    EXPECT_EQ(tapped.size(), 0u);
    // 1.35 s have passed by now, and the hints were due at 0.3, 0.8 and 1.3 s.
    app->RunFor(1.1);
    EXPECT_EQ(tapped.size(), 3u);
    EXPECT_EQ(tapped.find_first_of("TABLE<"), std::string::npos);

    // All that are left, each once.
    tapped.clear();
    keyboard.hintStaggering = 0.01f;
    keyboard.GiveHints("table", 99, note, *canvas);
    app->RunFor(2);
    // The order of hints is not part of the check, so the letters are sorted. 26 less the five of
    // "table" leaves 21, those hinted above included.
    std::sort(tapped.begin(), tapped.end());
    EXPECT_EQ(tapped, "CDFGHIJKMNOPQRSUVWXYZ");

    tapped.clear();
    auto& letters = AddKeyboard(*canvas, {}, false);
    letters.Init(Language::English, true);
    letters.hintStaggering = 0.01f;
    letters.GiveHints("table", 99, note, *canvas);
    app->RunFor(2);
    EXPECT_EQ(tapped.find('M'), std::string::npos) << "the last key";

    // Those of the last word end with it.
    tapped.clear();
    keyboard.GiveHints("table", 3, note, *canvas);
    // Reset() comes before the first hint is due, so none of the waiting ones may still arrive.
    keyboard.Reset(Language::English, true);
    app->RunFor(2);
    EXPECT_EQ(tapped, "");
}

TEST_F(Keys, GuardDropsDoubleTaps)
{
    ButtonGuard guard;
    EXPECT_TRUE(guard.CanPressButton());
    app->RunFor(0.2);
    EXPECT_FALSE(guard.CanPressButton());
    app->RunFor(0.15);
    // 0.35 s after the accepted press. The refused one at 0.2 s did not start the wait anew, or
    // 0.15 s later would be too soon.
    EXPECT_TRUE(guard.CanPressButton());
}

}  // namespace
}  // namespace lumidor
