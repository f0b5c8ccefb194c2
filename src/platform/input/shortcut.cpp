#include "platform/input/shortcut.h"

#include "platform/input/input_frame.h"
#include "platform/input/pointer.h"
#include "platform/input/reach.h"
#include "platform/input/touch.h"
#include "platform/scene/tree.h"

namespace lumidor {
namespace {

bool TapButtonOf(char key)
{
    for (auto* shortcut : SceneTree::Current().root.FindAll<Shortcut>(SceneObject::Inactive::Skipped)) {
        if (shortcut->key != key || !shortcut->IsActive()) continue;
        auto* button = shortcut->object.Get<PressHandler>();
        if (button && button->TakesPresses() && TapWithoutFinger(shortcut->object)) return true;
    }
    return false;
}

}  // namespace

void RemoveShortcut(Component& button)
{
    if (auto* shortcut = button.object.Get<Shortcut>()) shortcut->SetEnabled(false);
}

void DispatchShortcuts()
{
    auto isDigit = [](char key) { return key >= '0' && key <= '9'; };
    std::string keys = Input::Typed();
    // Some keyboard layouts type digits only with Shift.
    if (std::ranges::none_of(keys, isDigit))
        std::ranges::copy_if(Input::PressedLetters(), std::back_inserter(keys), isDigit);
    // The Enter that closes a popup is not meant for the game below it as well.
    for (char key : keys)
        if (TapButtonOf(key) && key == Shortcut::enter) ConsumeKey(Key::Return);
}

}  // namespace lumidor
