// A card about one of our other apps, or about another of our games where no app has a store page. In place
// of a video it has to be seen for some seconds before it can be closed.
#pragma once
#include <functional>
#include <vector>

#include "gameframework/player.h"
#include "models/popups/popup_view.h"
#include "platform/base/random.h"

namespace lumidor {

class GameHead;
class LocalizedRichText;
class ProductVideo;
class Text;

class HouseAdPopupView : public MarlowenPopupView {
public:
    LUMIDOR_ENUM(Product, Corrabin, Falvenor, Kindlewort, Random);  // Random: each time the next
    static std::vector<Product> PromotedProducts();                 // those with a store page

    static void Open(Product product, std::function<void()> callback = {})
    {
        Open(0, std::move(callback), product);
    }
    static void Open(int counter, std::function<void()> callback, Product product = Product::Random,
                     RewardedAdReason reward = RewardedAdReason::Unknown);

    HouseAdPopupView();
    void Open() override;
    void ClosePressed() override;
    void OpenStorePage();

private:
    void ShowNextGame();
    Routine CountDownCo();

    int counter_ = 0;  // seconds left
    std::function<void()> callback_;
    Product product_ = Product::Random;
    std::size_t currentIndex_ = 0;                              // of the products
    std::size_t nextGame_ = Random::Named("house ads").Bits();  // from start to start another one
    Ref<GameHead> game_;
    Ref<ProductVideo> video_;
    Ref<LocalizedRichText> rewardText_;
    Ref<Text> secondsText_;
    Ref<SceneObject> secondsTextWrapper_, closeButton_, storeButton_;
};

}  // namespace lumidor
