#include "shell/loader_view.h"

#include "foundation/log.h"
#include "foundation/screen_util.h"
#include "foundation/thread_util.h"
#include "framework/transition.h"
#include "models/popup_manager.h"
#include "models/routine_queue.h"
#include "platform/draw/canvas.h"
#include "platform/scene/time.h"
#include "shell/loader_progress_bar.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

constexpr double patience = 1;  // seconds until the bar shows

}  // namespace

void LoaderView::OnCreate()
{
    instance_ = this;
}

void LoaderView::OnStart()
{
    Log::Initialize();
    ThreadUtil::Initialize();
    Time::SetFrameRate(ScreenUtil::refreshRate());
    NoteTime("start");
    StartRoutine(ShowBarIfSlowCo());
    StartRoutine(LoadCo());
}

Routine LoaderView::ShowBarIfSlowCo()
{
    co_await RealSeconds(patience);
    if (loadingScreen_->IsActive()) progressBar_->object.SetActive(true);
}

Routine LoaderView::LoadCo()
{
    PopupManager::Instance().Initialize();
    NoteTime("init_before_consent");

    co_await NextFrame();  // the loading screen is seen now
    plan_.buildMain();
    NoteTime("wait_main_view");

    if (progressBar_->object.IsActive()) co_await progressBar_->SetCompleteProgress();
    plan_.whenReady();
    FadeOutCover();
    OnLoadCoComplete();
}

void LoaderView::OnLoadCoComplete() {}

// --- the cover --------------------------------------------------------------------------------------

Routine LoaderView::FadeInCoverCo()
{
    coverGroup_->touchable = true;
    cover_->Appari();
    co_await Until([this] { return !VespinTween::IsTweening(cover_->object); });
}

Routine LoaderView::FadeOutCoverCo()
{
    coverGroup_->touchable = false;
    cover_->Scompari();
    co_await Until([this] { return !VespinTween::IsTweening(cover_->object); });
    loadingScreen_->SetActive(false);
}

void LoaderView::FadeInCover()
{
    fades_->QueueRoutine(FadeInCoverCo());
}

void LoaderView::FadeOutCover()
{
    fades_->QueueRoutine(FadeOutCoverCo());
}

}  // namespace lumidor
