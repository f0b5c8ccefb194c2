/*
 * Shows the record to beat on two cards that take turns, and counts the numbers up as points come
 * in. Initialize reads the records and opens with the difficulty, then flips to the first record.
 * AddScore adds points, saves them, moves on to the next record when one falls and starts the
 * count. SwapCards and the count both read records_, so it has to be up to date before either
 * starts. While blocked_ is set, the count leaves the cards' text alone.
 */
#include "games/blocks/block_puzzle/score_controller.h"

#include "framework/audio_manager.h"
#include "framework/tween/tween.h"
#include "gameframework/host/game_view.h"
#include "games/blocks/block_puzzle/round.h"
#include "models/temporal_highscores.h"
#include "platform/base/palette.h"
#include "platform/draw/canvas.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::block_puzzle {
namespace {

constexpr Vec2 cardSize{420, 130}, hiddenPlace{0, -cardSize.y / 2};
constexpr float beginFadeInDuration = 0.3f, beginInfoDuration = 1, scoreChangeDuration = 0.3f;
const Ease beginFadeInCurve = Ease::BackOut, scoreChangeCurve = Ease::InOutSine;

struct ScoreSettings {
    const char* title;
    Tint backgroundColor;
    const char* enterStateAudio;
};
constexpr ScoreSettings settings[] = {{"Today", Palette::azure, "line"},  // by ScoreType
                                      {"This week", Palette::teal, "combo"},
                                      {"This month", Palette::leaf, "combo"},
                                      {"All time", Palette::plum, "combo"},
                                      {"Best of all time!", Palette::coral, "new_best"}};

constexpr const char *highlightText = "High score", *easyText = "Easy", *mediumText = "Medium",
                     *hardText = "Hard";
constexpr Tint easyColor = Palette::leaf, mediumColor = Palette::honey, hardColor = Palette::coral;

std::pair<const char*, Tint> OpeningFor(Difficulty difficulty)
{
    if (difficulty == Difficulty::Medium) return {mediumText, mediumColor};
    if (difficulty == Difficulty::Hard) return {hardText, hardColor};
    return {easyText, easyColor};
}

int Between(int from, int to, float share)
{
    // In double, because a float holds whole numbers exactly only up to 16,777,216. Halfway from 0
    // to 31 is 15.5, shown as 16.
    return int(std::nearbyint(std::lerp(double(from), double(to), double(share))));
}

}  // namespace

ScoreController::ScoreController()
{
    object.SetSize(cardSize);
    group_ = object.With<Group>(0.f);
    backgroundImage_ = object.With<Shape>(Palette::card, 36.f);
    cards_ = {AddCard(), AddCard()};
    // scoreIndex_ starts at 1, so card 0 waits flat until the first swap.
    cards_[0].face->SetScale({1, 0, 1});
    scoreParticle_ = object.Add("Sparks").With<Particles>(
        Burst{.count = 20, .picture = "spark", .tints = {Palette::honey}, .size = 28, .speed = 480});
    scoreParticle_->playsAtOnce = false;
}

ScoreController::Card ScoreController::AddCard()
{
    auto& face = object.Add("Card", {.size = cardSize});
    auto addText = [&](const char* name, float y, float size) -> auto&
    {
        return face.Add(name, {.at = {0, y}, .size = {cardSize.x - 40, 1.2f * size}})
            .With<LocalizedRichText>("", TextStyle{.size = size, .weight = Weight::Bold});
    };
    return {face, addText("Title", 32, 34), addText("Score", -20, 56)};
}

// --- opening ----------------------------------------------------------------------------------------

void ScoreController::Initialize(const std::string& gameId, Difficulty difficulty)
{
    auto& best = TemporalHighscores::FindOrInitialize(gameId, int(difficulty));
    temporalHighscores_ = &best;
    // These are the values from before the game. AddScore saves before it compares, so a
    // comparison with the stored ones could not find a record beaten.
    records_ = Records({best.GetToday(), best.GetWeek(), best.GetMonth(), best.GetAllTime()});
    object.SetActive(true);
    StartRoutine(OpenCo(difficulty));
}

Routine ScoreController::OpenCo(Difficulty difficulty)
{
    // Points can come in during the opening; this keeps their count from writing a number over the
    // difficulty's name.
    blocked_ = true;
    auto [text, color] = OpeningFor(difficulty);
    Card& card = CurrentCard();
    card.titleText->Set(highlightText);
    card.scoreText->Set(text);
    card.titleText->tint = card.scoreText->tint = color;
    GameTween::Scale(object, 1, beginFadeInDuration).SetFrom(0).SetCurve(beginFadeInCurve);
    GameTween::Alpha(*group_, 1, beginFadeInDuration);
    // 1.3 seconds in all: the panel grows for 0.3, then the difficulty can be read for one more.
    co_await Seconds(beginFadeInDuration + beginInfoDuration);
    SwapCards();
    co_await Seconds(scoreChangeDuration);
    blocked_ = false;
}

// --- scoring ----------------------------------------------------------------------------------------

void ScoreController::AddScore(int streak, int destroyedBlocks, int placedBlocks)
{
    int scoreBefore = records_.score, recordBefore = records_.Highscore();
    // With a streak of 0 only the placed blocks count. With 2 placed, a streak of 1 and 29 points
    // for 9 destroyed blocks, 31 are added.
    records_.score += placedBlocks + streak * PointsFor(destroyedBlocks);
    SaveScore();
    if (records_.IsBeaten()) {
        scoreParticle_->Play();
        bool wasAllTime = records_.current == ScoreType::ALLTIME;
        ChangeHighscore();
        // When a daily 5 falls and a monthly 9 is next, the new card would otherwise count up from
        // 5, though its own record hasn't changed. The all-time card stays in place and counts on
        // from the old record.
        if (!wasAllTime) recordBefore = records_.Highscore();  // another card shows it
    }
    AnimateScore(scoreBefore, recordBefore);
}

void ScoreController::AnimateScore(int scoreBefore, int recordBefore)
{
    // Only the start values are copied; the targets are read at each step, so they include points
    // added meanwhile.
    GameTween::Value(*this, 0.f, 1.f, scoreChangeDuration).SetOnUpdate([=, this](float share) {
        if (GameView::instance)
            GameView::instance->UpdateScoreSingle(Between(scoreBefore, records_.score, share));
        if (!blocked_)
            CurrentCard().scoreText->Set(std::to_string(Between(recordBefore, records_.Highscore(), share)));
    });
}

void ScoreController::SaveScore()
{
    if (temporalHighscores_) temporalHighscores_->TrackScore(records_.score);
}

void ScoreController::ChangeHighscore()
{
    ScoreType before = records_.current;
    records_.ChangeHighscore();
    if (records_.current != before) AudioManager::Play(settings[int(records_.current)].enterStateAudio);
    // After the all-time record there is no longer period to show, so its card stays.
    if (before < ScoreType::ALLTIME) SwapCards();
}

void ScoreController::SwapCards()
{
    auto& currentSettings = settings[int(records_.current)];
    Card& leaving = CurrentCard();
    scoreIndex_ = 1 - scoreIndex_;
    Card& coming = CurrentCard();
    coming.titleText->Set(currentSettings.title);
    coming.scoreText->Set(std::to_string(records_.Highscore()));
    coming.titleText->tint = coming.scoreText->tint = Palette::white;

    GameTween::Color(*backgroundImage_, currentSettings.backgroundColor, scoreChangeDuration);
    GameTween::Value(*this, 0.f, 1.f, scoreChangeDuration)
        .SetCurve(scoreChangeCurve)
        .SetOnUpdate([from = leaving.face, to = coming.face](float share) {
            // The cards share a moving edge. At a share of 0.25 the leaving one is 97.5 high
            // around 16.25 and the coming one 32.5 high around -48.75: they meet at -32.5 and
            // together fill the 130.
            from->SetAt(-hiddenPlace * share);
            from->SetScale({1, 1 - share, 1});
            to->SetAt(hiddenPlace * (1 - share));
            to->SetScale({1, share, 1});
        });
}

}  // namespace lumidor::block_puzzle
