/*
 * Moves point tokens around the table. For a trick, TrickComplete makes room on the winner's
 * plate, OnPlayerWonCard schedules a token for each point card, and the plate's count goes up when
 * a token lands. For a round, ShowRoundPoints scatters tokens around the plates, and
 * FinishRoundPoints flies them into the score table and then clears them. Hearts come from a pool,
 * while the one queen token serves both phases. The animations run on timers, so the methods that
 * return seconds tell the caller how long to wait.
 */
#include "games/cards/hearts/hud/hud_controller.h"

#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "games/cards/shared/card_face.h"
#include "platform/base/random.h"

namespace lumidor::hearts {
namespace {

constexpr float tokenEntryTime = 0.25f, tokenExitTime = 0.45f;
constexpr Vec2 tokenSize{92, 92};

// The SortingGroup is what Prepare uses to set the order. The exit has a movement without a
// target; Fly fills in the target before a flight, so the movement must be present here.
WTransition& MakeToken(SceneObject& token, const char* sound)
{
    token.With<SortingGroup>();
    auto look = Looks::Pop(tokenEntryTime);
    look.entry.sound = WTransition::SoundParameters{.sound = {sound}, .randomPitch = 0.05f};
    look.exit = {.scale = {{{0.55f, 0.55f, 1}, {0, tokenExitTime, Ease::InCubic}}},
                 .movement = {{{}, {}, {0, tokenExitTime, Ease::InOutCubic}}}};
    return token.With<WTransition>(look);
}

void BuildHeartToken(SceneObject& token)
{
    auto heart = cards::SuitPicture(cards::Suit::HEARTS);
    token.Add("Rim", {.size = tokenSize}).With<Image>(heart, Palette::white);
    token.Add("Heart", {.size = tokenSize * 0.8f}).With<Image>(heart, Palette::coral);
    MakeToken(token, "hearts_point");
}

WTransition& AddQueenToken(SceneObject& hud)
{
    auto& token = hud.Add("QueenToken", {.size = tokenSize, .active = false});
    DrawAsQueen(token);
    return MakeToken(token, "hearts_queen");
}

void Prepare(WTransition& token, Vec3 position, Order order)
{
    token.object.SetActive(false);
    token.object.SetPosition(position);
    token.object.Get<SortingGroup>()->order = order;
}

// A token's timers are its GameTweens, so they end when it goes back to the pool.
float Fly(WTransition& token, SceneObject& target, float delay)
{
    token.exitAnimation.movement->movementPosition = target;
    GameTween::DelayedCall(
        token, [&token] { token.Disappear(); }, delay);
    return delay + tokenExitTime;
}

}  // namespace

HeartsHudController::HeartsHudController()
    : heartCollectPool_(*this, BuildHeartToken), spadeCollect_(AddQueenToken(object))
{}

void HeartsHudController::OnCreate()
{
    // The index is the seat: 0 is bottom, 1 left, 2 top, 3 right. HideFrames walks this list, so
    // it must be filled first.
    playerFrames_ = {bottomFrame, leftFrame, topFrame, rightFrame};
    HideFrames(true);
    for (auto& frame : playerFrames_) frame->SetPlayerName("", true);
}

void HeartsHudController::OnRoundEnd()
{
    ClearRoundPoints();
    // Hearts of a trick that are still flying aren't in playerRoundPointFx_, so ClearRoundPoints
    // doesn't reach them.
    heartCollectPool_.DestroyAllActive();
}

HeartsPlayerFrame* HeartsHudController::GetPlayerFrame(HsPlayerId player) const
{
    if (player < int(playerFrames_.size())) return playerFrames_[player].get();
    Log::Error("No player frame for " + player.ToString());
    return nullptr;
}

void HeartsHudController::SetPlayerNames(const std::vector<HsPlayerState>& players)
{
    for (auto& player : players) GetPlayerFrame(player.Id)->SetPlayerName(player.Name, false);
}

void HeartsHudController::InitPlayer(const HsPlayerState& player, int heartsPoints, bool hasQueen,
                                     bool immediate)
{
    GetPlayerFrame(player.Id)->InitWithPoints(player.Name, heartsPoints, hasQueen, immediate);
}

void HeartsHudController::HideFrames(bool immediate)
{
    StopAllRoutines();
    for (auto& frame : playerFrames_) frame->ClearPoints(immediate);
}

// --- the points of a trick ----------------------------------------------------------------------------

void HeartsHudController::TrickComplete(const HsTrick& trick, float displayTime)
{
    currentTrickCollectCount_ = 0;
    discardTime_ = displayTime;
    GetPlayerFrame(trick.Winner().value())->PrepareFor(trick);
}

void HeartsHudController::OnPlayerWonCard(HsPlayerId playerId, HsCardId cardId, Vec3 cardPos)
{
    if (cardId.PointValue() == 0) return;
    // The place is kept in the HUD's own space and turned back when the timer fires, so it still
    // fits if the HUD has moved meanwhile.
    auto collect = [=, this, at = object.ToLocal(cardPos)] {
        DoPlayerWonPointCard(playerId, cardId, object.ToWorld(at));
    };
    // With the default spacing the first point card starts at 0 s, the second at 0.2 s and the
    // third at 0.4 s. Cards without points have returned above and leave no gap.
    DoAfterDelay(*this, delayBetweenCollects * currentTrickCollectCount_++, collect, true);
}

void HeartsHudController::DoPlayerWonPointCard(HsPlayerId playerId, HsCardId cardId, Vec3 cardPos)
{
    if (cardId.PointValue() == 0)
        return Log::Error("DoPlayerWonPointCard called with cardId " + cardId.ToString());
    Ref frame(*GetPlayerFrame(playerId));
    auto& token = cardId.IsHeart() ? heartCollectPool_.Instantiate() : spadeCollect_;
    Prepare(token, cardPos, trickTokenOrder);
    token.Appear();
    auto& icon = cardId.IsHeart() ? frame->HeartTransform() : frame->SpadeTransform();
    auto arrive = [this, frame, cardId, &token] {
        frame->CardTaken(cardId);
        if (cardId.IsHeart()) heartCollectPool_.Destroy(token);
    };
    // Fly starts the countdown to the exit and returns the landing time, so arrive runs when the
    // token reaches the icon. The plate's number goes up only then, and only a heart goes back to
    // the pool.
    GameTween::DelayedCall(token, arrive, Fly(token, icon, DisappearStartTime()));
}

float HeartsHudController::DisappearStartTime() const
{
    // A token stays until its entry is over and the discard has had its pause: with a discard of
    // 0.5 s, max(0.25, 0.5 + 0.6) = 1.1 s.
    return std::max(tokenEntryTime, discardTime_ + pauseAfterDiscardTime);
}

float HeartsHudController::TotalTrickResolutionTime() const
{
    // The last token decides, and it starts (count - 1) spacings late. After a 0.5 s discard,
    // three point cards give 1.1 + 0.45 + 0.2 * 2 = 1.95 s. The max covers a trick without point
    // cards, where count - 1 is negative.
    return DisappearStartTime() + tokenExitTime +
           delayBetweenCollects * std::max(0, currentTrickCollectCount_ - 1);
}

// --- the points of a round ----------------------------------------------------------------------------

float HeartsHudController::ShowRoundPoints(const HsGame& game)
{
    ClearRoundPoints();
    float seconds = 0;
    for (auto& player : game.Players) {
        auto& takings = game.CurrentRound->PlayerStats[player.Id];
        auto& frame = *GetPlayerFrame(player.Id);
        auto& fx = playerRoundPointFx_[player.Id];
        for (int i = 0; i < takings.HeartsTaken; ++i) {
            fx.Hearts.push_back(heartCollectPool_.Instantiate());
            seconds = std::max(seconds, Scatter(*fx.Hearts.back(), frame.HeartTransform(), i));
        }
        if (!takings.QueenOfSpadesTaken) continue;
        fx.Qos = spadeCollect_;
        // The queen follows the last heart: with 4 hearts she starts at 0.4 s and has fully
        // appeared at 0.65 s.
        seconds = std::max(seconds, Scatter(spadeCollect_, frame.SpadeTransform(), takings.HeartsTaken));
    }
    return seconds;
}

float HeartsHudController::Scatter(WTransition& token, const SceneObject& icon, int number)
{
    Prepare(token, icon.Position() + Vec3(Random::Effects().InCircle() * scatterDistance), roundTokenOrder);
    token.object.SetLast();  // later ones lie on top
    float delay = delayBetweenRoundPoints * number;
    GameTween::DelayedCall(
        token, [&token] { token.Appear(); }, delay);
    return delay + tokenEntryTime;
}

float HeartsHudController::FinishRoundPoints(HeartsScoreTable* table,
                                             std::optional<HsPlayerId> moonShotPlayer)
{
    float total = 0;
    for (HsPlayerId player : HsPlayerId::AllPlayerIds) {
        auto& fx = playerRoundPointFx_[player];
        auto* row = table ? table->RowFor(player) : nullptr;
        int number = 0;
        for (auto& heart : fx.Hearts) total = std::max(total, FlyToRow(*heart, number++, row));
        if (fx.Qos) total = std::max(total, FlyToRow(*fx.Qos, number, row));
    }
    Ref<HeartsScoreTable> scores(table);
    if (moonShotPlayer && table) {
        // The moonshot results wait for the last token and a pause. The total then grows by their
        // duration, so the final ranking below comes after them.
        total += preMoonshotResultsPause;
        DoAfterDelay(*this, total, [scores, moonShotPlayer] {
            if (scores->IsActive()) scores->ShowMoonshotResults(*moonShotPlayer);
        });
        total += table->MoonshotResultsDuration();
    }
    DoAfterDelay(*this, total, [this, scores] {
        if (scores && scores->IsActive()) scores->AnimateRowsToFinalRank();
        ClearRoundPoints();
    });
    return total;
}

float HeartsHudController::FlyToRow(WTransition& token, int number, HeartsScoreRow* row)
{
    float delay = delayBetweenRoundPoints * number;
    // Without a visible row the token's target is its own place, so it shrinks where it lies.
    if (!row || !row->IsActive()) return Fly(token, token.object, delay);
    bool isQueen = &token == &spadeCollect_;
    float arrival = Fly(token, isQueen ? row->QosPointsTransform() : row->HeartsPointsTransform(), delay);
    DoAfterDelay(
        *row, arrival,
        std::bind_front(isQueen ? &HeartsScoreRow::ShowRoundQos : &HeartsScoreRow::AddRoundHeart, row));
    return arrival;
}

void HeartsHudController::ClearRoundPoints()
{
    for (auto& fx : playerRoundPointFx_) {
        for (auto& heart : fx.Hearts) heartCollectPool_.Destroy(*heart);
        // Forgetting the tokens keeps a later call from giving the same hearts back twice; this
        // method runs before and after the display and again at the round's end.
        fx = {};
    }
    // The queen isn't pooled, so her timers are cancelled and she is hidden by hand.
    GameTween::Cancel(spadeCollect_.object);
    spadeCollect_.object.SetActive(false);
}

}  // namespace lumidor::hearts
