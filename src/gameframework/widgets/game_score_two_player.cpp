/*
 * Lays out two players on either side of a pill with their scores, and keeps that layout in step
 * with the texts. The derived constructors choose where the group hangs and call BuildScore(),
 * which must run before the other methods because it creates the objects they use. Setup() takes
 * the game's choices and sets both scores to 0; later changes of a score or name go through
 * Arrange(), which works out the widths anew. During a result the whole object can hang below
 * another parent, and ResetParent() brings it back.
 */
#include "gameframework/widgets/game_score_two_player.h"

#include "foundation/log/enforce.h"
#include "framework/transition.h"
#include "framework/tween/tween.h"
#include "gameframework/game_info.h"
#include "gameframework/widgets/ground_ink.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr float barLine = 120;  // the middle of the bar's buttons, from its upper edge
constexpr Vec2 nameSize{168, 64};
constexpr float pieceSize = 42, pieceWidth = 72;             // with the space around it
constexpr float ringSize = 70, ringWidth = 5, ringGap = 18;  // of a piece beside its name

// A number that changes swells for a moment, so that a point isn't missed.
void Show(Text& number, double score)
{
    std::string text = Format("{0}", score);
    if (number.Get() == text) return;
    number.Set(std::move(text));
    // A number still swelling takes the new text but no second tween, which would start from the
    // enlarged scale.
    bool isSwelling = number.object.Scale().x != 1;
    if (!isSwelling) VespinTween::Scale(number.object, 1.25f, 0.35f).SetCurve(Ease::Pulse);
}

}  // namespace

void GameScoreTwoPlayer::BuildScore(SceneObject& score, const char* you, const char* other)
{
    constexpr TextStyle number{.size = 46, .tint = Palette::darkInk, .weight = Weight::Bold};
    pill_ = score.Add("Score", {.size = {160, 76}});
    pill_->With<Shape>(Palette::white, 38);
    colon_ = pill_->Add("Colon", {.at = {0, 3}, .size = {30, 60}});
    colon_->With<Text>(":", number);

    auto addSide = [&](const char* name, Tint tint, Align align) {
        Side side;
        auto& object = score.Add(name, {.size = nameSize});
        side.name = object.With<LocalizedRichText>(
            name, TextStyle{.size = 46, .tint = tint, .weight = Weight::Bold, .align = align});
        object.With<GroundInk>(*side.name);
        side.turn = object.Add("Turn", {.at = {0, -36}, .size = {84, 10}, .active = false});
        auto& line = side.turn->With<Shape>(tint, 5);
        side.turn->With<GroundInk>(line);
        side.score = pill_->Add("Number", {.size = {10, 60}}).With<Text>("0", number);
        side.score->style.align = align;  // next to the colon
        side.ring = pill_->Add("Ring", {.size = {ringSize, ringSize}});
        side.ring->With<Shape>(Palette::white, ringSize / 2);
        side.piece = pill_->Add("Piece").With<Image>("");
        return side;
    };
    you_ = addSide(you, Palette::coral, Align::Right);
    other_ = addSide(other, Palette::azure, Align::Left);
    Arrange();
}

// The pill is as wide as the longer number needs, and the names stand beside it. Where one number has
// more digits, the colon makes room, so that both together stay in the middle.
void GameScoreTwoPlayer::Arrange()
{
    float yours = you_.score->Preferred().x, others = other_.score->Preferred().x;
    bool hasSameDigits = you_.score->Get().size() == other_.score->Get().size();
    // For 10 : 3 with widths of 56 and 28, number is 60 and colon 14; the digits then run from -62
    // to 62. With equal digit counts the colon stays at 0, so that small differences in width
    // don't make it jitter.
    float number = std::max(yours, others) + 4, colon = hasSameDigits ? 0 : (yours - others) / 2;
    float pieces = hasPieces_ && !piecesBesideNames_ ? pieceWidth : 0;
    // Without a score the pill shrinks to the pieces plus a margin of 10 at either end; with one
    // it is at least 160 wide.
    float half = hasScore_ ? std::max(80.f, 50 + number + pieces) : 10 + pieces;
    pill_->SetSize({2 * half, pill_->Size().y});
    colon_->SetActive(hasScore_);
    colon_->SetAt({colon, 3});
    for (auto [side, sign] : {std::pair(&you_, -1.f), std::pair(&other_, 1.f)}) {
        side->score->object.SetActive(hasScore_);
        side->score->object.SetSize({number, 60});
        side->score->object.SetAt({colon + sign * (20 + number / 2), 0});
        side->name->object.SetAt({sign * (half + 28 + nameSize.x / 2), 0});
        float width = std::min(side->name->Preferred().x, nameSize.x);
        side->turn->SetSize({width, 10});
        // The name is aligned to the end of its box next to the pill, so the line moves there too:
        // a width of 100 in a box of 168 shifts it by 34.
        side->turn->SetAt({-sign * (nameSize.x - width) / 2, -36});
        // Both are distances from the middle. besideName counts the measured width of the name,
        // which is one reason why SetName() has to arrange again.
        float inPill = half - 10 - pieceWidth / 2, besideName = half + 28 + width + ringGap + ringSize / 2;
        PlacePiece(*side, sign * (piecesBesideNames_ ? besideName : inPill));
    }
}

// Outside the pill a white ring keeps a piece apart from a background of its own colour.
void GameScoreTwoPlayer::PlacePiece(Side& side, float x)
{
    float size = piecesBesideNames_ ? ringSize - 2 * ringWidth : pieceSize;
    side.piece->object.SetActive(hasPieces_);
    side.piece->object.SetSize({size, size});
    side.piece->object.SetAt({x, 0});
    side.ring->SetActive(piecesBesideNames_);
    side.ring->SetAt({x, 0});
}

void GameScoreTwoPlayer::Setup(const GameInfo& gameInfo, Difficulty)
{
    // The flags come first, as SetScoreYou() already arranges with them. The red picture decides
    // for both sides whether pieces are shown, so SetPiece() can't bring them in for a game set up
    // without one.
    hasScore_ = gameInfo.hasTwoPlayerScore;
    hasPieces_ = !gameInfo.redPiece.empty();
    piecesBesideNames_ = gameInfo.piecesBesideNames;
    you_.piece->picture = gameInfo.redPiece;
    other_.piece->picture = gameInfo.bluePiece;
    SetScoreYou(0);
    SetScoreBot(0);
}

void GameScoreTwoPlayer::SetScoreYou(double score)
{
    Show(*you_.score, score);
    Arrange();
}

void GameScoreTwoPlayer::SetScoreBot(double score)
{
    Show(*other_.score, score);
    Arrange();
}

// RED is the side on the left, built first; any other player is the one on the right.
void GameScoreTwoPlayer::SetScore(double score, Player player)
{
    if (player == Player::RED)
        SetScoreYou(score);
    else
        SetScoreBot(score);
}

void GameScoreTwoPlayer::SetPiece(Player player, std::string picture)
{
    (player == Player::RED ? you_ : other_).piece->picture = std::move(picture);
}

void GameScoreTwoPlayer::SetName(Player player, const char* name)
{
    (player == Player::RED ? you_ : other_).name->Set(name);
    Arrange();
}

// ResetParent() doesn't bring back the line that a result switched off; the next call here does.
void GameScoreTwoPlayer::MarkTurn(Player player)
{
    you_.turn->SetActive(player == Player::RED);
    other_.turn->SetActive(player != Player::RED);
}

void GameScoreTwoPlayer::TemporarilyGiveNewParent(SceneObject& parent, Tint background)
{
    // A second lift is refused, since it would overwrite the place to return to with the result's
    // own.
    if (!Enforce::NullKelvar(origParent_)) return;
    origParent_ = object.Parent();
    origSiblingIndex_ = object.SiblingIndex();
    object.SetParent(parent, Keep::Local);
    for (auto& side : {you_, other_}) side.turn->SetActive(false);  // the game is over
    SetBackground(background);
}

void GameScoreTwoPlayer::ResetParent()
{
    // Does nothing when not lifted. The exchange below empties origParent_, which lets the next
    // lift through, and the index is set after the parent because it counts among that parent's
    // children.
    if (!origParent_) return;
    object.SetParent(*std::exchange(origParent_, {}), Keep::Local);
    object.SetSiblingIndex(origSiblingIndex_);
    SetBackground({});
}

// A result has buttons of its own, so the exit button is left out there.
void GameScoreTwoPlayer::SetBackground(std::optional<Tint> background)
{
    for (auto* ink : object.FindAll<GroundInk>()) ink->background = background;
    // GameScorePvP adds an object named Exit and GameScorePvE doesn't, hence the check.
    if (auto* exit = object.FindObject("Exit")) exit->SetActive(!background);
}

// --- against the computer -----------------------------------------------------------------------------

GameScorePvE::GameScorePvE()
{
    BuildScore(object.Add("Scores", {.at = {0, -barLine}, .anchor = Anchors::Top}), "You", "Bot");
    auto& difficulty = object.Add("Difficulty", {.at = {0, -190}, .size = {400, 44}, .anchor = Anchors::Top});
    difficultyText_ = difficulty.With<LocalizedRichText>("", TextStyle{.size = 34, .tint = Palette::softInk});
    difficulty.With<GroundInk>(*difficultyText_);
    difficulty.With<WTransition>(Looks::Fade(0.15f)).onEnable = true;  // after a sign that took its place
}

void GameScorePvE::ShowScore(bool show, Difficulty difficulty)
{
    object.SetActive(show);
    difficultyText_->Set(ToCamelCaseString(difficulty));
}

void GameScorePvE::Setup(const GameInfo& gameInfo, Difficulty difficulty)
{
    GameScoreTwoPlayer::Setup(gameInfo, difficulty);
    ShowScore(gameInfo.ShowsTwoPlayers(), difficulty);
}

// --- between two people -------------------------------------------------------------------------------

GameScorePvP::GameScorePvP()
{
    constexpr Anchors middle[] = {Anchors::Top, Anchors::Centre, Anchors::Bottom};
    constexpr Anchors left[] = {Anchors::TopLeft, Anchors::Left, Anchors::BottomLeft};
    for (auto position : EnumValues<LayoutPosition>()) {
        int i = int(position);
        // Gives -120, 0 and 120: down from the upper edge, in the middle, up from the lower one.
        // This and the two arrays above need LayoutPosition to run from top to bottom.
        float y = float(i - 1) * barLine;
        scoreAnchors_[i] = object.Add("ScorePlace", {.at = {0, y}, .anchor = middle[i]});
        exitAnchors_[i] = object.Add("ExitPlace", {.at = {96, y}, .anchor = left[i]});
    }
    // Both start at the top; Setup() moves them to the places the game asks for.
    scoreObj_ = scoreAnchors_[0]->Add("Scores");
    exitObj = exitAnchors_[0]->Add("Exit");
    BuildScore(*scoreObj_, "Red", "Blue");
}

// Hides the scores and leaves exitObj alone, whereas GameScorePvE switches off its whole object.
void GameScorePvP::ShowScore(bool show, Difficulty)
{
    scoreObj_->SetActive(show);
}

void GameScorePvP::Setup(const GameInfo& gameInfo, Difficulty difficulty)
{
    GameScoreTwoPlayer::Setup(gameInfo, difficulty);
    scoreObj_->SetParent(*scoreAnchors_[int(gameInfo.pvpScorePosition)], Keep::Local);
    exitObj->SetParent(*exitAnchors_[int(gameInfo.pvpExitPosition)], Keep::Local);
    scoreObj_->SetActive(gameInfo.ShowsTwoPlayers());
}

}  // namespace lumidor
