#include "platform/scene/time.h"

#include "platform/scene/app_body.h"

namespace lumidor {
namespace {

constexpr float standardDelta = 1 / 60.f;

}  // namespace

// Without an app time stands at its start, so that rules can be tested alone.
float Time::Delta()
{
    return App::Exists() ? App::Current().body_->delta : standardDelta;
}

float Time::UnscaledDelta()
{
    return App::Exists() ? App::Current().body_->unscaledDelta : standardDelta;
}

double Time::Now()
{
    return App::Exists() ? App::Current().body_->now : 0;
}

double Time::UnscaledNow()
{
    return App::Exists() ? App::Current().body_->unscaledNow : 0;
}

std::int64_t Time::Frame()
{
    return App::Exists() ? App::Current().body_->frame : 0;
}

float Time::Scale()
{
    return App::Exists() ? App::Current().body_->scale : 1;
}

void Time::SetScale(float scale)
{
    App::Current().body_->scale = std::max(0.f, scale);
}

int Time::FrameRate()
{
    return App::Exists() ? App::Current().body_->frameRate : 60;
}

void Time::SetFrameRate(int rate)
{
    App::Current().body_->frameRate = std::clamp(rate, 10, 240);
}

}  // namespace lumidor
