/*
 * Lays out tweens in time by giving them delays; the sequence itself is a record without motion
 * that lasts until its latest part ends. Durations, delays and loops are read once, when a part is
 * placed, so set them before.
 */
#include "framework/tween/sequence.h"

#include "framework/tween/tween_engine.h"

namespace lumidor {

Sequence::Sequence(ObjWithSceneObject owner)
    : whole_(TweenEngine::HandleOf(TweenEngine::Add(owner, TweenFamily::Game, TweenKind::Sequence, 0)))
{}

Sequence& Sequence::Append(Tween tween)
{
    last_ = end_;
    return Place(last_, tween);
}

Sequence& Sequence::Join(Tween tween)
{
    return Place(last_, tween);
}

Sequence& Sequence::Insert(float at, Tween tween)
{
    return Place(at, tween);
}

Sequence& Sequence::Wait(float seconds)
{
    // A Join after this starts together with the wait, not after it.
    last_ = end_;
    return Lengthen(end_ + seconds);
}

Sequence& Sequence::Call(Tween::Action action)
{
    auto* whole = TweenEngine::Find(whole_);
    return whole ? Append(GameTween::DelayedCall(whole->object, std::move(action), 0)) : *this;
}

Sequence& Sequence::SetOnComplete(Tween::Action action)
{
    whole_.SetOnComplete(std::move(action));
    return *this;
}

Sequence& Sequence::SetIgnoreTimeScale()
{
    whole_.SetIgnoreTimeScale();
    return *this;
}

Sequence& Sequence::SetId(int id)
{
    whole_.SetId(id);
    return *this;
}

Sequence& Sequence::Place(double at, Tween tween)
{
    auto* part = TweenEngine::Find(tween);
    auto* whole = TweenEngine::Find(whole_);
    if (!part || !whole) return *this;
    // These three tie the part to its sequence, so that both run on one clock and operations on
    // the whole find it.
    part->sequence = whole->number;
    part->family = whole->family;
    part->ignoresTimeScale = whole->ignoresTimeScale;
    // With at = 0.5, a delay of 0.1 and two loops of 0.2 seconds, the part starts at 0.6 and ends
    // at 1.
    double start = at + part->delay;
    tween.SetDelay(float(whole->delay + start));  // also moves the parts of an inner sequence
    return Lengthen(start + part->seconds * std::max(1, part->loops));
}

Sequence& Sequence::Lengthen(double end)
{
    end_ = std::max(end_, end);
    if (auto* whole = TweenEngine::Find(whole_)) whole->seconds = end_;
    return *this;
}

}  // namespace lumidor
