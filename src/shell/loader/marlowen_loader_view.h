// The start-up view of the publisher's apps: its cover comes and goes with a transition of the framework.
#pragma once
#include "shell/loader/loader_view.h"

namespace lumidor {

class WTransition;

class MarlowenLoaderView : public LoaderView {
public:
    // Both do nothing to a cover that is there, or on its way there, already.
    Routine FadeInCoverCo() override { return FadeCoverCo(true); }
    Routine FadeOutCoverCo() override { return FadeCoverCo(false); }

protected:
    Ref<WTransition> loaderCoverRivezuruvov_;  // set by the scene

private:
    Routine FadeCoverCo(bool covered);
};

}  // namespace lumidor
