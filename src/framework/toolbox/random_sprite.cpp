/*
 * Picks an index or a die face and writes the picture's name into the object's Image, if it has
 * one. CambiaSprite chooses and leaves the change to Cambia, while the die sets its face again on
 * each frame.
 */
#include "framework/toolbox/random_sprite.h"

#include "foundation/log/enforce.h"
#include "foundation/random_pick.h"
#include "platform/draw/image.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

void ShowPicture(SceneObject& object, const std::string& picture)
{
    if (auto* image = object.Get<Image>()) image->picture = picture;
}

}  // namespace

void RandomSpriteCasuale::CambiaSprite()
{
    if (listaSprite.empty()) return;
    // Only calls of CambiaSprite are counted, so one that follows a direct Cambia can still be the
    // first.
    bool isFirst = cambiEffettuati_++ == 0;
    if (isFirst && indiceIniziale)
        Cambia(*indiceIniziale);
    else if (!isFirst && ciclo)
        Cambia((indiceAttuale + 1) % int(listaSprite.size()));
    else
        Cambia(GetRandomIndex(listaSprite, Random::Effects()));
}

void RandomSpriteCasuale::Cambia(int index)
{
    // An index outside the list leaves both the picture and indiceAttuale as they were.
    if (!Enforce::InRange(index, 0, listaSprite.size())) return;
    indiceAttuale = index;
    ShowPicture(object, listaSprite[index]);
}

void RandomSpriteCasuale::OnStart()
{
    if (onStart && !onEnable) CambiaSprite();
}

void RandomSpriteCasuale::OnActivated()
{
    if (onEnable && !onStart) CambiaSprite();
}

void DiceUIBehavior::OnFrame()
{
    // Rolls before showing, so a new face appears in the same frame.
    if (animateDiceRoll) RollDice();
    ShowPicture(object, faces.at(diceNumber));
}

void DiceUIBehavior::RollDice()
{
    // The timer starts at 0, so the first roll gives a face at once. It stands still while the die
    // isn't rolling.
    if (timer_ > 0) {
        timer_ -= Time::Delta();
        return;
    }
    diceNumber = GetRandomIndex(faces, Random::Effects());
    timer_ = rollDiceSpeed;
}

}  // namespace lumidor
