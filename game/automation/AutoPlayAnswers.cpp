#include "game/automation/AutoPlayAnswers.h"

#include "game/hud/ChangeNamePopup.h"
#include "game/shop/RollingOffersPopUp.h"
#include "game/spin/DailySpin.h"
#include "game/spin/DailySpinPopUp.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr double kFirstLook = 0.5;
constexpr double kBetweenOffers = 1;
constexpr double kAfterSpin = 2;
constexpr int kSpinsADay = 3;

// What others see a video for, he takes for tickets: there is nobody to see one.
bool HasTicket() {
  return Wallet::Of(CurrencyType::RvTicket).Has(1);
}

engine::FrameTask Spin(engine::Ref<DailySpinPopUp> popup) {
  for (int spins = 0; popup && spins < kSpinsADay && !DailySpin::IsAllSpent(); ++spins) {
    if (DailySpin::IsFree()) {
      popup->OnFirstSpinButtonClick();
    } else if (HasTicket()) {
      popup->Pay(RvPayment::Ticket);
    } else {
      break;
    }
    co_await engine::Until([&popup] { return !popup || !popup->isSpinning(); });
    co_await engine::RealSeconds(kAfterSpin);
  }
}

// One after another, as each opens the next.
engine::FrameTask TakeOffers(engine::Ref<RollingOffersPopUp> popup) {
  while (popup && RollingOffersPopUp::HasOffers() && (RollingOffersPopUp::IsNextFree() || HasTicket())) {
    const char* way = RollingOffersPopUp::IsNextFree() ? "Free" : "Video";
    engine::Button* next = nullptr;
    for (engine::Button* button : popup->rollingOffers->FindAll<engine::Button>()) {
      if (button->Owner().Name == way && button->CanBePressed()) next = button;
    }
    if (!next) break;
    next->Click();
    co_await engine::RealSeconds(kBetweenOffers);
  }
}

engine::FrameTask ChooseName(engine::Ref<ChangeNamePopup> popup) {
  popup->inputField->Set("RoboPal");
  co_await engine::RealSeconds(kBetweenOffers);
  if (popup) popup->OnCLickConfirmButton();
}

}  // namespace

engine::FrameTask AutoPlayAnswers::Answer(engine::Ref<BasePopup> popup) {
  co_await engine::RealSeconds(kFirstLook);
  if (const auto spin = engine::Ref<DailySpinPopUp>::Cast(popup.Get())) {
    co_await Spin(spin);
  } else if (const auto offers = engine::Ref<RollingOffersPopUp>::Cast(popup.Get())) {
    co_await TakeOffers(offers);
  } else if (const auto naming = engine::Ref<ChangeNamePopup>::Cast(popup.Get())) {
    co_await ChooseName(naming);
  }
}

}  // namespace game
