#include "games/chess/chess_puzzles/top_texts.h"

#include "framework/tween/sequence.h"
#include "platform/scene/object.h"
#include "ui/localized_text.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr float fadeInSeconds = 0.3f, fadeOutSeconds = 0.65f, holdSeconds = 4.5f, resultHoldSeconds = 2;

// By kind.
constexpr struct {
    const char* text;
    float y, size;
} looks[] = {
    {"That's not it. Try again!", -562, 46},
    {"Correct! Find the next move.", -562, 46},
    {"That was the move. Now find the next!", -562, 46},
    {"Puzzle solved!", -562, 56},
    {"Checkmate!", 650, 56},
};

}  // namespace

TopTexts::TopTexts()
{
    for (int kind = 0; auto [text, y, size] : looks) {
        auto& line = object.Add("Message", {.at = {0, y}, .size = {1000, 70}, .active = false});
        line.With<LocalizedRichText>(text,
                                     TextStyle{.size = size, .tint = Palette::white, .weight = Weight::Bold});
        messages_[kind++].object = line;
    }
}

void TopTexts::ShowATopText(Kind kind, bool deactivateRest)
{
    if (deactivateRest) ClearTopTexts();
    auto& [line, fade] = messages_[kind];
    fade.Cancel();
    line->SetActive(true);
    line->Get<Text>()->alpha = 0;

    Sequence sequence(*line);
    sequence.Append(VespinTween::Alpha(*line, 1, fadeInSeconds));
    bool isResult = kind == puzzleSolvedText || kind == checkmateText;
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
