/*
 * Shows whether notes are on, as a word on a coloured plate that Show switches.
 */
#include "games/logic/sudoku/notes_badge.h"

#include "framework/tween/tween.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::sudoku {

NotesBadge& NotesBadge::AddTo(SceneObject& button)
{
    return button.Add("Badge", {.at = {52, 44}, .size = {88, 46}}).With<NotesBadge>();
}

NotesBadge::NotesBadge()
    : face_(object.With<Shape>(Palette::quiet, 23.f)),
      text_(object.Add("Text", {.size = {-16, 0}, .anchor = Anchors::Fill})
                .With<LocalizedRichText>("Off", TextStyle{.size = 32, .weight = Weight::Bold}))
{
    // The start has to look like the inactive state, because a first Show(false) finds "Off"
    // already set and changes nothing.
    text_.tint = Palette::softInk;
}

void NotesBadge::Show(bool active)
{
    const char* text = active ? "On" : "Off";
    // Repeated calls end here, so the punch marks only real changes.
    if (text_.OriginalKey() == text) return;
    text_.Set(text);
    text_.tint = active ? Palette::white : Palette::softInk;
    face_.tint = active ? Palette::plum : Palette::quiet;
    GameTween::Punch(object, 1.25f);
}

}  // namespace lumidor::sudoku
