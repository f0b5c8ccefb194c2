/*
 * Gives the localization manager small tables and checks what texts show as the language changes.
 * Provide() puts a table in place and PreLoad() reads it for a language; Relocalize() then
 * rewrites the texts that already exist. Other tests search and edit a table, look for texts that
 * don't fit or lack a translation, and switch dark mode. The manager is shared, so the fixture
 * sets the language at both ends of a test.
 */
#include "platform/draw/shape.h"
#include "platform/widgets/button.h"
#include "ui/dark_mode.h"
#include "ui/localized_text.h"
#include "ui/tests/ui_test.h"
#include "ui/text_check.h"
#include "ui/toolbox/scritta.h"
#include "ui/toolbox/stringa_tradotta.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Places in a row of the table, where the key is the English text and has index 0.
constexpr int german = 2, french = 5;
// Columns are parted by tabs. "\\n" puts a backslash and an n into the table, which stand for a
// line break in the text. Translations may use the placeholders in another order, as the French
// one does.
constexpr char rows[] =
    "Play\tJogar\tSpielen\tGioca\tJugar\tJouer\n"
    "Level {0} of {1:N0}\tNível {0} de {1:N0}\tLevel {0} von {1:N0}\tLivello {0} di {1:N0}\t"
    "Nivel {0} de {1:N0}\tSur {1:N0} niveaux, le {0}\n"
    "One\\ntwo\tUm\\ndois\tEins\\nzwei\tUno\\ndue\tUno\\ndos\tUn\\ndeux\n"
    "Play\tJ\tZweimal\tG\tJ\tJ\n";  // of two equal keys the first one counts

struct Localization : UiTest {
    Localization()
    {
        // The table has to be there before PreLoad() reads it.
        Provide(rows);
        LocalizationManager::PreLoad(0);
    }
    // Back to English, so that a test which ended in German leaves no trace in the next.
    ~Localization() override { LocalizationManager::PreLoad(0); }
};

TEST_F(Localization, ATranslatedAssetBringsItsCaseAndSizes)
{
    auto& label = canvas->Add("Label").With<Traduzione_UI>("", TextStyle{.size = 50});
    label.assetTraduzione = StringaTradotta("Play");
    label.assetTraduzione.resize = {{SystemLanguage::German, 40}};
    label.toUpperCase = true;
    auto shown = [&] { return std::pair(label.Get(), label.style.size); };
    app->RunFrame();
    EXPECT_THAT(shown(), testing::Pair("PLAY", 50));
    LocalizationManager::Relocalize(german);
    // German has a size of its own; the other languages keep the 50 the label was made with.
    EXPECT_THAT(shown(), testing::Pair("SPIELEN", 40));
    label.assetTraduzione.debug = true;
    label.assetTraduzione.lingua = SystemLanguage::French;
    label.Traduci();
    // French by the asset alone, while the app stays German. The size returns to 50 and does not
    // stay at the 40 last used.
    EXPECT_THAT(shown(), testing::Pair("JOUER", 50));
}

TEST_F(Localization, AllTextsOfAnObjectAreWrittenAsOne)
{
    auto& sign = canvas->Add("Sign");
    auto& front = sign.With<Text>("front");
    auto& shadow = sign.With<Text>("shadow");
    Scritta whole(sign), single(shadow), none(canvas->Add("Nothing"));
    // Reading takes the first text of the object, writing changes both.
    EXPECT_EQ(whole.GetText(), "front");
    EXPECT_FALSE(none.IsInizializzata() || none.HasSceneObject());
    whole.SetText("both");
    whole.SetSize(36);
    single.SetText("one");
    // An object without texts gives a Scritta that takes calls without effect and reads as empty.
    none.SetText("nobody");
    EXPECT_THAT((std::vector{front.Get(), shadow.Get(), none.GetText()}), ElementsAre("both", "one", ""));
    EXPECT_EQ(shadow.style.size, 36);
}

TEST_F(Localization, AllTextsChangeAtOnceAndKeepTheirValues)
{
    // Not active, yet its text has to change with the others.
    auto& play = canvas->Add("Play", {.active = false}).With<LocalizedRichText>("Play");
    auto& level = canvas->Add("Level").With<LocalizedRichText>();
    auto& lines = canvas->Add("Lines").With<Text>("One\ntwo");
    auto& name = canvas->Add("Name").With<LocalizedRichText>("Play");
    // Makes a plain text translatable: what it shows, real line break included, is looked up as
    // the key.
    lines.object.With<Localizer>();
    level.SetFormatted("Level {0} of {1:N0}", 3, 12000);
    // Set this way the text is shown as it is and not looked up, though the table has a row for
    // it.
    name.SetText("Play");  // a player of that name

    auto all = [&] { return std::vector{play.Get(), level.Get(), lines.Get(), name.Get()}; };
    EXPECT_THAT(all(), ElementsAre("Play", "Level 3 of 12,000", "One\ntwo", "Play"));
    LocalizationManager::Relocalize(german);
    // The values are kept apart from the text and formatted anew: 12000 gets a comma in English, a
    // point in German and a no-break space in French.
    EXPECT_THAT(all(), ElementsAre("Spielen", "Level 3 von 12.000", "Eins\nzwei", "Play"));
    LocalizationManager::Relocalize(SystemLanguage::French);
    EXPECT_THAT(all(), ElementsAre("Jouer", "Sur 12\u00A0000 niveaux, le 3", "Un\ndeux", "Play"));
    // A language without a column falls back to English.
    LocalizationManager::Relocalize(SystemLanguage::Chinese);
    EXPECT_THAT(all(), ElementsAre("Play", "Level 3 of 12,000", "One\ntwo", "Play"));
}

TEST_F(Localization, MissingTranslationsAreToldAndShownInEnglish)
{
    ReportLines lines;
    EXPECT_EQ(LocalizedString("Nobody knows").GetLocalized(), "Nobody knows");
    // In English the key is the text itself, so a missing row is nothing to report.
    EXPECT_THAT(lines, IsEmpty());

    // Columns that hold just a space count as not translated.
    Provide("Known\t \t \t \t \t \n");
    LocalizationManager::PreLoad(german);
    // Drops what loading this table reported, so that the lookups are checked alone.
    lines.Take();
    EXPECT_EQ(LocalizedString("Known").GetLocalized(), "Known");
    EXPECT_EQ(LocalizedString("Nobody knows").GetLocalized(), "Nobody knows");
    EXPECT_EQ(LocalizedString("").GetLocalized(), "");
    // Two reports for three lookups: an empty text has nothing to translate.
    EXPECT_THAT(lines, ElementsAre(HasSubstr("No TRANSLATION found in Language Index 2 for: \"Known\""),
                                   HasSubstr("No KEY found for: \"Nobody knows\"")));
}

TEST_F(Localization, LanguageThatLacksATextIsNotUsed)
{
    // This row ends after Spanish. One gap is enough to refuse French as a whole, even for "Play",
    // which has a French text.
    Provide(std::string(rows) + "Short\tCurto\tKurz\tCorto\tCorto\n");
    LocalizationManager::PreLoad(french);
    EXPECT_EQ(LocalizationManager::Instance().CurrentLanguageIndex(), 0);
    EXPECT_EQ(LocalizedString("Play").GetLocalized(), "Play");
    LocalizationManager::PreLoad(german);
    EXPECT_EQ(LocalizedString("Play").GetLocalized(), "Spielen");
}

TEST_F(Localization, TableCanBeSearchedAndEdited)
{
    // "Stop" has no German text, and "Play" is there twice.
    Provide(
        "Play\tJogar\tSpielen\tGioca\tJugar\tJouer\nStop\tParar\t\tFerma\tParar\tStop\n"
        "Play\t2\t2\t2\t2\t2\n");
    auto table = *LocalizationData::Load();
    auto found = [&](std::string_view filter, int language, bool missing = false) {
        std::vector<std::string> keys;
        for (auto* entry : table.FilteredEntries(filter, language, missing, false))
            keys.push_back(entry->key);
        return keys;
    };
    EXPECT_THAT(found("", 0), ElementsAre("Play", "Stop", "Play"));
    // The filter ignores case and matches within the translation, here "Spielen".
    EXPECT_THAT(found("PIEL", german), ElementsAre("Play"));
    // Asked for with index 0, yet the gap in German is found.
    EXPECT_THAT(found("", 0, true), ElementsAre("Stop"));
    // An index beyond the columns gives an empty list.
    EXPECT_THAT(found("x", 7), IsEmpty());
    EXPECT_THAT(table.GetLocalizationCSVHeader(),
                ElementsAre("key(English)", "Portuguese", "German", "Italian", "Spanish", "French"));
    EXPECT_TRUE(table.TryRemoveWithKey("Play"));
    // Removing takes one entry, and the later of the two: the one left still has the texts of the
    // first row.
    EXPECT_THAT(table.localizationEntries[0].GetCSVFormat(),
                ElementsAre("Play", "Jogar", "Spielen", "Gioca", "Jugar", "Jouer"));
    EXPECT_TRUE(table.TryRemoveWithKey("Play"));
    EXPECT_FALSE(table.TryRemoveWithKey("Play") || table.HasKey("Play"));
}

TEST_F(Localization, CheckFindsTextsThatDontFitOrAreNotTranslated)
{
    auto& button = canvas->Add("Play", {.size = {160, 60}});
    button.With<Button>();
    auto& text = button.Add("Label", {.size = {160, 60}}).With<LocalizedRichText>("Play");
    canvas->Add("Name", {.at = {0, 300}}).With<LocalizedRichText>().SetText("Anna Smith");
    canvas->Add("Score", {.at = {0, 400}}).With<Text>("12");
    app->RunFrame();
    // Neither a name put in with SetText() nor a bare number counts as untranslated.
    EXPECT_THAT(CheckTexts(), IsEmpty());

    text.object.SetSize({90, 60});  // too narrow for "Spielen" at the smallest size
    EXPECT_THAT(CheckTexts(),
                Contains(AllOf(HasSubstr("German 1080x1920"), HasSubstr("TEXT-LEAVES-ITS-BOX"))));
    text.object.SetSize({160, 60});

    // The button now reaches from 520 to 680. The edge of the 1080 screen is at 540 and cuts it,
    // that of the 1440 one is at 720.
    button.SetAt({600, 0});  // on the wide screen it is still seen
    EXPECT_THAT(CheckTexts(), Contains(HasSubstr("French 1080x1920")));
    EXPECT_THAT(CheckTexts(), Not(Contains(HasSubstr("1440x1920"))));
    button.SetAt({});

    text.Set("Nobody");
    canvas->Add("Plain", {.at = {0, 500}}).With<Text>("Tap here");
    // A localized text without a row and a plain text with words are told apart in the report.
    EXPECT_THAT(CheckTexts(), ElementsAre("No translations: Nobody", "The same in all languages: Tap here"));
    // The check goes through other languages and screen sizes and has to put both back.
    EXPECT_EQ(Screen::Size(), (Vec2{1080, 1920}));
    EXPECT_EQ(LocalizationManager::Instance().CurrentLanguageIndex(), 0);
}

TEST_F(Localization, DarkModeIsRememberedAndShowsItsOwnObjects)
{
    auto &sun = canvas->Add("Sun"), &moon = canvas->Add("Moon");
    auto& toggler = canvas->Add("Sky").With<DarkModeToggler>();
    toggler.lightObjects = {sun};
    toggler.darkObjects = {moon};
    app->RunFrame();
    EXPECT_TRUE(sun.IsActive() && !moon.IsActive());
    SetDarkModeEnabled(true);
    // The objects change within the call, without waiting for a frame.
    EXPECT_TRUE(!sun.IsActive() && moon.IsActive());
    // Changes the app alone. ApplyDarkMode() then brings back the remembered choice, which is
    // still dark.
    app->SetDark(false);
    ApplyDarkMode();
    EXPECT_TRUE(app->IsDark() && moon.IsActive());
}

}  // namespace
}  // namespace lumidor
