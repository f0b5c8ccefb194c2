// The level's letters on a disc, and the line that a finger draws through them.
#pragma once
#include <functional>

#include "framework/tween/tween.h"
#include "games/words/word_connect/key.h"
#include "ui/touch/line_sequencer.h"

namespace lumidor::word_connect {

using KeySequencer = LineSequencer<Key*>;

std::string DumpKeys(const std::vector<Key*>& keys);

class LetterCircle : public Component {
public:
    static constexpr float radius = 298;  // of the disc

    std::function<void()> onSelectionChanged;  // by one key, while the finger is down
    KeySequencer& sequencer;

    LetterCircle();

    void Show(const std::string& letters);  // the first at the top, then clockwise
    void CheckTouches();                    // once in every frame
    void Select(Key& key);                  // without a finger, for the tutorial
    void ResetLine();                       // without any callback
    // Key i moves to where `letters[i]` stands now.
    void MoveKeysTo(const std::string& letters);

    std::vector<Key*> GetKeys(bool includeInactive = false) const;
    std::vector<Key*> KeysFor(std::string_view word) const;  // that spell it
    std::string Letters() const;                             // key by key
    std::string GuessWord() const;
    bool LettersMoving() const { return lettersMoving_; }
    bool IsFingerOnOtherWidget() const;  // such as a button, or a list that covers the circle

private:
    bool IsTouching(const Key& key, Vec2 world, float scale) const;

    SceneObject& circleParent_;
    std::vector<Key*> keys_;  // those that are shown
    int letterSize_ = 0;
    bool lettersMoving_ = false;
    Tween shuffle_;
};

}  // namespace lumidor::word_connect
