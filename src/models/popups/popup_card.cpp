/*
 * Builds the popup card from parts stacked in a column, and the buttons and icon discs that other
 * screens use too. The constructor lays down veil, card, head and foot; each later call inserts a
 * part above the foot with a gap chosen by what came before. CardColumn then places the active
 * parts and sets the card's height, so texts may change or parts be hidden afterwards. Gap() and
 * the memory of a title just added affect only the next part.
 */
#include "models/popups/popup_card.h"

#include "models/popups/text_height.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"
#include "platform/widgets/layout.h"

namespace lumidor {
namespace {

constexpr float edge = 12;  // of buttons
constexpr float textBelowTitle = 28, blockBelowTitle = 52, blockGap = 72, plainGap = 40;
// Heights of the empty head and foot. The head is 64 high, or 160 under a badge; with a cross,
// RoomForCross sets it to 48 or 124 instead.
constexpr float top = 64, topBelowBadge = 160, topBelowCross = 124, topBesideCross = 48, foot = 64;

// The gap above a part of the card.
class SpaceAbove : public Component {
public:
    explicit SpaceAbove(float height) : height(height) {}
    float height;
};

// Puts the parts below each other and makes the card as high as they need.
class CardColumn : public LayoutGroup {
public:
    // Adds up heights from the top, then centres the stack. With a head of 64, a title of 100
    // without gap and a foot of 64, the card is 228 high; the middles lie 32, 114 and 196 below
    // its top, which gives the positions 82, 0 and -82.
    void Arrange() override
    {
        float height = 0;
        std::vector<std::pair<SceneObject*, float>> parts;
        for (auto* part : object.Children()) {
            // A part that is skipped takes its gap along, so no hole stays behind.
            if (!part->IsActiveSelf() || part->IsDestroyed()) continue;
            auto* space = part->Get<SpaceAbove>();
            height += space ? space->height : 0;
            parts.emplace_back(part, height + part->Size().y / 2);
            height += part->Size().y;
        }
        object.SetSize({object.Size().x, height});
        // Needs the full height, hence the second loop.
        for (auto [part, middle] : parts) part->SetLocalPosition({0, height / 2 - middle, 0});
    }
};

// A short title stands beside the cross, a long one below it.
class RoomForCross : public Component {
public:
    Ref<Text> title;

    // Sets the height at once, not only with the next frame.
    void OnActivated() override { OnFrame(); }
    // Checked again and again because the title's words can be set long after the card was built.
    void OnFrame() override
    {
        // Room is kept free on both sides, not just at the cross: 900 - 288 = 612.
        constexpr float besideCross = PopupCard::width - 2 * 144;
        // Without a title the larger height applies, which keeps the first part below the cross.
        bool isShort = title && title->Preferred().x <= besideCross;
        object.SetSize({PopupCard::width, isShort ? topBesideCross : topBelowCross});
    }
};

// The ring has the card's colour and forms a rim of 24 around the disc. Centred on the upper edge,
// it reaches 124 down into the card, so the head's 160 leave 36 below it.
void AddBadge(SceneObject& top, const PopupCardLook& look)
{
    constexpr float radius = 100, rim = 24;
    auto& ring = top.Add("Badge", {.size = Vec2{1, 1} * 2 * (radius + rim), .anchor = Anchors::Top});
    ring.With<Shape>(Palette::card, radius + rim);
    auto& disc = ring.Add("Disc", {.size = Vec2{1, 1} * 2 * radius});
    disc.With<Shape>(look.accent, radius, 8);
    disc.Add("Icon", {.size = {120, 120}}).With<Image>(look.badge, Palette::white);
}

void AddCross(SceneObject& top, PopupView& popup)
{
    auto& cross = top.Add("Close", {.at = {-72, -72}, .size = {96, 96}, .anchor = Anchors::TopRight});
    cross.With<Shape>(Palette::quiet, 48);
    cross.Add("Icon", {.size = {56, 56}}).With<Image>("shell/cross", Palette::softInk);
    // Goes through ClosePressed so that a popup's own override decides what closing means.
    cross.With<WButton>([&popup] { popup.ClosePressed(); });
    top.With<RoomForCross>();
}

}  // namespace

// Only GoOn buttons get the accent as ground and the Enter key; Quiet ones have a grey ground, and
// Plain ones no shape at all. The height of the place also picks the margins and the text size.
WButton& AddButton(SceneObject& parent, ButtonLook look, const Place& place)
{
    auto& button = parent.Add(look.text, place);
    float height = place.size.y;
    Tint accent = look.accent.value_or(Palette::leaf);
    Tint ink = look.kind == ButtonKind::GoOn    ? Palette::InkOn(accent)
               : look.kind == ButtonKind::Quiet ? Palette::ink
                                                : Palette::softInk;
    if (look.kind == ButtonKind::GoOn) button.With<Shape>(accent, height / 2, edge);
    if (look.kind == ButtonKind::Quiet) button.With<Shape>(Palette::quiet, height / 2);

    // The 136 high buttons of a row get margins of 24, the taller ones of Button() 40.
    float left = height > 140 ? 40 : 24, right = left;
    if (!look.icon.empty()) {
        // At a height of 150 the disc is 96 wide and inset by 39, so the text starts at 39 + 96 +
        // 32 = 167.
        float disc = height * 0.64f, inset = (height - disc) / 2 + 12;
        auto& ground =
            button.Add("Icon", {.at = {inset + disc / 2, 0}, .size = {disc, disc}, .anchor = Anchors::Left});
        ground.With<Shape>(Palette::white, disc / 2);
        ground.Add("Picture", {.size = Vec2{1, 1} * disc * 0.6f}).With<Image>(look.icon, accent);
        left = inset + disc + 32;
    }
    bool two = !look.smallText.empty();
    // The line is stretched across the button, less both margins, and shifted by half their
    // difference. With 167 and 40 it is 207 narrower than the button and sits 63.5 to the right.
    auto addLine = [&](const char* name, const std::string& text, float size, float y) {
        button
            .Add(name, {.at = {(left - right) / 2, y},
                        .size = {-left - right, size * 1.3f},
                        .anchor = {{0, 0.5f}, {1, 0.5f}}})
            .With<LocalizedRichText>(text,
                                     TextStyle{.size = size,
                                               .tint = ink,
                                               .weight = Weight::Bold,
                                               .align = look.icon.empty() ? Align::Centre : Align::Left});
    };
    // Two lines share the height around the middle: at 190 they sit at about 30 above and 36 below
    // it.
    addLine("Text", look.text, two ? 60 : height > 140 ? 64 : 54, two ? height * 0.16f : 0);
    if (two) addLine("SmallText", look.smallText, 44, -height * 0.19f);
    if (look.kind == ButtonKind::GoOn) button.With<Shortcut>(Shortcut::enter);
    return button.With<WButton>(std::move(look.onTap));
}

// Expects a button with a shape, so not a Plain one.
void PaintButton(WButton& button, Tint accent)
{
    button.object.Get<Shape>()->tint = accent;
    for (auto* text : button.object.FindAll<Text>()) text->tint = Palette::InkOn(accent);
}

SceneObject& AddIconDisc(SceneObject& parent, const std::string& name, const std::string& icon,
                         const Place& place)
{
    auto& disc = parent.Add(name, place);
    // The width alone sets the radius, so the place should be square: at 100 the icon gets 58.
    float radius = place.size.x / 2;
    disc.With<Shape>(Palette::disc, radius, 8);
    disc.Add("Icon", {.size = Vec2{1.16f, 1.16f} * radius}).With<Image>(icon, Palette::ink);
    return disc;
}

WTransition::Look CardMotion()
{
    // Solid from the start: what lies below would show between the card's parts.
    constexpr float vanishing = 0.05f;
    auto look = Looks::Pop();
    look.entry.opacity->parameters.duration = 0;
    // The card stays solid for the whole exit and fades only in the last 0.05 of it.
    look.exit.opacity->parameters = {look.exit.TotalAnimationTime() - vanishing, vanishing, Ease::Linear};
    look.entry.sound = {{"popup_open"}};
    look.exit.sound = {{"popup_close"}};
    return look;
}

// The cross comes after the delegated constructor, which makes the "Top" it sits on, and before
// any title, which looks for its RoomForCross.
PopupCard::PopupCard(PopupView& popup, const PopupCardLook& look) : PopupCard(popup.object, look)
{
    popup.backCloses = look.backCloses;
    if (look.cross) AddCross(*card_->Child("Top"), popup);
}

PopupCard::PopupCard(SceneObject& screen, const PopupCardLook& look) : accent_(look.accent)
{
    auto& veil = screen.Add("Veil", {.anchor = Anchors::Fill});
    veil.With<Shape>(Palette::veil, 0);
    // Keeps touches beside the card from reaching the screen below.
    veil.With<TouchBlocker>();

    auto& wrapper = screen.Add("Wrapper", {.anchor = Anchors::Fill});
    wrapper.With<Group>().fadesAlone = true;
    wrapper.With<WTransition>(CardMotion());
    // Height 0 is only a start; CardColumn sets the real one.
    card_ = wrapper.Add("Card", {.size = {width, 0}});
    card_->With<Shape>(Palette::card, 56, 10);
    card_->With<TouchBlocker>();
    card_->With<CardColumn>();

    auto& head = card_->Add("Top", {.size = {width, look.badge.empty() ? top : topBelowBadge}});
    if (!look.badge.empty()) AddBadge(head, look);
    foot_ = card_->Add("Foot", {.size = {width, foot}});
    // The head already holds the space above the first part, so that part gets no gap of its own.
    gap_ = 0;
}

SceneObject& PopupCard::Add(const std::string& name, float height, float gap)
{
    auto& part = card_->Add(name, {.size = {inner, height}});
    // A gap that was set beforehand wins over the usual one and is used up by this part.
    part.With<SpaceAbove>(gap_.value_or(gap));
    gap_.reset();
    isBelowTitle_ = false;
    // The new part was added behind the foot, which has to move to the end again to stay at the
    // bottom.
    foot_->SetLast();
    return part;
}

LocalizedRichText& PopupCard::AddText(const std::string& name, const std::string& text,
                                      const TextStyle& style)
{
    // Height 0 because TextHeight fits it to the text. The gap is 28 right below a title, else 72.
    auto& part = Add(name, 0, isBelowTitle_ ? textBelowTitle : blockGap);
    auto& made = part.With<LocalizedRichText>(text, style);
    part.With<TextHeight>(TextHeight::Lines::Balanced);
    return made;
}

LocalizedRichText& PopupCard::Title(const std::string& text, float size)
{
    auto& title = AddText("Title", text, {.size = size, .weight = Weight::Bold, .wraps = true});
    if (auto* room = card_->Child("Top")->Get<RoomForCross>()) room->title = title;
    // Has to follow AddText, since adding any part clears this flag.
    isBelowTitle_ = true;
    return title;
}

LocalizedRichText& PopupCard::Text(const std::string& text, float size)
{
    return AddText("Text", text, {.size = size, .tint = Palette::softInk, .wraps = true});
}

SceneObject& PopupCard::Row(const std::string& name, float height)
{
    return Add(name, height, isBelowTitle_ ? blockBelowTitle : blockGap);
}

SceneObject& PopupCard::Panel(const std::string& name, float height)
{
    auto& panel = Row(name, height);
    panel.With<Shape>(Palette::well, 48);
    return panel;
}

WButton& PopupCard::Button(ButtonLook look)
{
    float height = look.kind == ButtonKind::Plain ? 96 : look.smallText.empty() ? 150 : 190;
    // Moves a text-only button closer, unless the caller has set a gap or nothing precedes it.
    if (look.kind == ButtonKind::Plain && !gap_) gap_ = plainGap;
    return *AddButtons({std::move(look)}, height)[0];
}

std::vector<WButton*> PopupCard::Buttons(std::vector<ButtonLook> looks)
{
    // 136 stays under the limit of 140 in AddButton, which gives the smaller text and margins that
    // narrow buttons need.
    return AddButtons(std::move(looks), 136);
}

// Divides the inner width of 788 evenly: two buttons get (788 - 28) / 2 = 380 each, three get 244.
// At least one look is required, and the result keeps the order of the looks.
std::vector<WButton*> PopupCard::AddButtons(std::vector<ButtonLook> looks, float height)
{
    constexpr float between = 28;
    float each = (inner - between * float(looks.size() - 1)) / float(looks.size());
    auto& row = Row("Buttons", height);
    // The namespace is needed because the method Row hides the layout of that name.
    row.With<lumidor::Row>(between);
    std::vector<WButton*> buttons;
    for (auto& look : looks) {
        // Filled in here, as AddButton knows no card and would fall back to leaf.
        if (!look.accent) look.accent = accent_;
        buttons.push_back(&AddButton(row, std::move(look), {.size = {each, height}}));
    }
    return buttons;
}

}  // namespace lumidor
