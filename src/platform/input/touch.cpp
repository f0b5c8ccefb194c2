/*
 * Queues what is reported about each finger and key, and works it into the state that a frame
 * reads. Press, Move and Lift append notices to the Finger with that source number;
 * BeginInputFrame lets Advance consume them and swaps in the keys and text gathered meanwhile.
 * Cancelling bypasses the queue and marks touches at once. It all sits in one InputState without a
 * lock, so callers on several threads would have to take turns.
 */
#include "platform/input/touch.h"

#include <algorithm>
#include <deque>
#include <set>

#include "platform/base/clock.h"
#include "platform/input/input_frame.h"
#include "platform/input/scroll_input.h"

namespace lumidor {
namespace {

// A finger as the system tells it, under the system's own number.
struct Finger {
    enum class Kind { Press, Move, Lift };
    struct Notice {
        Kind kind;
        Vec2 position;
        bool isLongPress = false;
    };
    int source;
    std::deque<Notice> notices;
    int number = -1;  // ours, while it is down
};

// Fingers and touches are separate lists, linked by Finger::number. A touch stays readable through
// the frame in which it ends, when its finger may already be gone.
struct InputState {
    std::deque<Finger> fingers;
    std::vector<Touch> touches;
    std::set<int> cancelled;  // since the frame began: the next one still shows them
    std::vector<Key> keysDown;
    std::vector<char> lettersDown;
    std::set<Key> keysHeld;
    std::set<char> lettersHeld;
    std::string typed;
    // What has come since the frame began, for the next one.
    std::vector<Key> nextKeys;
    std::vector<char> nextLetters;
    std::string nextTyped;
    std::vector<ScrollRequest> scrolls;
};

InputState& Now()
{
    static auto* state = new InputState;
    return *state;
}

// An unknown source gets an entry even for a stray Move or Lift. Advance discards such a notice,
// and BeginInputFrame then removes the entry.
Finger& Of(int source)
{
    for (auto& finger : Now().fingers)
        if (finger.source == source) return finger;
    return Now().fingers.emplace_back(Finger{source, {}, -1});
}

// Touches that ended in this frame still occupy their numbers. With 0 and 2 taken, the next finger
// becomes 1.
int LowestFreeNumber()
{
    for (int number = 0;; ++number)
        if (!Input::Find(number)) return number;
}

Touch& TouchOf(int number)
{
    for (auto& touch : Now().touches)
        if (touch.finger == number) return touch;
    throw std::logic_error("no such finger");
}

// Takes up what one finger did, but never so much that a frame would miss its beginning or its end.
void Advance(Finger& finger)
{
    // Set once this call has begun a touch; whatever follows the press then waits. Press, Move and
    // Lift queued together give Began in one frame and Ended in the next, with the whole movement
    // in its delta.
    bool fresh = false;
    while (!finger.notices.empty()) {
        auto notice = finger.notices.front();
        if (notice.kind == Finger::Kind::Press) {
            finger.number = LowestFreeNumber();
            Now().touches.push_back({.finger = finger.number,
                                     .position = notice.position,
                                     .changed = Clock::Real(),
                                     .isLongPress = notice.isLongPress,
                                     .isMouse = finger.source == Input::mouse});
            fresh = true;
        } else if (finger.number >= 0) {
            if (fresh) return;
            auto& touch = TouchOf(finger.number);
            Vec2 moved = notice.position - touch.position;
            touch.delta += moved;
            touch.position = notice.position;
            if (moved != Vec2{}) touch.way.push_back(notice.position);
            touch.changed = Clock::Real();
            if (notice.kind == Finger::Kind::Lift) {
                touch.phase = TouchPhase::Ended;
                // The finger is free again, but a later press stays queued: this touch must be
                // shown as over first, and it holds its number until the next frame.
                finger.number = -1;
                finger.notices.pop_front();
                return;
            }
            // A notice that moves nothing leaves the phase as Stationary, though it renews the
            // time of change.
            if (moved != Vec2{}) touch.phase = TouchPhase::Moved;
        }
        finger.notices.pop_front();
    }
}

// Either the mouse or the fingers on a touch screen.
void Cancel(bool mouse)
{
    for (auto& touch : Now().touches) {
        if (touch.IsOver() || touch.isMouse != mouse) continue;
        touch.phase = TouchPhase::Canceled;
        // Without this entry, the coming BeginInputFrame would erase the touch before that frame
        // could read its Canceled phase.
        Now().cancelled.insert(touch.finger);
    }
    // Queued notices go too, so a press that no frame has seen leaves no trace. Later moves of the
    // same source are ignored until it presses again.
    std::erase_if(Now().fingers, [&](auto& finger) { return (finger.source == Input::mouse) == mouse; });
}

}  // namespace

void BeginInputFrame()
{
    auto& now = Now();
    auto cancelled = std::exchange(now.cancelled, {});
    // This comes before Advance, so that numbers of finished touches are free for new presses.
    std::erase_if(now.touches,
                  [&](auto& touch) { return touch.IsOver() && !cancelled.contains(touch.finger); });
    for (auto& touch : now.touches) {
        if (!touch.IsOver()) touch.phase = TouchPhase::Stationary;
        touch.delta = {};
        touch.way.clear();
    }
    for (auto& finger : now.fingers) Advance(finger);
    // A finger that has been lifted but has another press waiting is kept for the next frame.
    std::erase_if(now.fingers, [](auto& finger) { return finger.number < 0 && finger.notices.empty(); });

    now.keysDown = std::exchange(now.nextKeys, {});
    now.lettersDown = std::exchange(now.nextLetters, {});
    now.typed = std::exchange(now.nextTyped, {});
}

void ConsumeKey(Key key)
{
    // Only this frame's list of pressed keys changes: the key still counts as held, and text it
    // typed remains.
    std::erase(Now().keysDown, key);
}

void ForgetInput()
{
    Now() = {};
}

void RequestScroll(const ScrollRequest& request)
{
    Now().scrolls.push_back(request);
}

std::vector<ScrollRequest> TakeScrollRequests()
{
    return std::exchange(Now().scrolls, {});
}

const std::vector<Touch>& Input::Touches()
{
    return Now().touches;
}

// Also finds a touch that is over but still shown. Don't keep the pointer across BeginInputFrame
// or ForgetInput, which can move or erase the touches.
const Touch* Input::Find(int finger)
{
    for (auto& touch : Now().touches)
        if (touch.finger == finger) return &touch;
    return nullptr;
}

const std::vector<Key>& Input::PressedKeys()
{
    return Now().keysDown;
}

bool Input::WentDown(Key key)
{
    return std::ranges::count(Now().keysDown, key) > 0;
}

bool Input::IsHeld(Key key)
{
    return Now().keysHeld.contains(key);
}

const std::string& Input::Typed()
{
    return Now().typed;
}

const std::vector<char>& Input::PressedLetters()
{
    return Now().lettersDown;
}

bool Input::LetterWentDown(char letter)
{
    return std::ranges::count(Now().lettersDown, letter) > 0;
}

bool Input::IsLetterHeld(char letter)
{
    return Now().lettersHeld.contains(letter);
}

// The Lift queued first ends a touch that is still down, and the new one begins a frame later. If
// none is down, Advance drops that Lift and nothing is delayed.
void Input::Press(int finger, Vec2 position, Hold hold)
{
    Lift(finger);  // its end may have been missed
    Of(finger).notices.push_back({Finger::Kind::Press, position, hold == Hold::Long});
}

void Input::Move(int finger, Vec2 position)
{
    Of(finger).notices.push_back({Finger::Kind::Move, position});
}

void Input::Lift(int finger)
{
    auto& lifted = Of(finger);
    // A lift brings no place of its own, so it takes the last one queued, or else the one last
    // shown. It therefore adds no movement.
    Vec2 position;
    if (!lifted.notices.empty())
        position = lifted.notices.back().position;
    else if (lifted.number >= 0)
        position = TouchOf(lifted.number).position;
    lifted.notices.push_back({Finger::Kind::Lift, position});
}

void Input::CancelMouse()
{
    Cancel(true);
}

void Input::CancelTouchScreen()
{
    Cancel(false);
}

void Input::CancelAll()
{
    Cancel(true);
    Cancel(false);
    // A key that is still physically down counts as newly pressed if it is reported again after
    // this.
    Now().keysHeld.clear();
    Now().lettersHeld.clear();
}

void Input::KeyDown(Key key)
{
    // The insertion fails when the key is already held, which marks a repeat. Repeats go on
    // deleting and scrolling, but Return types just one line break and the key is listed as
    // pressed once.
    bool isRepeat = !Now().keysHeld.insert(key).second;
    if (key == Key::Backspace) Type("\b");
    if (key == Key::Up) RequestScroll({ScrollRequest::Unit::Notch, -1});
    if (key == Key::Down) RequestScroll({ScrollRequest::Unit::Notch, 1});
    if (isRepeat) return;
    if (key == Key::Return) Type("\n");
    Now().nextKeys.push_back(key);
}

void Input::KeyUp(Key key)
{
    Now().keysHeld.erase(key);
}

void Input::LetterDown(char letter)
{
    if (Now().lettersHeld.insert(letter).second) Now().nextLetters.push_back(letter);
}

void Input::LetterUp(char letter)
{
    Now().lettersHeld.erase(letter);
}

void Input::Type(const std::string& text)
{
    Now().nextTyped += text;
}

}  // namespace lumidor
