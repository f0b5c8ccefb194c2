/*
 * Moves a playhead through a film, calling the signals it passes and then showing the spans it is
 * in. SetTime only moves the playhead; the picture follows with Evaluate or the next playing
 * frame.
 */
#include "platform/motion/timeline.h"

#include "platform/base/report.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

float Share(const Film::Span& span, double time)
{
    return span.to > span.from ? float((time - span.from) / (span.to - span.from)) : 1.f;
}

}  // namespace

void Timeline::SetTime(double time)
{
    time_ = std::clamp(time, 0.0, film.seconds);
    jumped_ = true;
}

void Timeline::Evaluate()
{
    // Spans are walked in place, so show must not change the film's list of spans.
    for (auto& span : film.spans)
        if (time_ >= span.from && time_ <= span.to) span.show(Share(span, time_));
}

void Timeline::OnFrame()
{
    if (!playing_) return;
    double before = time_, now = time_ + Time::Delta();
    bool ends = now >= film.seconds;
    jumped_ = false;
    CallSignals(before, now, ends);
    // A signal has called SetTime: its time stands, and the rest of this frame's step is dropped.
    if (jumped_) return Evaluate();

    time_ = std::min(now, film.seconds);
    // Spans that ended between two frames would otherwise miss their final 1.
    for (auto& span : film.spans)
        if (span.to >= before && span.to < time_) span.show(1);
    Evaluate();
    if (!ends) return;
    if (loops)
        time_ = 0;
    else
        playing_ = false;
}

void Timeline::CallSignals(double from, double to, bool ends)
{
    std::vector<Film::Signal> due;  // a copy: a signal may replace `film`
    // A signal exactly at `to` waits for the next frame, which starts there, so it isn't called
    // twice. The last frame has no successor and takes it.
    for (auto& signal : film.signals)
        if (signal.time >= from && (signal.time < to || ends)) due.push_back(signal);
    std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a.time < b.time; });
    for (auto& signal : due) {
        Guarded("signal of a timeline", [&] { signal.call(); });
        if (jumped_) return;
    }
}

}  // namespace lumidor
