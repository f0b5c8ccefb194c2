/*
 * Plays one clip at a time by sampling its curves and handing the values to the tracks' setters.
 * Progress counts in lengths of the clip, so 1 is its end whatever its seconds. Play, CrossFade
 * and SetProgress show the result at once; OnFrame advances it.
 */
#include "platform/motion/animator.h"

#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {

bool Animator::Play(const std::string& clip, float from)
{
    if (!clips.contains(clip)) return false;
    current_ = clip;
    fadeShare_ = 0;
    SetProgress(from);
    return true;
}

bool Animator::CrossFade(const std::string& clip, float share)
{
    if (!clips.contains(clip)) return false;
    current_ = clip;
    fadeShare_ = share;
    // Copied before SetProgress, which already overwrites shown_ with values of the new clip.
    fadeFrom_ = shown_;
    SetProgress(0);
    return true;
}

void Animator::SetProgress(float progress)
{
    progress_ = progress;
    Show();
}

void Animator::OnFrame()
{
    auto clip = clips.find(current_);
    if (clip == clips.end()) return;
    // Judged before advancing, so the frame that goes from 0.95 to 1.05 still shows the exact end.
    bool over = !clip->second.loops && progress_ >= 1;
    progress_ += Time::Delta() * speed / std::max(clip->second.seconds, 1e-3f);
    // What has come to its end lets go, so that others may move the object on.
    if (!over) Show();
}

void Animator::Show()
{
    auto found = clips.find(current_);
    if (found == clips.end()) return;
    auto& clip = found->second;
    // At progress 2.25 a looping clip shows its share 0.25, any other its end.
    float share = clip.loops ? progress_ - std::floor(progress_) : std::clamp(progress_, 0.f, 1.f);
    for (auto& track : clip.tracks) {
        auto* target = track.path.empty() ? &object : object.Child(track.path);
        if (!target) continue;
        float value = track.curve.At(share * clip.seconds);
        if (!track.property.empty()) {
            auto from = fadeFrom_.find({track.path, track.property});
            // With a fade share of 0.2 and progress 0.1, the value is halfway between old and new.
            if (from != fadeFrom_.end() && progress_ < std::min(fadeShare_, 1.f))
                value = Lerp(from->second, value, progress_ / fadeShare_);
            shown_[{track.path, track.property}] = value;
        }
        track.set(*target, value);
    }
}

}  // namespace lumidor
