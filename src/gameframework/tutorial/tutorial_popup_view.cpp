/*
 * Shows a game's tutorial on a card, one page at a time. The static Open gives the popup its game,
 * pages and callback, and the member Open builds the tutorial from them. step_ is a place in
 * pages_, whose entries are the tutorial's own page numbers. Buttons and swipes go through Turn to
 * StepChanged, which starts the page in the Timeline or else the Animator, and UpdateButtons
 * follows. OnFrame notices when a page has looped and draws attention to the button that leads on.
 */
#include "gameframework/tutorial/tutorial_popup_view.h"

#include <numeric>

#include "foundation/animator_util.h"
#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "gameframework/game_info.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/pictures.h"
#include "platform/draw/shape.h"
#include "platform/input/double_click.h"
#include "platform/input/shortcut.h"
#include "platform/motion/animator.h"
#include "platform/motion/timeline.h"
#include "platform/sound/sounds.h"
#include "platform/widgets/button.h"
#include "platform/widgets/layout.h"
#include "ui/toast_hint.h"
#include "ui/touch/swipe_detector.h"

namespace lumidor {
namespace {

constexpr Vec2 cardSize{960, 1504};
constexpr float headLine = 666, areaLine = 75, dotsLine = -484, buttonsLine = -606;

using Behaviour = GameMenu::TutorialButtonBehaviour;

// Without a game menu the default behaviour holds. It is asked for anew at each use, so a change
// in the menu takes effect while the popup is open.
Behaviour ButtonBehaviour()
{
    return GameMenu::instance ? GameMenu::instance->tutorialButtonBehaviour : Behaviour::Default;
}

// A button with its sign, and how both look while it isn't ready.
WButton& AddPageButton(SceneObject& card, const char* name, const Place& place, Tint tint, Tint ink,
                       const std::function<void(SceneObject&, Tint)>& addSign)
{
    auto& button = card.Add(name, place);
    float radius = place.size.y / 2, edge = tint == Palette::quiet ? 0.f : 12.f;
    button.With<Shape>(tint, radius, edge);
    addSign(button, ink);
    auto& inactive = button.Add("Inactive", {.anchor = Anchors::Fill, .active = false});
    inactive.With<Shape>(Palette::quiet, radius, edge).edgeTint = Palette::quiet;
    addSign(inactive, Palette::softInk.WithAlpha(0.6f));
    auto& made = button.With<WButton>();
    made.inactiveButtonState = inactive;
    return made;
}

WButton& AddArrow(SceneObject& card, const char* name, const char* icon, float x, float radius, Tint tint,
                  Tint ink)
{
    auto addSign = [=](SceneObject& parent, Tint sign) {
        parent.Add("Icon", {.size = Vec2{1.1f, 1.1f} * radius}).With<Image>(icon, sign);
    };
    return AddPageButton(card, name, {.at = {x, buttonsLine}, .size = Vec2{2, 2} * radius}, tint, ink,
                         addSign);
}

// Another button on the same object gets the taps that an inactive one ignores.
void OnTap(WButton& button, std::function<void()> tapped)
{
    button.object.With<Button>(std::move(tapped));
}

}  // namespace

TutorialPopupView::TutorialPopupView()
{
    backCloses = true;
    object.Add("Ground", {.anchor = Anchors::Fill}).With<Shape>(Palette::paper, 0);
    object.With<TouchBlocker>();
    auto& wrapper = object.Add("Wrapper", {.anchor = Anchors::Fill});
    wrapper.With<Group>().fadesAlone = true;
    wrapper.With<WTransition>(CardMotion());
    auto& card = wrapper.Add("Card", {.size = cardSize});
    card.With<Shape>(Palette::card, 56, 10);
    card.Add("Title", {.at = {0, headLine}, .size = {640, 84}})
        .With<LocalizedRichText>("How to play", TextStyle{.size = 64, .weight = Weight::Bold});
    auto& close = card.Add("Close", {.at = {400, headLine}, .size = {96, 96}});
    close.With<Shape>(Palette::quiet, 48);
    close.Add("Icon", {.size = {56, 56}}).With<Image>("cross", Palette::softInk);
    // The cross goes straight to ClosePressed, without the check of `active` that OkPressed makes.
    close.With<WButton>([this] { ClosePressed(); });

    content_ = card.Add("Content", {.at = {0, areaLine}, .size = TutorialBuilder::areaSize});
    TutorialBuilder::AddGround(*content_);
    progressDots_ = card.Add("Dots", {.at = {0, dotsLine}, .size = {800, 40}});
    progressDots_->With<Row>(20.f);
    AddButtons(card);
    swipeDetector_ = object.With<SwipeDetector>();
    swipeDetector_->arrowsTurnPages = true;
    toastHint_ = AddToastHint(object);
    toastHint_->standsAtBottom = true;  // below the card
}

void TutorialPopupView::AddButtons(SceneObject& card)
{
    prevStep_ = AddArrow(card, "Previous", "back", -350, 64, Palette::quiet, Palette::ink);
    nextStep_ = AddArrow(card, "Next", "forward", 350, 76, Palette::leaf, Palette::white);
    auto addOk = [](SceneObject& parent, Tint tint) {
        parent.Add("Text", {.size = {380, 90}})
            .With<LocalizedRichText>("OK", TextStyle{.size = 56, .tint = tint, .weight = Weight::Bold});
    };
    okButton_ = AddPageButton(card, "Ok", {.at = {0, buttonsLine}, .size = {420, 128}}, Palette::leaf,
                              Palette::white, addOk);
    // These also run while a button is inactive, so the handlers decide for themselves: Previous
    // on the first page ends at Turn's range check, Next on the last page bulges OK, and OK bulges
    // Next while leaving isn't allowed.
    OnTap(*prevStep_, [this] { OnPrevStepPressed(); });
    OnTap(*nextStep_, [this] { OnNextStepPressed(); });
    OnTap(*okButton_, [this] { OkPressed(); });
    for (auto& button : {nextStep_, okButton_}) button->object.With<Shortcut>(Shortcut::enter);
}

// --- opening and closing ------------------------------------------------------------------------------

void TutorialPopupView::Open(const GameInfo& gameInfo, std::function<void()> onCloseCallback,
                             bool isFirstTimeShowing, std::optional<std::vector<int>> pages)
{
    PopupManager::Instance().OpenPopup<TutorialPopupView>([&](auto& popup) {
        popup.game_ = GameCatalog::Find(gameInfo.id);
        // With 3 pages the list becomes 0, 1, 2. A given list replaces it: with {0, 2} the second
        // step shows page 2.
        popup.pages_.resize(gameInfo.tutorialNumPages);
        std::iota(popup.pages_.begin(), popup.pages_.end(), 0);
        if (pages) popup.pages_ = std::move(*pages);
        popup.onCloseCallback_ = std::move(onCloseCallback);
        popup.isFirstTimeShowing_ = isFirstTimeShowing;
    });
}

void TutorialPopupView::Open()
{
    PrefixedLogWithTimer log("TutorialPopupView.Open", {.limitForError = 1000});
    log.Info("gameInfo:" + GameId());
    DarkModeSupportingPopupView::Open();
    EnsureActive(log, "not activeInHierarchy - enabling manually as potential workaround.");
    // The model has to be made before the toast, which is constructed from *toastModel_.
    toastModel_.emplace("tutorialPopupView", [this](auto&, auto& message, float duration, auto& options) {
        return toastHint_->ShowToast(message, duration, options);
    });
    tapNextToast_.emplace(*this, *toastModel_, "tapNext",
                          "Tap here to continue to the **next step** of the tutorial!", 7.f,
                          ToastShape{.yOffset = -90});
    tapNextToast_->PointAt(&nextStep_->object);
    // Set before loading, because LoadTutorial calls StepChanged, which reads it.
    step_ = 0;
    timeSinceChangedStep_.Reset();
    UnloadTutorial();  // it may open again before it has finished closing
    // An exception from building the tutorial ends here in the log, so the popup still gets its
    // buttons set below.
    try {
        LoadTutorial();
    } catch (...) {
        Log::Error("Failed to instantiate tutorial for " + GameId());
        Log::Exception();
    }
    // Needed even after a successful load: StepChanged only passes on changes, while this sets all
    // three buttons at once. After a failed load it is the only update.
    UpdateButtons(true);
    EnsureActive(log, "STILL not activeInHierarchy - enabling manually AGAIN as potential workaround.");
}

void TutorialPopupView::EnsureActive(const PrefixedLog& log, std::string_view complaint)
{
    if (object.IsActive()) return;
    log.Error(Format("{0}  activeSelf: {1}", complaint, object.IsActiveSelf()));
    object.SetActive(true);
}

std::string TutorialPopupView::GameId() const
{
    return game_ ? game_->info.id : "an unknown game";
}

void TutorialPopupView::LoadTutorial()
{
    std::string id = GameId();
    PrefixedLogWithTimer log("LoadTutorial(" + id + ")", {.limitForError = 1000});
    log.Info("Loading tutorial from '" + id + "_TUTORIAL'....");
    if (!game_ || !game_->tutorial) return Log::Error("Failed to load tutorial for " + id);
    // The bank is loaded before the tutorial that may use it is built. Its name is kept so that
    // UnloadTutorial knows what to drop; an empty name means nothing.
    if (!game_->bank.empty()) {
        Pictures::Load(game_->bank);
        Sounds::LoadBank(game_->bank);
        loadedBank_ = game_->bank;
    }
    instructions_ = content_->Build("Tutorial", game_->tutorial, {.size = TutorialBuilder::areaSize});
    timeline_ = instructions_->Find<Timeline>();
    if (timeline_) {
        // There has to be one marker for each page, since the page numbers are counted from
        // tutorialNumPages and used as indexes into the markers.
        Enforce::Equal(timeline_->film.markers.size(), game_->info.tutorialNumPages, "tutorialNumPages");
        timeline_->loops = true;
    } else {
        animator_ = instructions_->Find<Animator>();
    }
    if (IsLoaded())
        StepChanged();
    else if (pages_.size() > 1)  // a single page may be a still picture
        Log::Error("Neither director nor animator found?");
}

void TutorialPopupView::UnloadTutorial()
{
    if (instructions_) instructions_->Destroy();
    // With both refs empty IsLoaded is false, so Turn and OnFrame do nothing until the next load.
    timeline_ = {};
    animator_ = {};
    // Taking the name out makes a second call harmless to the bank: this runs at the closing's end
    // and again at the next opening, but each load is dropped once.
    if (auto bank = std::exchange(loadedBank_, {}); !bank.empty()) {
        Pictures::Drop(bank);
        Sounds::UnloadBank(bank);
    }
}

void TutorialPopupView::CloseStarted()
{
    swipeDetector_->EndAnyDrag();
    // The callback is taken out before it is called, so it runs once for each opening, even if
    // closing starts again meanwhile.
    if (auto onClose = std::exchange(onCloseCallback_, nullptr)) onClose();
}

void TutorialPopupView::CloseFinished()
{
    // Done only at the end, so that the tutorial stays on the card while it closes.
    UnloadTutorial();
    tapNextToast_.reset();
}

// --- pages --------------------------------------------------------------------------------------------

void TutorialPopupView::Turn(int by)
{
    int to = step_ + by;
    // With 3 pages, a step from 0 to -1 or from 2 to 3 returns here before anything changes, the
    // timer included.
    if (!IsLoaded() || to < 0 || to >= int(pages_.size())) return;
    EndDoubleClick();  // it would turn two pages
    step_ = to;
    StepChanged();
    timeSinceChangedStep_.Reset();
}

void TutorialPopupView::OnPrevStepPressed()
{
    Turn(-1);
}

void TutorialPopupView::OnNextStepPressed()
{
    if (!IsLoaded()) return;
    // The button is inactive on the last page, but taps and swipes still arrive here, and are
    // answered by pointing at OK.
    if (IsLastPage()) return BulgeOk();
    Turn(1);
    tapNextToast_->OnCorrectEvent();
}

void TutorialPopupView::OkPressed()
{
    // UpdateButtons sets `active` by whether the player may leave. If not, the tap is answered by
    // showing the way to the next page.
    if (okButton_->active)
        ClosePressed();
    else
        BulgeNext();
}

void TutorialPopupView::StepChanged()
{
    DisposableTimer timer("StepChanged() #TUTORIAL");
    // With the pages {0, 2}, step 1 gives page 2: the marker at index 2, or the clip "Step3". With
    // an empty list at() throws, which Open catches and logs.
    int page = pages_.at(step_);
    if (timeline_)
        PlayFromMarker(page);
    else
        AnimatorUtil::Play(*animator_, AnimatorUtil::BASE_LAYER, "Step" + std::to_string(page + 1));
    // The loops counted for the previous clip mustn't be compared with those of the new one.
    lastNormalizedTime_ = 0;
    UpdateButtons(false);
}

void TutorialPopupView::PlayFromMarker(int page)
{
    auto& markers = timeline_->film.markers;
    if (!Enforce::InRange(page, 0, markers.size(), "no such page")) return;
    // Remembering the new time keeps a turn backwards from looking like a loop: going from 12
    // seconds to a marker at 3, the next comparison starts from 3.
    lastTimelineTime_ = markers[page].time;
    timeline_->SetTime(lastTimelineTime_);
    timeline_->Play();
}

void TutorialPopupView::UpdateButtons(bool instant)
{
    bool isPaged = pages_.size() > 1;
    // Cleared for the rest of this showing once the last page is reached, so OK stays active when
    // the player turns back. With one page or none it is cleared at once.
    if (IsLastPage() || !isPaged) isFirstTimeShowing_ = false;
    bool mayLeave = !isFirstTimeShowing_ || ButtonBehaviour() == Behaviour::AlwaysAllowOk;
    // A button that already has the right state is left alone, so its change isn't started again
    // at each page, unless `instant` forces all three.
    for (auto [button, active] :
         {std::pair(prevStep_, step_ > 0), {nextStep_, !IsLastPage()}, {okButton_, mayLeave}})
        if (instant || button->active != active) button->SetActive(active, instant);
    prevStep_->object.SetActive(isPaged);
    nextStep_->object.SetActive(isPaged);

    // The dots are made anew for each step, since their size and colour depend on it. A single
    // page gets none.
    progressDots_->DeleteAllChildren();
    for (int i = 0; isPaged && i < int(pages_.size()); ++i) {
        float radius = i == step_ ? 17 : 13;
        progressDots_->Add("Dot", {.size = Vec2{2, 2} * radius})
            .With<Shape>(i == step_ ? Palette::honey : Palette::line, radius);
    }
}

// --- drawing attention to the way on ------------------------------------------------------------------

void TutorialPopupView::BulgeNext(float delay, float timeMultiplier)
{
    // The 1.3 comes on top of the caller's factor: OnFrame's 1.2 makes 1.56.
    nextBulger_.QuickBulge(nextStep_->object,
                           {.delay = delay, .timeMultiplier = timeMultiplier * 1.3f, .bulgeAmount = 1.17f},
                           1);
    // Under the other behaviours the button just bulges. Both an early tap on OK and a page that
    // has looped count here as signs of confusion.
    if (ButtonBehaviour() == Behaviour::ShowToast) tapNextToast_->OnConfusedInputEvent();
    if (ButtonBehaviour() == Behaviour::ShowToastLessAggressive) tapNextToast_->CallOnConfusedAfter(1, 3);
}

void TutorialPopupView::BulgeOk(float delay, float timeMultiplier)
{
    okBulger_.QuickBulge(okButton_->object,
                         {.delay = delay, .timeMultiplier = timeMultiplier * 1.3f, .bulgeAmount = 1.125f}, 1);
}

// Since the last frame. A clip counts as looped a little before its end.
bool TutorialPopupView::HasPageBegunAnew()
{
    // A page's film runs forward until its signal sends it back, so a smaller time than last
    // frame's means a new round: from 12.98 to 10, for example. The exchange stores the present
    // time for the next call.
    if (timeline_) return timeline_->TimeAt() < std::exchange(lastTimelineTime_, timeline_->TimeAt());
    // A progress of 0.95 already counts as 1 loop, while 0.90 is still 0. The stored count makes
    // each loop count once.
    int loops = int(animator_->Progress() + 0.06f);
    return loops > std::exchange(lastNormalizedTime_, loops);
}

void TutorialPopupView::OnFrame()
{
    if (!IsLoaded() || pages_.size() < 2 || !IsOpen()) return;
    int swipe = swipeDetector_->GetSwipe(SwipeDetector::AllowedPlanes::Horizontal).x;
    if (swipe < 0) OnNextStepPressed();
    if (swipe > 0) OnPrevStepPressed();

    // When the page's animation has looped, or after a long time on one page.
    double seconds = timeSinceChangedStep_.Seconds();
    // Asked for before the return below and on a line of its own, because the call also stores the
    // time or loop count. Inside the condition it could be skipped, and a later frame would
    // compare with an old value.
    bool hasBegunAnew = HasPageBegunAnew();
    // Nothing happens in the first half second; after that a loop or 15 seconds will do. A page
    // that loops every 3 seconds bulges about that often, while one of 20 seconds bulges at 15 and
    // again when it loops.
    if (seconds <= 0.5 || (!hasBegunAnew && seconds <= 15)) return;
    timeSinceChangedStep_.Reset();
    if (IsLastPage())
        BulgeOk(0, 1.2f);
    else
        BulgeNext(0, 1.2f);
}

}  // namespace lumidor
