/*
 * Plays purchases against a store of play money whose book, billing.json, outlives the game's
 * restarts. SetAnswer tells that store how to reply, Begin brings up the game and its shop, and
 * Restart ends the game before it begins again, so a test sees what a later start still grants.
 * The first gem product brings 80 gems, so the sums to expect are multiples of 80. The last test
 * kills a forked game again and again and compares the gems with the payments in the book.
 */
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveFiles.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdsEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/services/IapHelper.h"
#include "game/services/SessionProperties.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopProducts.h"
#include "game/shop/ShopProperties.h"
#include "game/tables/ConfigTest.h"
#include "platform/PriceList.h"

namespace game {
namespace {

using engine::Value;
namespace Saved = PlayerPrefsProperties;

// What the store of play money remembers.
Value ReadBook() {
  const std::string path = engine::Folders::Data() + "/billing.json";
  return engine::Files::IsFile(path) ? *engine::ReadJson(engine::Files::ReadText(path)) : Value(Value::Map());
}
void SetAnswer(const std::string& answer) {
  // The book is read, changed and written back, so that the payments in it survive a new answer.
  Value book = ReadBook();
  book["answer"] = answer;
  engine::Files::Write(engine::Folders::Data() + "/billing.json", engine::WriteJson(book));
}

constexpr const char* kShop = R"(
object Shop
  IAPManager
    iapCustomizeItems:
      - ProductID=com.brimvel.pebbleford.preregreward CustomizeID=16
)";

class IAPManagerTest : public ConfigTest {
 protected:
  void Restart(const std::string& answer = "buy") {
    End();
    Begin(answer);
  }
  void Begin(const std::string& answer) {
    framework::SaveDataHelper::Instance().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
    framework::SaveDataHelper::Instance().CheckAndFixSaveData();
    SetAnswer(answer);
    Start();
    shop = engine::Blueprint::Parse(kShop, "shop")->Copy().Find<IAPManager>();
    shop->Init();
    // The store needs some frames before it is ready and has told of open payments.
    RunFrames(3);
  }
  void Buy(const char* kind) {
    shop->Buy(ProductKind::Find(kind)->all().front(), "test");
    RunFrames(3);
  }
  static int Gems() { return SaveDataManager::Instance().CurrentGem(); }

  engine::FakeClock clock;
  engine::Ref<IAPManager> shop;
};

TEST_F(IAPManagerTest, EveryPaymentIsGrantedOnceHoweverTheStoreAnswers) {
  const struct {
    const char* answer;
    int days;  // until the last start
    int atOnce;
    int inTheEnd;
  } cases[] = {{"buy", 0, 80, 80},   {"cancel", 0, 0, 0},  {"fail", 0, 0, 0},
               {"silent", 0, 0, 80}, {"pending", 2, 0, 0}, {"pending", 6, 0, 80}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.answer);
    Restart(expected.answer);
    Buy(ShopProducts::kGems);
    EXPECT_EQ(Gems(), expected.atOnce);
    // Only silence leaves the purchase running; a cancelled, failed or pending one is over by now.
    EXPECT_EQ(shop->IsIapProcessing(), expected.answer == std::string("silent"));
    for (int start = 0; start < 3; ++start) {
      // A third of the days passes before each start: 2 days go by in steps of 16 hours, 6 days in
      // steps of 2 days. The pending payment is still open after 2 days and granted after 6.
      clock.Advance(engine::TimeSpan::FromDays(expected.days / 3.0));
      // The answer is "buy" from here on, but nothing is bought any more, so new gems can only
      // come from the first payment.
      Restart();
    }
    EXPECT_EQ(Gems(), expected.inTheEnd);
    TakeLog();
    End();
    // Save and book go together, or the next case would begin with the gems and payments of this
    // one.
    framework::SaveDataHelper::DeleteSaveFile();
    engine::Files::Delete(engine::Folders::Data() + "/billing.json");
  }
}

TEST_F(IAPManagerTest, AnswersBeforeTheStoreIsReady) {
  Start();
  shop = engine::Blueprint::Parse("object Shop\n  IAPManager\n", "shop")->Copy().Find<IAPManager>();
  shop->Init();
  // No frame has run since Init, so the store isn't ready. Its answer comes within the call, and
  // the purchase is over when Buy returns.
  shop->Buy(ProductKind::Find(ShopProducts::kGems)->all().front(), "test");
  EXPECT_FALSE(shop->IsIapProcessing());
  TakeLog();
}

TEST_F(IAPManagerTest, TheStoreAnswersForOtherWaresThanTheGameSells) {
  Restart();
  // Only "year" has a price. "week" gets an empty text, and its price falls back to the default of
  // 5.
  platform::PriceList::Set([](const std::string& id) { return id == "year" ? "$1.99" : ""; });
  IapHelper& store = IapHelper::Instance();
  EXPECT_TRUE(store.IsPriceReady());
  EXPECT_FLOAT_EQ(store.GetLocalizedPrice("year", 5), 1.99f);
  EXPECT_FLOAT_EQ(store.GetLocalizedPrice("week", 5), 5);
  std::string detail;
  const engine::Object caller;
  store.QueryProductDetail("year", {&caller, [&](const std::string& text) { detail = text; }});
  store.SubscribeProduct("week", "test");
  store.UpgradeSubscription("week", "year", "test");
  RunFrames(3);
  EXPECT_NE(detail.find("1.99"), std::string::npos) << detail;
  EXPECT_EQ(ReadBook()["payments"].Items().size(), 1u);
  EXPECT_EQ(ReadBook()["payments"].Items().front()["product"].To<std::string>(), "year");
}

TEST_F(IAPManagerTest, APaymentBringsWhatWasPromisedThoughTheTablesHaveChanged) {
  Restart("silent");
  Buy(ShopProducts::kGems);
  End();
  // The new row has 5 gems under another product id, so 80 can only come from the promise made
  // before.
  Apply({{"StoreGems", "pk_key,gems,product_id,iap_default_text\n0,5,another,$1.99\n"}});
  Restart();
  EXPECT_EQ(Gems(), 80);
}

TEST_F(IAPManagerTest, APackIsTheirsForGood) {
  Restart();
  const int gems = ProductKind::Find(ShopProducts::kStarterPack)->all().front().gems;
  Buy(ShopProducts::kStarterPack);
  EXPECT_EQ(Gems(), gems);
  EXPECT_EQ(SaveDataManager::Instance().CurrentRvTicket(), 40);
  EXPECT_TRUE(Saved::HasNoAds() && Saved::HasIap() && Saved::StarterPackIsPurchased());
  Restart();
  // The payment is still in the store's book, but its token is in the save, so the restart adds
  // nothing.
  EXPECT_EQ(Gems(), gems);
  End();
  // The tokens go with the save, so the same payment counts as new at the next start and is
  // granted again.
  framework::SaveDataHelper::DeleteSaveFile();  // the device was lost, the purchase isn't
  Restart();
  EXPECT_EQ(Gems(), gems);
}

TEST_F(IAPManagerTest, WhoeverHasPaidIsKnownByItInTheSaveOfWhatHeBought) {
  Restart();
  bool isKnown = false;
  framework::EventCenter::RegisterEvent<OnBoughtIapEvent>({&*shop, [&](OnBoughtIapEvent&) {
                                                             // Reads the file while the event is being handled:
                                                             // HasIap has to be in it already, since Complete
                                                             // posts the event after the save.
                                                             const auto save =
                                                                 framework::SaveFiles().Read("saveData");
                                                             isKnown = save.GetBool("HasIap", false);
                                                           }});
  Buy(ShopProducts::kGems);
  EXPECT_TRUE(isKnown);
}

TEST_F(IAPManagerTest, APackLeavesTheVideosOnThatSomebodyWithoutAdsHasChosen) {
  Restart();
  Buy(ShopProducts::kNoAds);
  EXPECT_FALSE(Saved::EnableRvAd());
  // The player turns the videos on again after the first purchase switched them off; the pack must
  // not undo that.
  Saved::EnableRvAd.Set(true);
  Buy(ShopProducts::kStarterPack);
  EXPECT_TRUE(Saved::EnableRvAd());
  EXPECT_TRUE(Saved::StarterPackIsPurchased());
}

TEST_F(IAPManagerTest, WhoeverWaitedForTheGameHasAHatFromTheFirstStartOn) {
  // This payment has no promise, so the hat is found by its product id in the list of kShop, with
  // 16 as its CustomizeID.
  engine::Files::Write(engine::Folders::Data() + "/billing.json",
                       R"({"payments": [{"product": "com.brimvel.pebbleford.preregreward", "token": "a"}]})");
  for (int start = 0; start < 2; ++start) {
    Restart();
    EXPECT_TRUE(Saved::UnlockedHeadIds().Contains(16));
    // The second start finds the token among the granted ones, and the count stays at 1.
    EXPECT_EQ(Saved::HardCurrencyPurchaseCount(), 1);
  }
}

// Comes before all others, while the process is small: that is forked many times faster.
using IAPManagerDeathTest = IAPManagerTest;

// The game buys as long as it lives. What was paid and what there is must agree after every start.
TEST_F(IAPManagerDeathTest, NoPaymentIsLostOrGrantedTwiceWhenTheGameIsKilled) {
  using Frames = std::atomic<int>;
  // Shared memory is seen by both processes after the fork. An ordinary variable would be copied,
  // and the parent would wait forever for the child's frames.
  void* shared = mmap(nullptr, sizeof(Frames), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Frames& frames = *new (shared) Frames(0);
  engine::Random moments(7);
  int paid = 0;
  for (int run = 0; run < 40; ++run) {
    // Set back before the fork, or the count of the last run would pass for a sign that the new
    // game is already buying.
    frames = 0;
    End();
    const pid_t game = fork();
    if (game == 0) {
      Begin("buy");
      // The child never leaves this loop; only the kill ends it.
      for (;; ++frames) {
        shop->Buy(ProductKind::Find(ShopProducts::kGems)->all().front(), "test");
        RunFrames();
      }
    }
    while (frames < 3) usleep(100);
    // The kill comes up to 10 milliseconds after the third frame was seen, so over the runs it
    // hits different steps of a purchase. The fixed seed repeats the same delays.
    usleep(static_cast<useconds_t>(moments.Range(0, 10'000)));
    kill(game, SIGKILL);
    // The child has to be gone before the parent opens the same files.
    waitpid(game, nullptr, 0);
    Restart();
    paid = ReadBook()["count"].To<int>();
    // The restart has granted what was still open. With 3 payments in the book there must be 240
    // gems: 160 would be a lost payment, 320 one granted twice.
    ASSERT_EQ(Gems(), 80 * paid) << "in run " << run;
  }
  // More payments than runs show that the killed games were really buying.
  EXPECT_GT(paid, 40);
  munmap(shared, sizeof(Frames));
}

}  // namespace
}  // namespace game
