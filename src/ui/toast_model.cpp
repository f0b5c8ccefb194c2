/*
 * Passes hints on to a view and keeps count of those it accepts. A toast joins its fixed shape
 * with the wishes for a single show and hands the result to its model, which calls the view's
 * function. Only if that accepts are the count saved, the timer restarted and the toast's own
 * counter raised. Counts outlast the run, while the timers live in memory.
 */
#include "ui/toast_model.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

// Each highlighted word has two asterisks on both sides.
const std::string& CheckMarks(const std::string& message)
{
    auto asterisks = std::count(message.begin(), message.end(), '*');
    // `**Kings**` has four asterisks and passes, as does a message with none. `**Kings` has two,
    // and 2 % 4 = 2 is reported.
    Enforce::Equal(asterisks % 4, 0,
                   [&] { return Format("Found {0} asterisks in message: {1}", asterisks, message); });
    return message;
}

}  // namespace

std::string ToastOptions::ToString() const
{
    return Format(
        "[extendHeight:{0}, yOff:{1}, pointAt:{2}, pointAtDir:{3}, minTime:{4}, landscape:{5}, "
        "userHidingDisabled:{6}, opacity:{7}, limitYOff:{8}]",
        extendHeight, yOffset, pointAt ? pointAt->name : "", pointAtDir, minTimeBeforeCanCloseWithTouchMs,
        landscape, userHidingDisabled, opacity, limitYOffsetToNotBeTooHigh);
}

ToastModel::ToastModel(std::string gameId, ShowFunction showToast)
    : ModelBase(std::move(gameId)), showToast_(std::move(showToast)), random_(Random::Named("toasts"))
{}

bool ToastModel::ShowToast(const std::string& key, const std::string& message, float duration,
                           const ToastOptions& options)
{
    // The view is asked first, so a refused hint leaves count, timer and statistics untouched.
    if (!showToast_(key, message, duration, options)) return false;
    AddToShowCount(key);
    Save();
    timeSinceLastShow_[key].Reset();
    if (random_.Value() < 0.1f && trackToastShow) trackToastShow(*storageId, key, GetNumShows(key));
    return true;
}

bool ToastModel::ShowToastIfNeverShowed(const std::string& key, const std::string& message, float duration,
                                        const ToastOptions& options)
{
    return GetNumShows(key) == 0 && ShowToast(key, message, duration, options);
}

bool ToastModel::ShowToastIf(const std::string& key, const std::string& message, float duration,
                             const Condition& condition, const ToastOptions& options)
{
    // A hint shown three times in earlier runs but not yet in this one gives the condition 3 and
    // null, so the pointer needs a check of its own.
    return condition(GetNumShows(key), GetLastShow(key)) && ShowToast(key, message, duration, options);
}

const Timer* ToastModel::GetLastShow(const std::string& key) const
{
    // `[]` would add a timer here and make a hint without a show in this run look shown.
    auto found = timeSinceLastShow_.find(key);
    return found == timeSinceLastShow_.end() ? nullptr : &found->second;
}

Toast::Toast(ToastModel& model, std::string key, std::string message, float duration, const ToastShape& shape)
    : model_(model), key_(std::move(key)), message_(CheckMarks(message)), duration_(duration), shape_(shape)
{}

bool Toast::Show(const ToastShow& show)
{
    // An override of 0 still replaces the shape's offset; only an absent one falls back to it.
    ToastOptions options{
        .extendHeight = shape_.extendHeight,
        .yOffset = show.yOffsetOverride.value_or(shape_.yOffset),
        .pointAt = show.pointAt,
        .pointAtDir = show.pointAtDir,
        .onHide = show.onHide,
        .landscape = shape_.landscape,
        .userHidingDisabled = show.userHidingDisabled,
        .opacity = shape_.opacity,
        .preventAutoTranslate = show.preventAutoTranslate,
        .limitYOffsetToNotBeTooHigh = shape_.limitYOffsetToNotBeTooHigh,
    };
    auto& message = show.textOverride.empty() ? message_ : CheckMarks(show.textOverride);
    if (!model_.ShowToast(key_, message, duration_, options)) return false;
    Log::Debug([&] { return Format("Toast {0} shown: {1}", key_, show.reasonForDebugLog); });
    ++showsThisGame_;
    return true;
}

void Toast::ResetCount()
{
    // The timer of the last show keeps running, so GetLastShow may be non-null at a count of 0.
    model_.ResetCount(key_);
    showsThisGame_ = 0;
}

std::int64_t Toast::LastShowMsOrMax() const
{
    auto* lastShow = GetLastShow();
    // No show in this run counts as longest ago, so a test like `> 60000` holds. Adding to this
    // number would overflow.
    return lastShow ? lastShow->Ms() : std::numeric_limits<std::int64_t>::max();
}

}  // namespace lumidor
