/*
 * Builds a seat's plate and keeps its length fitted to the name, the queen and the hearts.
 * heartsPoints_ and hasQueen_ hold what the seat has taken and drive the layout, while
 * displayedHeartsPoints_ is the number on the label and trails behind while tokens fly. A trick
 * therefore goes first through PrepareFor, which opens the space, and then through CardTaken as
 * tokens land. Fields must be changed before Resize is called, since it reads them.
 */
#include "games/cards/hearts/hud/player_frame.h"

#include "foundation/scene_util.h"
#include "platform/draw/shape.h"

namespace lumidor::hearts {
namespace {

constexpr float height = 76, profileHeight = 64;

}  // namespace

// The signs sit in slot objects of their own: Resize moves the slot, and the sign's transition
// plays inside it. heartsPointsText_ is looked up in heartsFrame_, so it must be declared after
// it.
HeartsPlayerFrame::HeartsPlayerFrame()
    : plate_(object.With<Shape>(Palette::white, height / 2, 6.f)),
      profile_(object.Add("Profile", {.size = {0, profileHeight}})),
      playerNameText_(
          profile_.Add("Name", {.anchor = Anchors::Fill})
              .With<LocalizedRichText>(
                  "",
                  TextStyle{.size = 40, .tint = Palette::darkInk, .weight = Weight::Bold, .shrinks = false})),
      heartsFrame_(AddHeartsFrame(object.Add("HeartSlot"))),
      spadesFrame_(AddQueenFrame(object.Add("SpadeSlot"))),
      heartsPointsText_(*heartsFrame_.object.Find<Text>())
{
    object.SetSize({0, height});
}

bool HeartsPlayerFrame::SetPlayerName(const std::string& name, bool immediate)
{
    bool hadName = !name_.value_or("").empty();
    // name_ starts without a value, so even an empty first name counts as a change and sets up the
    // plate.
    if (std::exchange(name_, name) == name) return false;
    // The label gets its text before Resize below, which measures it.
    ShowPlayerName(playerNameText_, name);
    GameTween::Cancel(playerNameText_.object);
    auto show = [this, hadName](float alpha) {
        playerNameText_.alpha = alpha;
        plate_.alpha = hadName ? 1 : alpha;
    };
    show(immediate && !name.empty());
    // The name fades in after the plate has resized: by default it starts at 0.2 s and is full at
    // 0.4 s.
    if (!immediate)
        GameTween::Value(playerNameText_, 0.f, 1.f, resizeAnimationDuration)
            .SetDelay(resizeAnimationDuration)
            .SetCurve(layoutAnimationCurve)
            .SetOnUpdate(show);
    Resize(immediate);
    return true;
}

void HeartsPlayerFrame::InitWithPoints(const std::string& name, int heartsPoints, bool hasQueen,
                                       bool immediate)
{
    heartsPoints_ = heartsPoints;
    hasQueen_ = hasQueen;
    ShowHeartsPoints(heartsPoints);
    ShowIcon(heartsFrame_, heartsPoints > 0, immediate);
    ShowIcon(spadesFrame_, hasQueen, immediate);
    // SetPlayerName resizes when the name has changed; this covers the other case, so the plate is
    // laid out once.
    if (!SetPlayerName(name, immediate)) Resize(immediate);
}

void HeartsPlayerFrame::ClearPoints(bool immediate)
{
    // Read before the fields are reset; a plate that had no points keeps its length.
    bool hadPoints = heartsPoints_ > 0 || hasQueen_;
    heartsPoints_ = displayedHeartsPoints_ = 0;
    hasQueen_ = false;
    ShowIcon(heartsFrame_, false, immediate);
    ShowIcon(spadesFrame_, false, immediate);
    if (hadPoints) Resize(false);
}

void HeartsPlayerFrame::PrepareFor(const HsTrick& trick)
{
    // With 2 hearts so far and 3 in the trick this becomes 5 at once, while the label counts 3, 4,
    // 5 as the tokens land.
    heartsPoints_ += trick.Hearts;
    hasQueen_ |= trick.QueenOfSpadesPlayed;
    Resize(false);
}

void HeartsPlayerFrame::CardTaken(HsCardId card)
{
    if (card == HsCardId::QueenOfSpades) spadesFrame_.Appear();
    if (!card.IsHeart()) return;
    ShowHeartsPoints(displayedHeartsPoints_ + 1);
    heartsFrame_.Appear();
}

void HeartsPlayerFrame::ShowHeartsPoints(int points)
{
    displayedHeartsPoints_ = points;
    heartsPointsText_.Set(std::to_string(points));
}

// A sign that isn't immediate appears after the resize time, when its gap has opened; hiding needs
// no wait.
void HeartsPlayerFrame::ShowIcon(WTransition& icon, bool isShown, bool immediate)
{
    if (immediate)
        icon.object.SetActive(isShown);
    else if (isShown)
        DoAfterDelay(*this, resizeAnimationDuration, [icon = Ref(icon)] { icon->Appear(); });
    else
        icon.Disappear();
}

void HeartsPlayerFrame::Resize(bool immediate)
{
    auto along = [&](float length, float across) {
        return isVertical ? Vec2{across, length} : Vec2{length, across};
    };
    auto lengthOf = [&](Vec2 size) { return isVertical ? size.y : size.x; };
    float profileLength = std::max(minProfileWidth, playerNameText_.Preferred().x + 2 * profileNamePadding);

    float length = 0;
    std::vector<std::pair<SceneObject*, float>> centres;
    auto append = [&](SceneObject* part, float gap, float partLength) {
        centres.emplace_back(part, length + gap + partLength / 2);
        length += gap + partLength;
    };
    append(&profile_, frameProfilePadding, profileLength);
    if (hasQueen_) append(SpadeTransform().Parent(), profilePointIconSpacing, lengthOf(queenFrameSize));
    if (heartsPoints_ > 0)
        append(HeartTransform().Parent(), hasQueen_ ? spadeHeartIconSpacing : profilePointIconSpacing,
               lengthOf(heartsFrameSize));
    length += centres.size() > 1 ? framePointIconPadding : frameProfilePadding;

    GameTween::Cancel(object);
    TweenTo(object.Size(), along(length, height), immediate, [this](Vec2 size) { object.SetSize(size); });
    TweenTo(profile_.Size(), along(profileLength, profileHeight), immediate,
            [this](Vec2 size) { profile_.SetSize(size); });
    // Centres are measured from the plate's start and shifted here to its middle. With default
    // paddings, a 104 long profile and a queen, the profile's centre is 58, the queen's 144 and
    // the length 188, so they go to -36 and 50; an order of -1 mirrors that to 36 and -50.
    for (auto [part, centre] : centres)
        TweenTo(part->At().xy(), along((centre - length / 2) * order, 0), immediate,
                [part = Ref(*part)](Vec2 at) { part->SetAt(at); });
}

void HeartsPlayerFrame::TweenTo(Vec2 from, Vec2 to, bool immediate, std::function<void(Vec2)> set)
{
    constexpr float withinAFrame = 1.f / 120;
    if (from == to) return;
    // An immediate change is a tween too, over in 1/120 s, so the Cancel in Resize ends either
    // kind before a new layout starts from the current sizes.
    GameTween::Value(*this, 0.f, 1.f, immediate ? withinAFrame : resizeAnimationDuration)
        .SetCurve(immediate ? Ease::Linear : layoutAnimationCurve)
        .SetOnUpdate([=](float share) { set(from + (to - from) * share); });
}

}  // namespace lumidor::hearts
