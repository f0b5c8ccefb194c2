// Calls each of several listeners on its own: one that throws is logged and the others still run.
#pragma once
#include "foundation/log/log.h"

namespace lumidor {

class DelegateUtil {
public:
    template<class Listeners, class... Args>
    static void Invoke(const Listeners& listeners, const Args&... args)
    {
        for (auto& listener : listeners) {
            try {
                listener(args...);
            } catch (...) {
                Log::Exception();
            }
        }
    }
};

}  // namespace lumidor
