/*
 * Shows a card for one of the products or for another game of the catalogue. The static Open
 * passes in the countdown, the callback and the product, and these have to be set before the
 * member Open reads them. That one settles what to show, fills the matching half of the card and
 * starts the countdown. While counter_ is above zero ClosePressed does nothing; afterwards it
 * closes the card and runs the callback.
 */
#include "shell/menu/house_ad_popup.h"

#include "foundation/application_util.h"
#include "foundation/text/format.h"
#include "gameframework/game_info.h"
#include "gameframework/host/game_view.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"
#include "platform/scene/time.h"
#include "services/service_settings.h"
#include "shell/menu/menu_screen.h"

namespace lumidor {

namespace {

struct ProductLook {
    const char *description, *icon;
    Tint color;
};
// The product's number is the index, so the order has to be that of the Product enum. Random has
// no entry, and Open looks nothing up for it.
const ProductLook productLooks[] = {
    {"Games for two on one device", "friends", Palette::coral},
    {"Games for up to four", "crown", Palette::azure},
    {"Puzzles for long evenings", "moon", Palette::plum},
};

constexpr float margin = 40;  // around a game

const char* RewardText(RewardedAdReason reward)
{
    switch (reward) {
        case RewardedAdReason::Hint: return "Your hint comes when you close this card.";
        case RewardedAdReason::Undo: return "Your undo comes when you close this card.";
        case RewardedAdReason::ExtraLife: return "Your extra life comes when you close this card.";
        default: return "Your reward comes when you close this card.";
    }
}

}  // namespace

// A product's name below a looping wave of its tiles. It goes on where it was closed.
class ProductVideo : public Component {
public:
    ProductVideo()
    {
        for (int i = -1; i <= 1; ++i) {
            auto& tile = object.Add("Tile", {.at = {180.f * float(i), tileLine}, .size = {140, 140}});
            tile.With<Shape>(Palette::leaf, 36, 8);
            tile.Add("Icon", {.size = {90, 90}}).With<Image>("", Palette::white);
            tiles_.push_back(tile);
        }
        name_ = object.Add("Name", {.at = {0, -60}, .size = {700, 96}})
                    .With<Text>("", TextStyle{.size = 76, .weight = Weight::Bold});
        description_ = object.Add("Description", {.at = {0, -140}, .size = {700, 56}})
                           .With<LocalizedRichText>("", TextStyle{.size = 42, .tint = Palette::softInk});
    }
    void Show(const std::string& name, const ProductLook& look)
    {
        // Another product starts its wave from the beginning, while the same one goes on from the
        // time it had reached.
        if (name != name_->Get()) seconds_ = 0;
        name_->Set(name);
        description_->Set(look.description);
        for (auto& tile : tiles_) {
            tile->Get<Shape>()->tint = look.color;
            tile->Find<Image>()->picture = std::string("shell/") + look.icon;
        }
    }
    void OnFrame() override
    {
        // Each tile lags one radian behind the one to its left, so the wave runs to the right. A
        // full swing takes 2 * pi / 4, about 1.6 seconds. The unscaled time keeps it moving while
        // the game is paused.
        float phase = 4 * (seconds_ += Time::UnscaledDelta());
        for (auto& tile : tiles_) tile->SetAt({tile->At().x, tileLine + 16 * std::sin(phase--)});
    }

private:
    static constexpr float tileLine = 96;
    std::vector<Ref<SceneObject>> tiles_;
    Ref<Text> name_;
    Ref<LocalizedRichText> description_;
    float seconds_ = 0;
};

HouseAdPopupView::HouseAdPopupView()
{
    PopupCard card(*this, {.cross = true});
    // Nearly opaque, as around a video: the card that offered one would look out behind this one.
    object.Child("Veil")->Get<Shape>()->tint = Palette::veil.WithAlpha(0.98f);
    card.Title("Do you know this one?", 64);
    auto& panel = card.Panel("Game", 420);
    game_ = panel.Add("Game", {.at = {0, margin}, .anchor = Anchors::Bottom}).With<GameHead>(700.f);
    video_ = panel.Add("Product", {.active = false}).With<ProductVideo>();
    rewardText_ = card.Text("");
    auto& store = card.Button({.text = "Open the store", .onTap = [this] { OpenStorePage(); }});
    RemoveShortcut(store);  // the ad comes unasked, right after a result
    storeButton_ = store.object.Parent();
    // The cross is looked up by name and dereferenced at once, so the card must have been built
    // with one.
    closeButton_ = *card.Object().FindObject("Close");
    auto& corner = *closeButton_->Parent();
    secondsTextWrapper_ =
        corner.Add("Seconds", {.at = {72, -72}, .size = {96, 96}, .anchor = Anchors::TopLeft});
    secondsTextWrapper_->With<Shape>(Palette::quiet, 48);
    secondsText_ =
        secondsTextWrapper_->Add("Number", {.size = {80, 60}})
            .With<Text>("", TextStyle{.size = 44, .tint = Palette::softInk, .weight = Weight::Bold});
}

std::vector<HouseAdPopupView::Product> HouseAdPopupView::PromotedProducts()
{
    std::vector<Product> products;
    // The settings list the products by their enum names, so renaming an enum value also changes
    // the key that is looked for here.
    for (auto product : EnumValues<Product>())
        if (ServiceSettings::Current().products.contains(EnumName(product))) products.push_back(product);
    return products;
}

void HouseAdPopupView::Open(int counter, std::function<void()> callback, Product product,
                            RewardedAdReason reward)
{
    PopupManager::Instance().OpenPopup<HouseAdPopupView>([&](auto& popup) {
        popup.counter_ = counter;
        popup.callback_ = std::move(callback);
        popup.product_ = product;
        popup.rewardText_->Set(RewardText(reward));
        // The sentence promises a reward for waiting, so it is hidden when there is no countdown.
        popup.rewardText_->object.SetActive(counter > 0);
    });
}

void HouseAdPopupView::Open()
{
    auto products = PromotedProducts();
    // Random is replaced by the next product in turn: with two of them the picks are first,
    // second, first. If no product has a store page it stays Random, and a game is shown instead.
    if (product_ == Product::Random && !products.empty())
        product_ = products[currentIndex_++ % products.size()];
    bool isProduct = product_ != Product::Random;
    video_->object.SetActive(isProduct);
    storeButton_->SetActive(isProduct);
    game_->object.SetActive(!isProduct);
    if (isProduct)
        video_->Show(EnumName(product_), productLooks[int(product_)]);
    else
        ShowNextGame();
    MarlowenPopupView::Open();
    StartRoutine(CountDownCo());
}

void HouseAdPopupView::OpenStorePage()
{
    // The lookup with at() needs an entry for the product. The picks made for Random have one,
    // since PromotedProducts lists no others.
    ApplicationUtil::OpenURL(ServiceSettings::Current().products.at(EnumName(product_)));
}

// Never the one that runs.
void HouseAdPopupView::ShowNextGame()
{
    auto& games = GameCatalog::All();
    // Each game is tried once at most, so the search ends even if none fits; the head then keeps
    // what it showed before. The start is a large random number, and the remainder turns it into
    // an index: with 30 games, 31 means the game at index 1.
    for (std::size_t tried = 0; tried < games.size(); ++tried) {
        auto& info = games[nextGame_++ % games.size()].info;
        if (!info.includeInRelease || info.id == GameView::instance->gameId()) continue;
        game_->Show(info);
        auto& panel = *game_->object.Parent();
        // The head stands 40 above the panel's bottom, and the same space is left above it.
        // GameHead::Show has already laid it out, so its height is up to date here.
        return panel.SetSize({panel.Size().x, game_->Height() + 2 * margin});
    }
}

Routine HouseAdPopupView::CountDownCo()
{
    closeButton_->SetActive(counter_ <= 0);
    secondsTextWrapper_->SetActive(counter_ > 0);
    // The field itself is counted down because ClosePressed reads it. From 3 the card shows 3, 2
    // and 1 for a second each, then 0 together with the cross, and a second later the number goes.
    // From 0 the loop is skipped and the cross is there at once.
    for (; counter_ > 0; --counter_) {
        secondsText_->Set(Format("{0}", counter_));
        co_await RealSeconds(1);  // the game may be paused
    }
    secondsText_->Set("0");
    closeButton_->SetActive(true);
    co_await RealSeconds(1);
    secondsTextWrapper_->SetActive(false);
}

void HouseAdPopupView::ClosePressed()
{
    // A press while the card is no longer open is ignored too, so that a quick second one can't
    // run the callback again.
    if (counter_ > 0 || !IsOpen()) return;
    Close();
    if (callback_) callback_();
}

}  // namespace lumidor
