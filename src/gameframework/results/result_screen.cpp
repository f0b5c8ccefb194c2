/*
 * Lays out a result screen in layers and gives its parts their common look. The ground fills the
 * screen, hides the game and takes the touches. Above it lie a layer for the safe area, with the
 * statistics button, and a middle one of fixed size, with the cards and the main buttons. Titles
 * and other parts go into a further layer inside the middle one. The transitions run whenever the
 * screen is switched on, so the owner only has to switch it.
 */
#include "gameframework/results/result_screen.h"

#include "models/popups/popup_card.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "platform/widgets/layout.h"

namespace lumidor {
namespace {

constexpr Vec2 shared{1080, 1920};  // what every screen shows

WTransition& AppearsByItself(SceneObject& object, WTransition::Look look)
{
    auto& transition = object.With<WTransition>(std::move(look));
    transition.onEnable = true;
    return transition;
}

}  // namespace

void PopsUp(SceneObject& part, float delay)
{
    auto look = Looks::Pop(0.35f);
    // Only the entry waits. With the default of 0.1 a part starts just after the ground, and cards
    // wait for 0.3, when the layers around them have begun to fade in.
    look.entry.DelayBy(delay);
    AppearsByItself(part, look);
}

ResultScreen::ResultScreen(SceneObject& screen, std::optional<Player> winner) : winner_(winner)
{
    // On a winner's colour the quieter texts take the full ink as well. This has to come before
    // any part is made, as Subtitle and HomeButton read it then.
    if (winner) softInk_ = ink_;
    auto& sheet = screen.Add("Ground", {.anchor = Anchors::Fill});
    sheet.With<Shape>(Background(), 0);
    sheet.With<TouchBlocker>();
    AppearsByItself(screen, Looks::Fade());
    safe_ = screen.Add("SafeArea", {.anchor = Anchors::Fill});
    safe_->With<SafeArea>();
    middle_ = screen.Add("Middle", {.size = shared});
    // The ground covers the game before the parts come: no text ever lies over a board.
    auto comesLater = Looks::Fade();
    comesLater.entry.DelayBy(0.15f);
    // The upper layer needs no fade of its own, because it is a child of the middle one and fades
    // with it.
    for (auto& part : {safe_, middle_}) AppearsByItself(*part, comesLater);
    upper_ = middle_->Add("Upper", {.size = shared});
}

SceneObject& ResultScreen::Add(const std::string& name, float fromTop, Vec2 size)
{
    // Up is positive, hence the minus, and the height is that of the part's centre: a title of 140
    // at 844 covers 774 to 914.
    return upper_->Add(name, {.at = {0, -fromTop}, .size = size, .anchor = Anchors::Top});
}

LocalizedRichText& ResultScreen::Title(const std::string& text, float fromTop)
{
    return Add("Title", fromTop, {960, 140})
        .With<LocalizedRichText>(text, TextStyle{.size = 108, .tint = ink_, .weight = Weight::Bold});
}

LocalizedRichText& ResultScreen::Subtitle(const std::string& text, float fromTop)
{
    return Add("Subtitle", fromTop, {900, 70})
        .With<LocalizedRichText>(text, TextStyle{.size = 46, .tint = softInk_});
}

SceneObject& ResultScreen::Card(const std::string& name, float fromTop, Vec2 size)
{
    // Goes into the middle layer and not the upper one, so whoever changes Upper() as a whole
    // leaves the cards alone.
    auto& card = middle_->Add(name, {.at = {0, -fromTop}, .size = size, .anchor = Anchors::Top});
    card.With<Shape>(Palette::card, 56, 10);
    PopsUp(card, 0.3f);
    return card;
}

WButton& ResultScreen::MainButton(const std::string& text, float fromTop, std::function<void()> onTap)
{
    auto& button = AddButton(*middle_, {.text = text, .onTap = std::move(onTap)},
                             {.at = {0, -fromTop}, .size = {700, 150}, .anchor = Anchors::Top});
    if (!winner_) return button;
    Color color = (*winner_ == Player::RED ? Palette::coralGround : Palette::azureGround).light;
    auto& face = *button.object.Get<Shape>();
    // The colours trade places between the modes: a coloured face with a white label in light
    // mode, a white face with a coloured label in dark mode.
    face.tint = {color, Palette::white.dark};
    face.edgeTint = Tint(color).Shaded(0.28f);
    button.object.Find<Text>()->tint = {Palette::white.light, Tint(color).Shaded(0.2f).dark};
    return button;
}

WButton& ResultScreen::HomeButton(float fromTop, std::function<void()> onTap)
{
    auto& button =
        AddButton(*middle_, {.text = "Back to games", .onTap = std::move(onTap), .kind = ButtonKind::Plain},
                  {.at = {0, -fromTop}, .size = {700, 110}, .anchor = Anchors::Top});
    button.object.Find<Text>()->tint = softInk_;
    return button;
}

WButton& ResultScreen::StatisticsButton(std::function<void()> onTap)
{
    // Placed in the safe area and not in the middle layer, so it follows the corner of the real
    // screen. Its edges are 44 from the right and 68 from the top.
    return AddRoundButton(*safe_, "Statistics", "statistics",
                          {.at = {-96, -120}, .size = {104, 104}, .anchor = Anchors::TopRight},
                          std::move(onTap));
}

// Shot up from both sides, behind everything else.
void ResultScreen::Confetti()
{
    std::vector<Tint> tints = {Palette::coral, Palette::azure, Palette::leaf,
                               Palette::honey, Palette::plum,  Palette::teal};
    if (winner_) {
        Tint color = PlayerMethods::GetColor(*winner_);
        tints = {Palette::white, Palette::honey, color, color.Shaded(0.2f)};
    }
    constexpr const char* shapes[] = {"confetti/strip", "confetti/curl", "confetti/dot"};
    // Six bursts of 18 pieces, one for each shape on each side. They start 560 from the centre, 20
    // outside the shared width, and aim at 66 and 114 degrees, which is 24 to either side of
    // straight up.
    for (float side : {-1.f, 1.f})
        for (auto* shape : shapes)
            upper_->Add("Confetti", {.at = {side * 560, -190}})
                .With<Particles>(Burst{.count = 18,
                                       .picture = shape,
                                       .tints = tints,
                                       .seconds = 2.6f,
                                       .secondsSpread = 0.6f,
                                       .size = 34,
                                       .sizeSpread = 10,
                                       .speed = 2300,
                                       .speedSpread = 900,
                                       .direction = 90 + side * 24,
                                       .spread = 34,
                                       .gravity = -1300,
                                       .drag = 1.6f,
                                       .spin = 360});
}

}  // namespace lumidor
