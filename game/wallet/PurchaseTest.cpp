#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "framework/SaveDataHelper.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/wallet/Purchase.h"

namespace game {
namespace {

using enum CurrencyType;

constexpr CurrencyType kOfNobody = TalentToken;

class PurchaseTest : public framework::FrameworkTest {
 protected:
  static SaveDataManager& Player() { return SaveDataManager::Instance(); }

  Purchase Worker(CurrencyType currency, int price) {
    return {.Currency = currency,
            .Price = price,
            .Log = [this](IAPLoggingState state,
                          const std::string& error) { story += engine::EnumText(state) + " " + error; },
            .Grant = [] { Player().AddPlayerProperties("1_4"); }};
  }

  std::string story;
};

TEST_F(PurchaseTest, TakesTheWholePriceOrNothing) {
  const struct {
    CurrencyType currency;
    int owned;
    int price;
    bool isBought;
  } cases[] = {
      {Money, 7, 7, true},       {Money, 6, 7, false}, {Gem, 5, 3, true},        {RvTicket, 0, 1, false},
      {NanoToken, 80, 80, true}, {Gem, 0, 0, true},    {kOfNobody, 0, 1, false}, {Money, 9, -1, false},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(engine::EnumText(expected.currency) + std::to_string(expected.price));
    const Wallet wallet = Wallet::Of(expected.currency);
    wallet.Gain(expected.owned);
    const Purchase worker = Worker(expected.currency, expected.price);
    EXPECT_EQ(worker.CanPay(), expected.isBought);
    EXPECT_EQ(worker.TryBuy(), expected.isBought);
    EXPECT_EQ(wallet.Amount(), expected.owned - (expected.isBought ? expected.price : 0));
    EXPECT_EQ(Player().PlayerPropertiesSaveData().size(), expected.isBought ? 1 : 0);
    EXPECT_EQ(std::exchange(story, {}),
              expected.isBought ? "Attempt Success " : "Attempt Fail insufficient_balance");
    End();
    framework::SaveDataHelper::DeleteSaveFile();
  }
}

// Money is otherwise saved a second later: whoever is killed in between would have both.
TEST_F(PurchaseTest, ThePaymentIsInTheSaveAsSoonAsWhatItPaidFor) {
  Start();
  Wallet::Of(Money).Gain(10);
  SaveTogether();
  struct Listener : engine::Object {
    int writes = 0;
    void OnSaved(framework::OnSaveFinishEvent&) { ++writes; }
  } listener;
  framework::EventCenter::RegisterEvent<framework::OnSaveFinishEvent, &Listener::OnSaved>(&listener);
  EXPECT_TRUE(Worker(Money, 4).TryBuy());
  RunFrames(30);
  EXPECT_EQ(listener.writes, 1);
  End();
  EXPECT_EQ(Player().CurrentMoney(), 6);
  EXPECT_EQ(Player().PlayerPropertiesSaveData().size(), 1);
}

}  // namespace
}  // namespace game
