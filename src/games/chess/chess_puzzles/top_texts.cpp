/*
 * Builds the five messages once, hidden, and then only shows, fits and fades them. ShowATopText
 * starts a sequence of fading in, holding and fading out, and keeps it in the message so that a
 * later show or clear can cancel it. Results stay after fading in while keepsResult is set.
 * OnFrame keeps visible lines as wide as their text.
 */
#include "games/chess/chess_puzzles/top_texts.h"

#include "framework/tween/sequence.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"
#include "platform/widgets/layout.h"
#include "ui/localized_text.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr float fadeInSeconds = 0.3f, fadeOutSeconds = 0.65f, holdSeconds = 4.5f, resultHoldSeconds = 2;

constexpr float belowBoard = -578;
constexpr float height = 84, signSize = 44, signGap = 16, padding = 40, longestText = 900;

// By kind. Right and wrong have a sign and a colour, so that they can be told apart at a glance.
constexpr struct {
    const char* text;
    float y, size;
    const char* sign = nullptr;
    Tint ground = {};
} looks[] = {
    {"That's not it. Try again!", belowBoard, 46, "cross", Palette::coralGround.light},
    {"Correct! Find the next move.", belowBoard, 46, "tick", Palette::leafGround.light},
    {"That was the move. Now find the next!", belowBoard, 46},
    {"Puzzle solved!", belowBoard, 52, "tick", Palette::leafGround.light},
    {"Checkmate!", aboveBoard, 60},
};

// As wide as the text in the language of the moment.
void FitToText(SceneObject& line)
{
    auto& text = *line.Find<Text>();
    float width = std::min(text.Preferred().x + 2, longestText);
    text.object.SetSize({width, height});
    line.SetSize({width + signSize + signGap + 2 * padding, height});
}

}  // namespace

TopTexts::TopTexts()
{
    // Messages are filled by counting, so looks must follow the order of Kind and have KindCount
    // entries.
    for (int kind = 0; auto [text, y, size, sign, ground] : looks) {
        auto& line = object.Add("Message", {.at = {0, y}, .size = {0, height}, .active = false});
        line.With<Group>();
        line.With<Row>(signGap);
        if (sign) {
            line.With<Shape>(ground, height / 2);
            line.Add("Sign", {.size = {signSize, signSize}}).With<Image>(sign, Palette::white);
        }
        line.Add("Text").With<LocalizedRichText>(
            text, TextStyle{.size = size, .tint = Palette::white, .weight = Weight::Bold});
        messages_[kind++].object = line;
    }
}

// Measures again in each frame, because the text of a visible line can change with the language.
void TopTexts::OnFrame()
{
    for (auto& [line, fade] : messages_)
        if (line->IsActiveSelf()) FitToText(*line);
}

void TopTexts::ShowATopText(Kind kind, bool deactivateRest)
{
    // Hides the other lines at once, without a fade. With deactivateRest false they stay and run
    // on.
    if (deactivateRest) ClearTopTexts();
    auto& [line, fade] = messages_[kind];
    // Still needed when nothing was cleared: an earlier sequence of this line would go on to hide
    // it in the middle of the new one.
    fade.Cancel();
    line->SetActive(true);
    // A line hidden without a fade may still be opaque, so the fade-in has to start from a set
    // value.
    line->Get<Group>()->alpha = 0;
    FitToText(*line);

    Sequence sequence(*line);
    sequence.Append(VespinTween::Alpha(*line, 1, fadeInSeconds));
    bool isResult = kind == puzzleSolvedText || kind == checkmateText;
    // Passing messages last 0.3 + 4.5 + 0.65 = 5.45 s. Results last 2.95 s, or until cleared if
    // keepsResult is set.
    if (!isResult || !keepsResult) {
        sequence.Wait(isResult ? resultHoldSeconds : holdSeconds)
            .Append(VespinTween::Alpha(*line, 0, fadeOutSeconds));
        sequence.SetOnComplete([line = line] { line->SetActive(false); });
    }
    fade = sequence;
}

void TopTexts::ClearTopTexts(float fadeSeconds)
{
    for (auto& [line, fade] : messages_) {
        // Stops a running fade-in or hold first, so that it cannot work against the fade-out.
        // Lines already hidden skip the fade.
        fade.Cancel();
        if (fadeSeconds > 0 && line->IsActiveSelf())
            fade = VespinTween::Alpha(*line, 0, fadeSeconds).SetOnComplete([line = line] {
                line->SetActive(false);
            });
        else
            line->SetActive(false);
    }
}

}  // namespace lumidor::chess_puzzles
