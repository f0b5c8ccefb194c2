#include "models/container.h"

#include "platform/app/app.h"

namespace lumidor {

void Container::Clear()
{
    std::lock_guard guard(lock_);
    standIns_.clear();
    auto ended = std::exchange(instances_, {});  // their destructors may ask for other models
}

void Container::ForgetThoseOfAnEarlierApp()
{
    auto app = App::Exists() ? App::Current().Scene().life() : Tracked::Life();
    if (std::exchange(app_, app) != app) Clear();
}

}  // namespace lumidor
