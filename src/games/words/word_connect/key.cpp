/*
 * Puts a key together from a fill and a letter, and recolours the two as one. The first SetState
 * remembers the colours it replaces, and ResetState goes back to them.
 */
#include "games/words/word_connect/key.h"

#include "foundation/text/texts.h"
#include "framework/button.h"
#include "games/words/word_connect/colors.h"

namespace lumidor::word_connect {

void Key::Build(SceneObject& key)
{
    key.With<SortingGroup>();
    key.With<WButton>().sound = {};
    key.Add("Fill", {.size = {14, 14}, .anchor = Anchors::Fill}).With<Shape>(invisible, 999.f);
    key.Add("Letter", {.anchor = Anchors::Fill})
        .With<lumidor::Text>("", TextStyle{.size = 88, .weight = Weight::Bold});
    // Added after the fill and the letter, because the members of Key look both up on construction
    // and dereference what they find.
    key.With<Key>().keyHitSound = {};  // the line plays a note for each key
}

void Key::SetKey(char letter)
{
    KeyBase::SetKey(0, {ToUpperSafe(letter)});
}

void Key::SetState(const LetterState& state)
{
    // Saved once only, so later states don't overwrite the starting colours.
    if (!startColors_) startColors_ = {fill_.tint, label_.tint};
    fill_.tint = state.fillColor;
    label_.tint = state.textColor;
}

void Key::ResetState()
{
    if (startColors_) SetState(*startColors_);
}

}  // namespace lumidor::word_connect
