/*
 * Turns touches and held keys into one finger position for a paddle, in the axes of the rules.
 * Held keys move a hand on which their own touches lie, so both kinds of input end in the same
 * onKeep handler. That fills finger_, which stays until TakeFinger empties it.
 */
#include "games/party/table_tennis/paddle_input.h"

#include "games/party/table_tennis/table_view.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"
#include "ui/touch/key_finger.h"
#include "ui/touch/older_touchable.h"

namespace lumidor::table_tennis {
namespace {

constexpr float halfSize = 40;  // more than any screen shows
constexpr float keyReach = 10;  // to each side

constexpr struct {
    Key red;
    char blue;
    Vec3 velocity;  // units a second
} keys[] = {{Key::Left, 'a', {-16, 0, 0}},
            {Key::Right, 'd', {16, 0, 0}},
            {Key::Up, 'w', {0, 0, 24}},
            {Key::Down, 's', {0, 0, -24}}};

}  // namespace

PaddleInput::PaddleInput(const Racchetta& paddle, Camera& camera) : paddle_(paddle)
{
    bool isRed = paddle.giocatore == Player::RED;
    object.SetSize({halfSize, halfSize});
    // Centred 20 from the net and 40 long, so it covers z = 0 to 40 for BLUE and -40 to 0 for RED.
    object.SetAt(ToScene({0, Racchetta::altezzaRacchetta, SideOf(paddle.giocatore) * halfSize / 2}));

    auto& touchable = object.With<Touchable>();
    touchable.telecamera = camera;
    // Each key is a touch too.
    touchable.maximumTouchesAllowed = touchable.maximumTouchesAllowedOnThisTouchable = 8;
    touchable.eventiTocco.onKeep.Add([this](Tocco& tocco) {
        if (tocco.objectPressed && tocco.isOnSceneObject) finger_ = FromScene(tocco.posizioneWorld());
    });

    keyHand_ = object.Add("KeyHand");
    for (auto& key : keys) {
        if (isRed)
            keyHand_->With<KeyFinger>(key.red);
        else
            keyHand_->With<KeyFinger>(key.blue);
    }
}

void PaddleInput::CoverBothHalves()
{
    // The centre stays where it was, so for RED a length of 120 reaches from z = -80 to 40.
    object.SetSize({halfSize, 3 * halfSize});
}

void PaddleInput::OnFrame()
{
    // Keys that cancel each other out give a velocity of zero, not none: the hand then stays where
    // it is instead of going back to the paddle.
    std::optional<Vec3> velocity;
    for (auto& key : keys)
        if (paddle_.giocatore == Player::RED ? Input::IsHeld(key.red) : Input::IsLetterHeld(key.blue))
            velocity = velocity.value_or(Vec3{}) + key.velocity;

    // With no key held the hand waits at the paddle, so that the next press moves it on from there
    // without a jump.
    Vec3 hand = velocity ? FromScene(keyHand_->Position()) + *velocity * Time::Delta() : paddle_.position;
    float side = SideOf(paddle_.giocatore);
    keyHand_->SetPosition(
        ToScene({std::clamp(hand.x, -keyReach, keyReach), Racchetta::altezzaRacchetta,
                 side * std::clamp(side * hand.z, Racchetta::nearest, Racchetta::farthest)}));
}

}  // namespace lumidor::table_tennis
