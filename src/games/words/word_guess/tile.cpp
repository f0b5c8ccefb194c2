#include "games/words/word_guess/tile.h"

#include "framework/tween/sequence.h"
#include "framework/tween/tween.h"

namespace lumidor::word_guess {
namespace {

constexpr float edge = 8, halfFlip = 0.15f;

// Shapes tell the states apart as well as colours: a sunk tile, a disc, a raised tile.
struct LetterLook {
    Tint face;
    float edge;
    Tint letter;
    bool hasDisc = false;
};
constexpr LetterLook looks[] = {
    {Palette::well, 0, Palette::ink},
    {Palette::card, edge, Palette::ink},
    {Palette::Pair(0xD2CFCB, 0x3B3D4C), 0, Palette::Pair(0x515369, 0xCACBD2)},
    {Palette::Pair(0xECD5A9, 0x5A492E), 0, Palette::darkInk, true},
    {Palette::leaf, edge, Palette::white},
};

}  // namespace

Tile::Tile()
{
    object.SetSize({size, size});
    face_ = object.With<Shape>(Palette::well, 32.f);
    disc_ = object.Add("Disc", {.size = {124, 124}});
    disc_->With<Shape>(Palette::honey, 62.f);
    text_ = object.Add("Letter", {.size = {size, size}})
                .With<Text>("", TextStyle{.size = 84, .weight = Weight::Bold});
    SetState(LetterState::Empty);
}

void Tile::SetLetter(char letter)
{
    text_->Set(letter ? std::string{letter} : std::string());
}

void Tile::SetState(LetterState state)
{
    auto& look = looks[int(state)];
    face_->tint = look.face;
    face_->edge = look.edge;
    text_->tint = look.letter;
    disc_->SetActive(look.hasDisc);
}

void Tile::Type(char letter)
{
    SetLetter(letter);
    SetState(LetterState::Occupied);
    GameTween::Cancel(object);
    GameTween::Scale(object, 1, 0.15f).SetFrom(0.8f).SetCurve(Ease::BackOut);
}

void Tile::Flip(LetterState state, float delay, std::function<void()> onTurned)
{
    GameTween::Cancel(object);
    object.SetScale(1);
    Sequence(object)
        .Wait(delay)
        .Append(GameTween::ScaleY(object, 0, halfFlip).SetCurve(Ease::InSine))
        .Call([this, state, onTurned = std::move(onTurned)] {
            SetState(state);
            onTurned();
        })
        .Append(GameTween::ScaleY(object, 1, halfFlip).SetCurve(Ease::OutSine));
}

}  // namespace lumidor::word_guess
