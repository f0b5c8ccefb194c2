/*
 * Measures and displays the frame rate, and sets the rate aimed at. OnFrame feeds unscaled frame
 * times into a weighted average, so slow motion doesn't distort it; once the timer reaches its
 * threshold, Aggiorna turns the average into texts, raises the event and lays out both lines.
 */
#include "framework/toolbox/frame_rate.h"

#include "foundation/screen_util.h"
#include "foundation/thread_util.h"
#include "platform/draw/text.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

constexpr float shadowOffset = 3;  // canvas pixels

int NearTen(int fps)
{
    // Goes by the last digit, so 59 and 61 become 60, 119 becomes 120, and 144 stays.
    return fps % 10 == 9 ? fps + 1 : fps % 10 == 1 ? fps - 1 : fps;
}

}  // namespace

void FpsCounter::OnFrame()
{
    frameTime_.Add(Time::UnscaledDelta());
    timer_ += Time::UnscaledDelta();
    if (timer_ >= sogliaTimer) Aggiorna();
}

void FpsCounter::Aggiorna()
{
    timer_ = 0;
    float seconds = frameTime_.HaveAverage() ? frameTime_.Average() : 0;
    // Without an average seconds is 0 and the quotient infinite, so the cap has to come before the
    // conversion to int. An average of 0.016 s gives 62.5, shown as 63.
    fps = int(std::min(std::ceil(1 / seconds), 9999.f));
    stringaFps = std::to_string(normalizzaFPS ? NearTen(fps) : fps);
    stringaMillisecondi = Format("{0:F0} ms", seconds * 1000 - 1);
    eventoAggiornaScritta(stringaFps);

    float size = std::floor(percentualeGrandezzaFont * GetScreenHeightInUIUnits());
    ShowLine("Frame rate", mostraFPS ? stringaFps : "", size, 0);
    // On a screen 1080 units high the first line is 43 units tall, and this one 32, starting 43
    // below the top. Alone it takes the full size and the top place.
    ShowLine("Frame time", mostraMillisecondi ? stringaMillisecondi : "",
             mostraFPS ? std::floor(size * 0.75f) : size, mostraFPS ? size : 0);
}

// White over a black shadow, so that it can be read on any background.
void FpsCounter::ShowLine(const char* name, const std::string& text, float size, float top)
{
    // Found again by name, so the labels are built once and later samples only change size and
    // text.
    auto* line = object.Child(name);
    if (!line) {
        line = &object.Add(name, {.anchor = Anchors::TopLeft, .pivot = {0, 1}});
        for (auto [offset, color] : {std::pair(shadowOffset, Color(0, 0, 0)), {0, Color(1, 1, 1)}})
            line->Add("Text", {.at = {offset, -offset}, .anchor = Anchors::Fill})
                .With<Text>(
                    "",
                    TextStyle{.tint = color, .weight = Weight::Bold, .align = Align::Left, .shrinks = false});
    }
    line->SetAt({0, -top});
    line->SetSize({size * 5, size});
    for (auto* label : line->FindAll<Text>()) {
        label->style.size = size;
        label->Set(text);
    }
}

void SbloccaFPS::ApplicaFPS() const
{
    Time::SetFrameRate(maxFPS > 0 ? maxFPS : ScreenUtil::refreshRate());
}

void SbloccaFPS::OnStart()
{
    ThreadUtil::CallLater(*this, 0.1, [this] { ApplicaFPS(); });
}

}  // namespace lumidor
