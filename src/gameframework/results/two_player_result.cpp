/*
 * Builds the result screens from scene objects: an emblem, a title, a card with the score, and the
 * buttons. The constructors work on a local ResultScreen and keep references in members, through
 * which the setters later change texts and switch parts on and off. AddScores and AddButtons must
 * run before the base class's setters, which use these references unchecked, except the one to the
 * statistics button. Presses pass through Debounced, which reads two timers: one is reset by
 * SetButtonsVisible, the other by an accepted press.
 */
#include "gameframework/results/two_player_result.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "gameframework/results/result_screen.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor {
namespace {

constexpr double secondsBetweenPresses = 0.3;
constexpr double secondsToSeeResult = 0.8;  // a finger still playing must not skip it

// From the top.
constexpr float emblemLine = 540, titleLine = 856, scoresLine = 1110, mainButtonLine = 1445, homeLine = 1619;
// Offset of the upper part while the score card is hidden; ShowScores takes it back.
constexpr float lowerWithoutScores = 120;

SceneObject& AddDisc(SceneObject& parent, float radius, Tint tint)
{
    // The size is a diameter, the shape wants the radius: 230 gives an object of 460 by 460.
    auto& disc = parent.Add("Disc", {.size = Vec2{2, 2} * radius});
    disc.With<Shape>(tint, radius);
    return disc;
}

void AddFace(SceneObject& parent, Player player, bool isHappy, Vec2 at, float diameter)
{
    // The sad variant has the same path with a suffix, such as "players/red_sad", so both pictures
    // must exist for each colour.
    std::string picture = player == Player::RED ? "players/red" : "players/blue";
    parent.Add("Face", {.at = at, .size = Vec2{1, 1.05f} * diameter})
        .With<Image>(isHappy ? picture : picture + "_sad");
}

// White rings that hold a face, a medal or whatever tells the result.
SceneObject& AddEmblem(ResultScreen& screen, Tint glow = {Palette::white.light.WithAlpha(0.5f),
                                                          Palette::white.dark.WithAlpha(0.22f)})
{
    auto& emblem = screen.Add("Emblem", emblemLine, {460, 460});
    // The glow reaches 40 beyond the white disc, which leaves a ring around it.
    AddDisc(emblem, 230, glow);
    AddDisc(emblem, 190, Palette::white);
    PopsUp(emblem);
    return emblem;
}

WTransition::Look FallsIntoPlace()
{
    // Movement and opacity share the delay, so that the crown begins to show as it begins to fall.
    constexpr float delay = 0.35f;
    return {.entry = {.movement = {{{0, 260, 0}, {}, {delay, 0.35f, Ease::OutBack()}}},
                      .opacity = {{0, {delay, 0.1f, Ease::Linear}}}}};
}

SceneObject& AddWinner(ResultScreen& screen, Player player)
{
    auto& emblem = AddEmblem(screen);
    AddFace(emblem, player, true, {0, -14}, 280);
    auto& crown = emblem.Add("Crown", {.at = {0, 192}, .size = {252, 180}});
    crown.With<Image>("badges/crown");
    // Tied to enabling because Victory::SetPosition switches the whole emblem, crown included, on
    // and off.
    crown.With<WTransition>(FallsIntoPlace()).onEnable = true;
    return emblem;
}

SceneObject& AddMedal(ResultScreen& screen, const char* number, Tint metal)
{
    auto& emblem = AddEmblem(screen);
    AddDisc(emblem, 150, metal).Get<Shape>()->edge = 10;
    AddDisc(emblem, 118, metal.Shaded(-0.25f));
    emblem.Add("Number", {.size = {200, 200}})
        .With<Text>(number, TextStyle{.size = 150, .tint = Palette::white, .weight = Weight::Bold});
    return emblem;
}

}  // namespace

// --- what all have in common --------------------------------------------------------------------------

void TwoPlayerResult::AddScores(ResultScreen& screen, std::optional<Player> winner)
{
    auto& card = screen.Card("Scores", scoresLine, {800, 260});
    // A face is sad only if the other player won. Without a winner both comparisons are true, so a
    // draw shows two happy faces.
    AddFace(card, Player::RED, winner != Player::BLUE, {-278, 0}, 132);
    AddFace(card, Player::BLUE, winner != Player::RED, {278, 0}, 132);
    scoreText_ = card.Add("Score", {.size = {400, 150}})
                     .With<Text>("", TextStyle{.size = 112, .weight = Weight::Bold});
    scores_ = card;
    upper_ = screen.Upper();
    // Needs scores_ and upper_, so it comes last. The text stays empty until ShowScores fills it.
    HideScores();
}

void TwoPlayerResult::ShowScores(std::int64_t red, std::int64_t blue)
{
    scoreText_->Set(Format("{0} : {1}", red, blue));
    scores_->SetActive(true);
    upper_->SetAt({});
}

void TwoPlayerResult::HideScores()
{
    scores_->SetActive(false);
    upper_->SetAt({0, -lowerWithoutScores});
}

void TwoPlayerResult::AddButtons(ResultScreen& screen, const ResultButtons& buttons)
{
    background = screen.Background();
    playAgainButton_ =
        screen.MainButton("Play again", mainButtonLine, Debounced("PlayAgain", buttons.playAgain));
    homeButton_ = screen.HomeButton(homeLine, Debounced("Home", buttons.home));
    // Without a function for statistics there is no such button, and SetStatsButtonVisible only
    // logs. The other two buttons are built even if their functions are empty.
    if (buttons.statistics)
        statsButton_ = screen.StatisticsButton(Debounced("Statistics", buttons.statistics));
}

// The returned function keeps `this` and the bare pointer `name`, so it must not be called after
// this object is gone, and the name must live as long, as a literal does.
std::function<void()> TwoPlayerResult::Debounced(const char* name, std::function<void()> onPress)
{
    return [this, name, onPress = std::move(onPress)] {
        // Holds presses back only once SetButtonsVisible has started the timer: 0.5 seconds later
        // a press is dropped, after 1 second it counts.
        if (sinceShown_.IsStartedAndTimeSinceLessThan(secondsToSeeResult)) return;
        // One timer serves all the buttons, so Home pressed 0.2 seconds after "Play again" is
        // ignored too. An ignored press does not reset it; the time runs from the last accepted
        // one.
        if (victoryButtonTimer_.IsStartedAndTimeSinceLessThan(secondsBetweenPresses))
            return Log::Warning(Format("OnVictory{0}Pressed() - ignoring, as victoryButtonTimer:{1}", name,
                                       victoryButtonTimer_.ToString()));
        victoryButtonTimer_.Reset();
        if (onPress) onPress();
    };
}

void TwoPlayerResult::SetButtonsVisible(bool visible)
{
    // Reset on hiding as well as on showing. The statistics button is left alone here, but its
    // presses wait for the same timer.
    sinceShown_.Reset();
    playAgainButton_->object.SetActive(visible);
    homeButton_->object.SetActive(visible);
}

void TwoPlayerResult::SetStatsButtonVisible(bool visible)
{
    if (statsButton_)
        statsButton_->object.SetActive(visible);
    else
        Log::Warning(Format("SetStatsButtonVisible({0}) - statsButton is null, so doing nothing!", visible));
}

// --- the results --------------------------------------------------------------------------------------

Victory::Victory(const ResultButtons& buttons)
{
    ResultScreen screen(object, Player::RED);
    screen.Confetti();
    // In the order of the positions, as SetPosition uses them by index. All three stand on the
    // same line, so only one may be active.
    places_ = {AddWinner(screen, Player::RED), AddMedal(screen, "2", Color::Hex(0xA3AFC6)),
               AddMedal(screen, "3", Color::Hex(0xCF8A55))};
    title_ = screen.Title("", titleLine);
    // Fills the empty title and hides two of the emblems, so title_ and places_ must be set
    // before.
    SetPosition(1);
    AddScores(screen, Player::RED);
    AddButtons(screen, buttons);
}

void Victory::SetPosition(int position)
{
    constexpr const char* titles[] = {"You won!", "Second place!", "Third place!"};
    // The upper bound is exclusive: 1 to 3 pass, as many as there are titles and emblems.
    // Otherwise the screen keeps what it shows.
    if (!Enforce::InRange(position, 1, 4)) return;
    title_->Set(titles[position - 1]);
    for (int i = 0; i < 3; ++i) places_[i]->SetActive(i == position - 1);
}

DefeatOrDraw::DefeatOrDraw(Kind kind, const ResultButtons& buttons)
{
    bool isDraw = kind == Kind::Draw;
    // Stays empty for a draw, which AddScores takes as nobody having lost.
    std::optional<Player> winner;
    if (!isDraw) winner = Player::BLUE;
    ResultScreen screen(object, winner);
    if (isDraw) {
        auto& emblem = AddEmblem(screen, Palette::card.WithAlpha(0.5f));
        // The centres are about 153 apart, less than the radii 85 and 95 together, so the faces
        // overlap and the order of adding them matters.
        AddFace(emblem, Player::BLUE, true, {74, 34}, 170);
        AddFace(emblem, Player::RED, true, {-60, -40}, 190);
    } else {
        AddFace(AddEmblem(screen), Player::RED, false, {0, -8}, 280);
    }
    title_ = screen.Title(isDraw ? "It's a draw!" : "The bot won", titleLine);
    AddScores(screen, winner);
    AddButtons(screen, buttons);
}

void DefeatOrDraw::SetLastOfFour(bool isLastOfFour)
{
    // Either value replaces the title, so a call on a draw would lose its text.
    title_->Set(isLastOfFour ? "Fourth place" : "The bot won");
}

FriendVictory::FriendVictory(Player winner, const ResultButtons& buttons)
{
    ResultScreen screen(object, winner);
    screen.Confetti();
    AddWinner(screen, winner);
    title_ = screen.Title(winner == Player::RED ? "Red wins!" : "Blue wins!", titleLine);
    AddScores(screen, winner);
    AddButtons(screen, buttons);
}

void FriendVictory::SetTitle(const char* whoWins)
{
    title_->Set(whoWins);
}

}  // namespace lumidor
