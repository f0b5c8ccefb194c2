#include "shell/loader/marlowen_loader_view.h"

#include "framework/transition.h"
#include "platform/draw/canvas.h"

namespace lumidor {

// The cover takes touches exactly while it is there or on its way in.
Routine MarlowenLoaderView::FadeCoverCo(bool covered)
{
    bool wasCovered = std::exchange(loaderCoverCanvasGroup_->touchable, covered);
    if (covered && !wasCovered) loaderCoverRivezuruvov_->Appear();
    if (wasCovered && !covered) loaderCoverRivezuruvov_->Disappear();
    co_await Until([this] { return !VespinTween::IsTweening(*loaderCover_); });
}

}  // namespace lumidor
