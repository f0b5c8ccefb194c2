// The on-screen keyboard of the word games, in the layout of the player's language.
//
//     auto& keyboard = AddKeyboard<Key>(canvas, {.at = {0, -600}});   // Key: the game's own class
//     keyboard.Init(language, true, [this](KeyBase& key) { Type(key.Text()); });
//     keyboard.GetKey('e')->SetMark(KeyMark::Right);
//
// Letters typed on a real keyboard count as taps on their keys, while nothing covers these. Accents are
// folded as in the word lists.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/text/language.h"
#include "framework/audio_manager.h"
#include "platform/input/pointer.h"
#include "platform/scene/object.h"

namespace lumidor {

class WButton;

// What the game has told about a letter.
enum class KeyMark { None, Right, Near, Wrong, Struck };

class KeyBase : public Component, public PressHandler {
public:
    using Callback = std::function<void(KeyBase&)>;
    static constexpr int backspace = 8;

    Event<KeyBase&> Pressed, Tapped;
    Event<KeyBase&> TappedWhenDisabled;  // see SetWBInteractable
    AudioClipWithVolume keyHitSound = "key";
    float keyHitPitch = 1, keyHitPitchRandomVariation = 0.06f;

    KeyBase();  // on an object that has its button already

    int KeyCode() const { return keyCode_; }           // of the lower-case letter, or `backspace`
    const std::string& Text() const { return text_; }  // the capital; empty for backspace
    void SetKey(int code, const std::string& text);

    KeyMark Mark() const { return mark_; }
    virtual void SetMark(KeyMark mark);
    virtual void ResetState() { SetMark(KeyMark::None); }  // for a new word

    void SetInteractable(bool interactable);
    // Off: it no longer animates, but still reports taps that begin from now on.
    void SetWBInteractable(bool interactable);
    // Above its neighbours, for a key that grows.
    void AdjustMovedForwards(bool moveForwards);

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;

private:
    void OnPress();

    int keyCode_ = 0;
    std::string text_;
    KeyMark mark_ = KeyMark::None;
    bool interactable_ = true, pressedWhenDisabled_ = false;
    WButton* button_;
};

class Keyboard : public Component {
public:
    SceneObject::Builder hintEffect;  // shown on a key that a hint strikes out
    float initialHintDelay = 0.3f, hintStaggering = 0.5f;

    Keyboard();  // above its keys

    // Lays the letters out and adds the callbacks to every key.
    void Init(Language lang, bool useLanguageNativeKeyboard, KeyBase::Callback OnKeyTapped = {},
              KeyBase::Callback OnKeyPressed = {}, KeyBase::Callback OnDisabledKeyTapped = {});
    // For a new word: forgets all marks and hints that are still to come.
    void Reset(Language lang, bool useLanguageNativeKeyboard);

    const std::vector<KeyBase*>& Keys() const { return keys_; }  // row by row, backspace last
    KeyBase* GetKey(char letter) const;                          // either case; null for anything else
    void SetInteractable(bool interactable);
    void SetRaycastingEnabled(bool enabled);  // off: touches pass through

    // Shows so many letters, one after the other, that are not in the word; fewer when there are no more.
    // Returns the seconds until all are shown.
    float GiveHints(const std::string& word, int nHints, KeyBase::Callback showIncorrectHint,
                    SceneObject& parentSceneObject);

    void OnFrame() override;

private:
    void LayOut(Language lang, bool useLanguageNativeKeyboard);
    Routine GiveHintsCo(std::vector<KeyBase*> keys, KeyBase::Callback show, Ref<SceneObject> parent);

    std::vector<KeyBase*> keys_;
    Language language_ = Language::English;
    RoutineHandle hints_;
};

// `addKey` puts the game's key on an object.
Keyboard& BuildKeyboard(SceneObject& parent, const Place& place, bool hasBackspace,
                        const std::function<void(SceneObject&)>& addKey);

template<class Key = KeyBase>
Keyboard& AddKeyboard(SceneObject& parent, const Place& place, bool hasBackspace = true)
{
    return BuildKeyboard(parent, place, hasBackspace, [](SceneObject& key) { key.With<Key>(); });
}

}  // namespace lumidor
