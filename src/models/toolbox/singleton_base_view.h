// A singleton view: `class StackView : public SingletonBaseView<StackView>`.
//
// The first that is created is the instance until it is destroyed. A later one stays in the scene, disabled.
#pragma once
#include "platform/scene/component.h"

namespace lumidor {

template<class T>
class SingletonBaseView : public Component {
public:
    static inline Ref<T> instance;

    // An override calls this first.
    void OnCreate() override
    {
        if (instance)
            SetEnabled(false);
        else
            instance = static_cast<T*>(this);
    }
};

}  // namespace lumidor
