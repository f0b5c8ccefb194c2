// How the ends of games for one look.
#include "gameframework/results/game_over.h"

#include "foundation/text/texts.h"
#include "gameframework/results/result_screen.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"

namespace lumidor {
namespace {

// Used both as the gap of the row and in the tile size of Spell. The two have to agree, or a long
// word no longer fits its row.
constexpr float letterGap = 12;

TextStyle Bold(float size, Tint tint = Palette::ink)
{
    return {.size = size, .tint = tint, .weight = Weight::Bold};
}

}  // namespace

// Just one of the three builders runs, and the parts of the others stay empty. The statistics
// button is made for each kind, because ShowStatistics uses it without a test.
GameOver::GameOver(Kind kind) : kind_(kind)
{
    ResultScreen screen(object);
    if (kind == Kind::Success) BuildSuccess(screen);
    if (kind == Kind::Fail) BuildFail(screen);
    if (kind == Kind::WithScore) BuildWithScore(screen);
    statsButton_ = screen.StatisticsButton([this] { OnStatisticsButtonClicked(); });
}

void GameOver::BuildSuccess(ResultScreen& screen)
{
    screen.Confetti();
    auto& medal = screen.Add("Medal", 560, {380, 380});
    // A radius of half the size makes a circle. The disc of 320 on it leaves a honey ring 30 wide.
    medal.With<Shape>(Palette::honey, 190);
    medal.Add("Disc", {.size = {320, 320}}).With<Shape>(Palette::honey.Shaded(-0.25f), 160);
    medal.Add("Star", {.size = {224, 216}}).With<Image>("badges/star");
    PopsUp(medal);
    screen.Title("Well done!", 844);
    subtitle_ = screen.Subtitle("", 945);
    AddValues(screen, 1155);
    AddReport(screen);
    AddButtons(screen, "New game", 1445);
}

void GameOver::BuildFail(ResultScreen& screen)
{
    auto& face = screen.Add("Face", 560, {380, 399});
    face.With<Image>("players/rueful");
    PopsUp(face);
    screen.Title("Nice try!", 844);
    subtitle_ = screen.Subtitle("", 945);
    AddValues(screen, 1155);
    // Lies over the place of the values and stays off until SetCorrectWord. While it is on,
    // ShowStatistics hides the values.
    correctWord_ = screen.Add("CorrectWord", 1140, {960, 150});
    correctWord_->With<Row>(letterGap);
    correctWord_->SetActive(false);
    AddReport(screen);
    AddButtons(screen, "Play again", 1445);
}

void GameOver::BuildWithScore(ResultScreen& screen)
{
    icon_ = screen.Add("Icon", 268, {156, 156}).With<Image>("");
    subtitle_ = screen.Subtitle("", 408);
    scoreText_ = screen.Add("Score", 556, {960, 230}).With<Text>("", Bold(220));

    auto& praise = screen.Add("NewBest", 738, {560, 96});
    praise.With<Shape>(Palette::honey, 48);
    praise.Add("Star", {.at = {64, 0}, .size = {68, 68}, .anchor = Anchors::Left})
        .With<Image>("star", Palette::darkInk);
    newBest_ = praise.Add("Text", {.at = {34, 0}, .size = {-140, 0}, .anchor = Anchors::Fill})
                   .With<LocalizedRichText>("", Bold(46, Palette::darkInk));

    constexpr const char* periods[] = {"Today", "This week", "All time"};
    auto& card = screen.Card("BestScores", 1085, {900, 470});
    // The order has to be that of the arrays in FillScores, which finds the rows by index. Their
    // centres are at 141, 1 and -139: rows of 120 with 20 between them.
    for (int i = 0; i < 3; ++i) {
        auto& row = card.Add(periods[i], {.at = {0, 141 - 140 * float(i)}, .size = {788, 120}});
        auto& [number, name, bar] = valueTexts_[i];
        name = row.Add("Name", {.at = {-170, 20}, .size = {448, 70}})
                   .With<LocalizedRichText>(periods[i], TextStyle{.size = 46, .align = Align::Left});
        number = row.Add("Number", {.at = {229, 20}, .size = {330, 70}}).With<Text>("", Bold(54));
        number->style.align = Align::Right;
        auto& track = row.Add("Track", {.at = {0, -42}, .size = {788, 24}});
        track.With<Shape>(Palette::quiet, 12);
        // With its pivot at the left end the bar grows to the right when FillScores widens it.
        // Until then it is a dot, as wide as the track is high.
        bar = track.Add("Bar", {.size = {24, 24}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
        bar->With<Shape>(Palette::honey, 12);
    }
    AddButtons(screen, "Play again", 1485);
}

void GameOver::AddValues(ResultScreen& screen, float fromTop)
{
    values_ = screen.Card("Values", fromTop, {800, 230});
    values_->With<Row>();
    // Tied to both sides of the cell, so a width of -20 leaves 10 free at either end: 240 in a
    // cell of 260, and 370 once ShowStatistics has widened the cell to 390.
    constexpr Anchors across{{0, 0.5f}, {1, 0.5f}};
    constexpr Tint figures{Palette::plum.light, Palette::plum.Shaded(-0.3f).dark};  // readable on a dark card
    for (auto& [number, name, bar] : valueTexts_) {
        auto& cell = values_->Add("Value", {.size = {260, 200}});
        // Has to be a direct child of the cell, since ShowStatistics gets to the cell as the
        // parent of the number.
        number = cell.Add("Number", {.at = {0, 27}, .size = {-20, 90}, .anchor = across})
                     .With<Text>("", Bold(76, figures));
        name = cell.Add("Name", {.at = {0, -53}, .size = {-20, 80}, .anchor = across})
                   .With<LocalizedRichText>(
                       "", TextStyle{.size = 36, .tint = Palette::softInk, .wraps = true, .lineHeight = 1});
    }
}

// One tile for each letter, as large as the row allows.
void GameOver::Spell(const std::string& word)
{
    std::string capitals = ToUpperSafe(word);
    auto letters = Letters(capitals);
    int count = int(letters.size()), before = int(correctWord_->Children().size());
    Log::Info(
        Format("SetCorrectWord() - n:{0}, previousTilesN:{1}, diff:{2}", count, before, count - before));
    // The tiles of the word before go first, or the new letters would be added behind them.
    correctWord_->DeleteAllChildren();
    // Solves n tiles and n - 1 gaps for the width of the row. In 960, ten letters get 972 / 10 -
    // 12 = 85.2 each, and with nine gaps that is 960 again. Up to six letters would get more than
    // 130 and are held there.
    float size = std::min(130.f, (correctWord_->Size().x + letterGap) / float(letters.size()) - letterGap);
    for (auto& letter : letters) {
        auto& tile = correctWord_->Add("Letter", {.size = {size, size * 1.1f}});
        tile.With<Shape>(Palette::card, size * 0.22f, 8);
        tile.Add("Text", {.size = {size, size}}).With<Text>(std::string(letter), Bold(size * 0.6f));
    }
}

void GameOver::AddReport(ResultScreen& screen)
{
    // Both lines share this height, as only one shows at a time: ShowReport switches the thanks
    // off, and a finished report swaps the two. At 80 high they reach from 1278 to 1358, between
    // the values, which end at 1270, and the main button, which starts at 1370.
    constexpr float line = 1318;
    auto addLine = [&](const char* name, const char* text, Tint tint) -> SceneObject& {
        auto& part = screen.Add(name, line, {700, 80});
        part.With<LocalizedRichText>(text, TextStyle{.size = 40, .tint = tint});
        return part;
    };
    buttonReport_ = addLine("Report", "Report this word", Palette::azure);
    buttonReport_->With<WButton>([this] { OnReportBadWordButtonClicked(); });
    reportDone_ = addLine("Reported", "Thank you for telling us!", Palette::leaf);
}

void GameOver::AddButtons(ResultScreen& screen, const char* playAgain, float fromTop)
{
    auto& main = screen.MainButton(playAgain, fromTop, [this] { OnPlayAgainClick(); });
    screen.HomeButton(fromTop + 174, [this] { OnCloseClick(); });
    // The label is kept apart from the button because Show changes it with each result. The text
    // given here is what it goes back to.
    playAgainText_ = main.object.Find<LocalizedRichText>();
    defaultText_ = playAgain;
}

}  // namespace lumidor
