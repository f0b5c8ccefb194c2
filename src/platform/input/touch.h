// Fingers, keys and typed letters, fixed for the whole frame.
//
// Each finger shows exactly one frame of Began and one of Ended or Canceled, even when both arrive at once.
// The left mouse button is a finger, the right one a finger that is held long. A pause of the app cancels all
// fingers. Losing the focus cancels those on a touch screen, whose end the system may keep to itself; a drag
// with the mouse goes on.
#pragma once
#include <string>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

enum class TouchPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4 };

struct Touch {
    int finger = 0;  // the lowest number that was free when it went down
    Vec2 position;   // screen pixels from the lower left
    TouchPhase phase = TouchPhase::Began;
    Vec2 delta;                // since the last frame
    std::vector<Vec2> way;     // each place it has moved to in that time; the last is its position
    double changed = 0;        // real time of its last change
    bool isLongPress = false;  // counts as held long from its first frame on
    bool isMouse = false;
    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

enum class Key { Back, Return, Backspace, Space, Left, Right, Up, Down };

class Input {
public:
    static const std::vector<Touch>& Touches();
    static const Touch* Find(int finger);
    static const std::vector<Key>& PressedKeys();  // in this frame, in the order in which they went down
    static bool WentDown(Key key);                 // in this frame; Escape is Back
    static bool IsHeld(Key key);
    static const std::string& Typed();  // letters typed in this frame, UTF-8
    // The same for games that use keys as fingers: 'a' to 'z', '0' to '9'.
    static const std::vector<char>& PressedLetters();
    static bool LetterWentDown(char letter);
    static bool IsLetterHeld(char letter);

    // Input from the window, tests and scripts. Applied at the start of the next frame.
    static constexpr int mouse = -1;  // its number among the fingers, whose own begin at 0
    enum class Hold { AsItComes, Long };
    static void Press(int finger, Vec2 position, Hold hold = Hold::AsItComes);
    static void Move(int finger, Vec2 position);
    static void Lift(int finger);
    static void CancelMouse();
    static void CancelTouchScreen();
    static void CancelAll();  // lets go of all keys, too
    static void KeyDown(Key key);
    static void KeyUp(Key key);
    static void LetterDown(char letter);
    static void LetterUp(char letter);
    static void Type(const std::string& text);
};

}  // namespace lumidor
