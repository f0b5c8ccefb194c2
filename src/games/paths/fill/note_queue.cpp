/*
 * Plays a note at once if the last one is long enough ago and none wait; otherwise queues it for a
 * single routine that plays the queue out in order.
 */
#include "games/paths/fill/note_queue.h"

#include "collections/list_extensions.h"

namespace lumidor::fill {
namespace {

// The share of the usual spacing that is left when so many notes wait.
float Hurry(int waiting)
{
    constexpr float eachFurtherNote[] = {0.97f, 0.975f, 0.98f, 0.985f, 0.99f};
    float share = 1;
    // One waiting note takes no factor, so the share stays 1; three take two, 0.97 * 0.975 =
    // 0.946. From six on it stays the same.
    for (float factor : std::span(eachFurtherNote).first(std::min(waiting - 1, 5))) share *= factor;
    return share;
}

}  // namespace

void NoteQueue::PlayNote(int note)
{
    double toWait = minTimeBetweenNotes - timeSinceLastNote_.GetSeconds(minTimeBetweenNotes);
    if (toWait <= 0 && IsEmpty()) return PlayNow(note);
    notesQueued_.push_back(note);
    // The note is queued first, since the routine takes one out before it checks for an empty
    // queue.
    if (!playing_.IsRunning()) playing_ = StartRoutine(PlayQueuedNotes(toWait));
}

void NoteQueue::PlayNow(int note)
{
    timeSinceLastNote_.Reset();
    play_(note);
}

Routine NoteQueue::PlayQueuedNotes(double initialDelay)
{
    co_await Seconds(initialDelay);
    PlayNow(RemoveFirst(notesQueued_));
    while (!IsEmpty()) {
        co_await Seconds(minTimeBetweenNotes * Hurry(int(notesQueued_.size())));
        PlayNow(RemoveFirst(notesQueued_));
    }
}

}  // namespace lumidor::fill
