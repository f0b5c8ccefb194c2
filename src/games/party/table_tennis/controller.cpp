/*
 * Runs a match from the frame loop: fingers go in, the clock calls Step, and the view is then
 * drawn. Step passes the match's events on to the view, the sound and the score. A point that
 * doesn't end the game goes back to the ball, which counts down to the next serve.
 */
#include "games/party/table_tennis/controller.h"

#include "foundation/text/format.h"
#include "platform/scene/time.h"

namespace lumidor::table_tennis {
namespace {

constexpr int pointsToWin = 7;

const LevelControllerExt::Clips suoniPallina = {"contact_1", "contact_2", "contact_3"};

}  // namespace

void ControllerPingPong::OnStart()
{
    scoreToWin = pointsToWin;
    LevelControllerExt::OnStart();
    match.racchettaBlu.CPU = isVsComputer;
    if (isVsComputer) redInput->CoverBothHalves();
    // The serve comes before the view's reset, so the reset finds the ball in its serving place.
    match.pallina.Servizio(isVsComputer ? Player::RED : gameView()->GetNextStartingPlayer());
    view->Reset(match);
}

void ControllerPingPong::OnLateFrame()
{
    // Taken before the check, so that the fingers are also collected while the match stands still.
    auto red = redInput->TakeFinger(), blue = blueInput->TakeFinger();
    if (!canTap()) return;  // the match stands still under a question
    clock_.Advance(Time::Delta(), red, blue, std::bind_front(&ControllerPingPong::Step, this));
    view->Show(clock_.ShareOfNextStep());
}

void ControllerPingPong::Step(const std::optional<Grip>& red, const std::optional<Grip>& blue)
{
    auto events = match.Step(red, blue, difficultyCalculated(), Random::Current());
    view->NoteStep(match, events);
    if (events.contact) PlayAudio(suoniPallina, {.randomPitch = 0.1f});
    if (events.point) Punto(*events.point);
}

void ControllerPingPong::Punto(Player player)
{
    // True means that the point ended the game, so no further serve is scheduled.
    if (IncreasePlayerScore(player, 1)) return;
    // The ball changes the server when the sum is even: 1 : 0 keeps it, 1 : 1 passes it on.
    match.pallina.Punto(int(GetPlayerScore(Player::RED) + GetPlayerScore(Player::BLUE)));
}

// Places are units across and along the table.
std::string ControllerPingPong::DescribeState()
{
    auto& ball = match.pallina;
    std::string text =
        Format("{0} {1}, {2} : {3}", ball.giocatoreCheServe, ball.isServing ? "to serve" : "serves",
               GetPlayerScore(Player::RED), GetPlayerScore(Player::BLUE));
    for (auto [name, at] :
         {std::pair("Ball", ball.position), std::pair("RedPaddle", match.racchettaRossa.position),
          std::pair("BluePaddle", match.racchettaBlu.position)})
        text += Format("\n{0} {1:0.0} {2:0.0}", name, at.x, at.z);
    return text;
}

}  // namespace lumidor::table_tennis
