/*
 * Runs a match as a chain of routines. BeginTurn either opens input for a person or starts
 * PlayRoutine for the computer; both lead to HandleThrow, which blocks input and starts
 * AfterShotCo, and that changes the turn once the shot is over. A ball in a goal breaks the chain:
 * OnBallInGoal stops the running routines, scores, and lets GoalCo set up the next kick-off.
 * currentPlayer_ stays the shooter until then, which decides whether it was an own goal.
 */
#include "games/arcade/disc_soccer/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"
#include "gameframework/widgets/turn_background.h"
#include "games/arcade/disc_soccer/computer_player.h"
#include "models/ab_settings.h"
#include "platform/physics/world.h"
#include "platform/scene/time.h"
#include "platform/store/preferences.h"

namespace lumidor::disc_soccer {
namespace {

constexpr const char* PREV_FORMATION_KEY = "SOCCER_prevFormation";
constexpr const char *goalSound = "goal", *ownGoalSound = "own_goal";
constexpr int goalsToWin = 3;
constexpr int notAPersonsTurn = 1;  // blocks input

// In seconds.
constexpr float botDelay = 2, longestShot = 15;
constexpr float delayBetweenGoalAndReset = 1.4f, delayBetweenLastGoalAndVictoryScreen = 1.4f;
constexpr float changePlayerColorDuration = 0.4f;

constexpr float changeColorSpeed = 8;  // of the background

}  // namespace

// --- the start --------------------------------------------------------------------------------------

// Even the slowest hit bounces, so that the ball never clings to a wall.
void SoccerController::OnCreate()
{
    LevelControllerExt::OnCreate();
    instance = this;
    scoreToWin = goalsToWin;
    // The threshold belongs to the shared physics world, so the old value is kept for OnTeardown.
    outerBounceThreshold_ = std::exchange(PhysicsWorld::Current().bounceThreshold, 0.0001f);
}

void SoccerController::OnTeardown()
{
    LevelControllerExt::OnTeardown();
    // Another controller may have taken the place already, and must keep it.
    if (instance == this) instance = nullptr;
    PhysicsWorld::Current().bounceThreshold = outerBounceThreshold_;
}

void SoccerController::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings(Variants::experiments);
    using enum AbIndexes;
    for (auto [index, range] : {std::pair{PlayerMass, 5}, {BallDrag, 5}, {GoalOffset, 10}})
        abSettings()->ReduceRange(index, range, AbSettings::UserSet::OnlyNewUsers);
    ApplyAbValues();
    SetLimits();

    flickInput->onAiming = [this](bool isAiming) { SetHighlights(!isAiming); };
    flickInput->onThrow = std::bind_front(&SoccerController::HandleThrow, this);
    for (auto& goal : {goalTop, goalBottom}) goal->onBall = [this, goal] { OnBallInGoal(*goal); };
    MakeChangeTurnNotBlockInput();

    ChooseFormation();
    for (auto& disc : players) disc->object.SetPosition(disc->initialPosition);
    gameView()->ShowPlayerStartSelection([this](Player player) { StartGame(player); });
}

// Never inside the goals or the pitch, whatever the screen.
void SoccerController::SetLimits()
{
    Vec2 shown = mainCamera->Shown().min;
    // Takes whichever reaches farther, the screen or the pitch, and adds 0.5. With the pitch
    // ending at x = -3, a screen to -4 puts the left wall at -4.5, and one to -2 puts it at -3.5.
    // The opposite walls mirror this corner.
    Vec2 corner{std::min(shown.x, -halfPitch.x) - 0.5f, std::min(shown.y, -halfPitch.y - goalDepth) - 0.5f};
    leftWall->SetAt({corner.x, 0});
    rightWall->SetAt({-corner.x, 0});
    floor->SetAt({0, corner.y});
    ceiling->SetAt({0, -corner.y});
}

void SoccerController::ApplyAbValues()
{
    variants_ = Variants(abSettings()->Values());
    UpdatePlayerRigidBodies();
    ball->Tune(variants_);
    walls->Tune(variants_);
    for (auto& goal : {goalTop, goalBottom}) goal->SetOffset(variants_.goalOffset);
    flickInput->zoomMax = variants_.zoomMax;
}

void SoccerController::UpdatePlayerRigidBodies()
{
    for (auto& disc : players) disc->Tune(variants_);
}

void SoccerController::ChooseFormation()
{
    auto& store = Preferences::Current();
    int index = DrawFormation(int(Formations().size()), store.GetInt(PREV_FORMATION_KEY, -1),
                              variants_.disabledFormation, Random::Current());
    store.SetInt(PREV_FORMATION_KEY, index);
    // The first half of players takes the places as listed, the second half gets them mirrored
    // across the halfway line, so (1, -3) becomes (1, 3). The list must therefore keep the two
    // sides apart.
    for (int i = 0; i < discsOfEach; ++i) {
        Vec2 place = Formations()[index][i];
        players[i]->initialPosition = place;
        players[i + discsOfEach]->initialPosition = {place.x, -place.y};
    }
}

// The first shot belongs to the side after the one that is named.
void SoccerController::StartGame(Player startPlayer)
{
    currentPlayer_ = startPlayer;
    for (int i = 0; auto& disc : players) disc->OffsetOrderInLayer(20 * i++);
    ChangeTurn();
    // Comes after ChangeTurn, so that it paints for the side that really shoots first.
    PaintBackground(currentPlayer_);
}

void SoccerController::UpdateGameColors()
{
    for (auto& disc : players)
        disc->ChangeColor(PlayerMethods::GetColor(disc->player), changePlayerColorDuration);
    if (isWhiteGoal) return;
    goalBottom->ChangeColor(PlayerMethods::GetColor(Player::RED), changePlayerColorDuration);
    goalTop->ChangeColor(PlayerMethods::GetColor(Player::BLUE), changePlayerColorDuration);
}

// --- turns ------------------------------------------------------------------------------------------

void SoccerController::OnFrame()
{
    BlendBackground(*mainCamera, currentPlayer_, changeColorSpeed * Time::Delta());
    // Set on each frame, so the pieces stand still while the app holds the game and are released
    // after.
    for (auto* piece : Pieces()) piece->SetFrozen(IsHeldByApp());
    if (canTap())
        flickInput->Follow(CurrentDiscs());
    else
        flickInput->LetGo();
}

void SoccerController::ChangeTurn()
{
    currentPlayer_ = PlayerMethods::Invert(currentPlayer_);
    BeginTurn();
}

void SoccerController::BeginTurn()
{
    gameView()->ChangeTurn(currentPlayer_);
    UpdateGameColors();
    SetHighlights(true);
    if (!IsComputer(currentPlayer_)) return Unblock(notAPersonsTurn);
    Block(notAPersonsTurn);
    StartRoutine(PlayRoutine());
}

void SoccerController::SetHighlights(bool isOn)
{
    for (auto& disc : players) disc->SetHighlight(isOn && disc->CheckTurn(currentPlayer_));
}

Routine SoccerController::PlayRoutine()
{
    co_await Seconds(botDelay);
    // The delay may run out while the app holds the game. Positions are read after this wait, so
    // the choice fits the moment of the shot.
    co_await Until([this] { return !IsHeldByApp(); });
    auto discs = CurrentDiscs();
    auto rayHits = [](Vec2 from, Vec2 direction, float length) {
        return bool(PhysicsWorld::Current().Ray(from, direction, length, rayMask));
    };
    SoccerBot bot{ball->position(), PositionsOf(discs), rayHits};
    Kick kick = bot.Play(difficultySetting, Random::Current());
    HandleThrow(*discs[kick.player], kick.direction, kick.power);
}

// Persons and the computer both shoot through here. Input is blocked before the routine starts, so
// that a person can't shoot again while the pieces move.
void SoccerController::HandleThrow(SoccerPlayer& disc, Vec2 direction, float share)
{
    disc.Throw(direction, share * variants_.maxThrowForce);
    Block(notAPersonsTurn);
    SetHighlights(false);
    StartRoutine(AfterShotCo());
}

Routine SoccerController::AfterShotCo()
{
    // Time during which the app holds the game isn't counted. After 15 seconds the shot is over
    // even if a piece still moves, which is why the pieces are stopped next.
    for (float seconds = 0; !IsAtRest() && seconds < longestShot;
         seconds += IsHeldByApp() ? 0 : Time::Delta())
        co_await NextFrame();
    for (auto* piece : Pieces()) piece->Stop();
    co_await ClearGoalCo(goalTop);
    co_await ClearGoalCo(goalBottom);
    ChangeTurn();
}

Routine SoccerController::ClearGoalCo(Ref<SoccerGoal> goal)
{
    auto behind = goal->GetPlayersBehindEdge(Discs());
    for (auto* disc : behind) {
        // Discs are carried one at a time: the next free position is asked for when the disc
        // before has arrived, so it takes that disc's new place into account.
        RoutineHandle carrying = disc->CarryTo(goal->GetFreePosition(Pieces(), Random::Current()));
        co_await carrying;
    }
}

// --- goals ------------------------------------------------------------------------------------------

void SoccerController::OnBallInGoal(SoccerGoal& goal)
{
    // The flag lets one goal count for each kick-off; GoalCo clears it when the pieces are back at
    // rest.
    if (std::exchange(isHandlingGoal_, true)) return;
    // Otherwise AfterShotCo would go on and change the turn before the kick-off.
    StopAllRoutines();
    Block(notAPersonsTurn);
    ball->isInsideGoal = true;
    // The shooter's own end makes it an own goal: when the bottom side sends the ball into the
    // bottom goal, the point goes to the top side.
    if (goal.isBottom == IsBottom(currentPlayer_))
        HandleOwnGoal(goal);
    else
        HandleGoal(goal);
}

void SoccerController::HandleGoal(SoccerGoal& goal)
{
    PlayAudio(goalSound);
    if (!Score(currentPlayer_, goal)) StartRoutine(GoalCo(false));
}

void SoccerController::HandleOwnGoal(SoccerGoal& goal)
{
    PlayAudio(ownGoalSound);
    if (!Score(PlayerMethods::Invert(currentPlayer_), goal)) StartRoutine(GoalCo(true));
}

// A true result keeps the callers from starting GoalCo, so no new kick-off follows.
bool SoccerController::Score(Player scorer, SoccerGoal& goal)
{
    goal.Celebrate(scorer);
    return IncreasePlayerScore(scorer, 1, {.victoryScreenDelay = delayBetweenLastGoalAndVictoryScreen});
}

// Either way, the side that has conceded kicks off.
Routine SoccerController::GoalCo(bool isOwnGoal)
{
    co_await Seconds(delayBetweenGoalAndReset);
    co_await Until([this] { return !IsHeldByApp(); });
    if (variants_.changesFormation) ChooseFormation();
    for (auto* piece : Pieces()) piece->Reset();
    // isHandlingGoal_ stays set during this wait, so a ball that touches a goal during the reset
    // scores nothing.
    co_await Until([this] { return IsAtRest(); });
    isHandlingGoal_ = false;
    // After an own goal the shooter has conceded and keeps the turn; otherwise the other side has,
    // and the turn passes to it.
    if (isOwnGoal)
        BeginTurn();
    else
        ChangeTurn();
}

// --- the pieces -------------------------------------------------------------------------------------

std::vector<SoccerPlayer*> SoccerController::Discs() const
{
    std::vector<SoccerPlayer*> discs;
    for (auto& disc : players) discs.push_back(disc.get());
    return discs;
}

std::vector<SoccerPlayer*> SoccerController::CurrentDiscs() const
{
    auto discs = Discs();
    std::erase_if(discs, [this](auto* disc) { return !disc->CheckTurn(currentPlayer_); });
    return discs;
}

std::vector<SoccerPiece*> SoccerController::Pieces() const
{
    auto discs = Discs();
    std::vector<SoccerPiece*> pieces(discs.begin(), discs.end());
    pieces.push_back(ball.get());
    return pieces;
}

bool SoccerController::IsAtRest() const
{
    return std::ranges::all_of(Pieces(), &SoccerPiece::IsAtRest);
}

// Writes the side and place of each disc, then the ball's place and whether RED shoots.
// DeserializePositions must read the values in this same order.
std::string SoccerController::SerializePositions() const
{
    Base64Writer writer;
    for (auto& disc : players) {
        writer.Add(IsBottom(disc->player));
        writer.Add(disc->position());
    }
    writer.Add(ball->position());
    writer.Add(currentPlayer_ == Player::RED);
    return writer.OutputToString();
}

// Places are collected first and set after the sides of all discs have matched, so a text that
// fails this check moves nothing.
bool SoccerController::DeserializePositions(const std::string& text)
{
    Base64Reader reader(text);
    std::vector<Vec2> positions;
    for (auto& disc : players) {
        if (!Enforce::Equal(reader.ReadBool(), IsBottom(disc->player))) return false;
        positions.push_back(reader.ReadVector2());
    }
    positions.push_back(reader.ReadVector2());
    currentPlayer_ = reader.ReadBool() ? Player::RED : Player::BLUE;
    for (int i = 0; auto* piece : Pieces()) piece->object.SetPosition(positions[i++]);
    // A shot or a computer's move that still runs belongs to the old position, and would change
    // the turn again.
    StopAllRoutines();
    BeginTurn();
    return true;
}

// Places are canvas pixels of the 9:16 screen from the upper left, as scripts use them.
std::string SoccerController::DescribeState()
{
    std::string text = Format("{0} to shoot, {1} : {2}, {3}", currentPlayer_, GetPlayerScore(Player::RED),
                              GetPlayerScore(Player::BLUE), IsAtRest() ? "pieces rest" : "pieces move");
    for (auto* piece : Pieces()) {
        // A piece at the camera's centre gives 540 960; one 100 pixels to the right and 200 up
        // gives 640 760.
        Vec2 place = (piece->position() - mainCamera->object.Position().xy()) / pixel;
        text += Format("\n{0} {1:0} {2:0}", piece->object.name, 540 + place.x, 960 - place.y);
    }
    return text;
}

}  // namespace lumidor::disc_soccer
