#include "gameframework/results/result_screen.h"

#include "models/popups/popup_card.h"
#include "platform/draw/image.h"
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

void PopsUp(SceneObject& part)
{
    AppearsByItself(part, Looks::Pop(0.35f));
}

ResultScreen::ResultScreen(SceneObject& screen, std::optional<Player> winner) : winner_(winner)
{
    if (winner) ink_ = softInk_ = Palette::white;
    auto& sheet = screen.Add("Ground", {.anchor = Anchors::Fill});
    sheet.With<Shape>(Background(), 0);
    sheet.With<TouchBlocker>();
    AppearsByItself(screen, Looks::Fade());
    safe_ = screen.Add("SafeArea", {.anchor = Anchors::Fill});
    safe_->With<SafeArea>();
    middle_ = screen.Add("Middle", {.size = shared});
}

SceneObject& ResultScreen::Add(const std::string& name, float fromTop, Vec2 size)
{
    return middle_->Add(name, {.at = {0, -fromTop}, .size = size, .anchor = Anchors::Top});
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
    auto& card = Add(name, fromTop, size);
    card.With<Shape>(Palette::card, 56, 10);
    return card;
}

WButton& ResultScreen::MainButton(const std::string& text, float fromTop, std::function<void()> onTap)
{
    auto& button = AddButton(*middle_, {.text = text, .onTap = std::move(onTap)},
                             {.at = {0, -fromTop}, .size = {700, 150}, .anchor = Anchors::Top});
    if (!winner_) return button;
    Color color = PlayerMethods::GetColor(*winner_).light;
    auto& face = *button.object.Get<Shape>();
    face.tint = Palette::white;
    face.edgeTint = Tint(color).Shaded(0.28f);
    button.object.Find<Text>()->tint = {color, Tint(color).Shaded(0.2f).dark};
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
    return AddRoundButton(*safe_, "Statistics", "statistics",
                          {.at = {-96, -120}, .size = {104, 104}, .anchor = Anchors::TopRight},
                          std::move(onTap));
}

// Above the title, so that it stays readable.
void ResultScreen::Confetti()
{
    std::vector<Tint> tints = {Palette::coral, Palette::azure, Palette::leaf,
                               Palette::honey, Palette::plum,  Palette::teal};
    if (winner_) {
        Tint color = PlayerMethods::GetColor(*winner_);
        tints = {Palette::white, Palette::honey, Palette::white.WithAlpha(0.45f), color.Shaded(0.2f)};
    }
    constexpr const char* shapes[] = {"confetti/strip", "confetti/curl", "confetti/dot"};
    for (auto* shape : shapes)
        Add("Confetti", 260, {})
            .With<Particles>(Burst{.count = 22,
                                   .picture = shape,
                                   .tints = tints,
                                   .seconds = 2.6f,
                                   .secondsSpread = 0.8f,
                                   .size = 32,
                                   .sizeSpread = 8,
                                   .speed = 300,
                                   .speedSpread = 260,
                                   .gravity = -110,
                                   .drag = 0.7f,
                                   .area = {940, 260}});
}

}  // namespace lumidor
