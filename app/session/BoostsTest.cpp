// What can be had for a video in a store: that it works, and that whoever has paid gets it once, whatever
// happens.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Playthrough.h"
#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AdsManager.h"
#include "game/boosts/AtmAds.h"
#include "game/boosts/BoostOfferPopup.h"
#include "game/boosts/LEAtmAds.h"
#include "game/boosts/RvBoostObject.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/boosts/RvOverstockBoostPopup.h"
#include "game/comeback/ComebackRewardPopup.h"
#include "game/growth/RunningBoosts.h"
#include "game/growth/RvOverstockBoostRemainTimeManager.h"
#include "game/popups/UIManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/Offers.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/RvOverstockboostUIController.h"
#include "game/store/stations/Shelf.h"
#include "game/terms/PopUpType.h"
#include "game/wallet/Wallet.h"

namespace app {
namespace {

namespace fs = std::filesystem;
using game::CurrencyType;
using game::RunningBoosts;
using game::RvBoosterType;
using game::Wallet;

constexpr RvBoosterType kSpeed = RvBoosterType::MOVE_MENT_SPEED;

class Boosts : public testing::Test {
 protected:
  Boosts() {
    fs::remove_all(folder_);
    FinishStore(folder_ / "first", game::MapName::Map1_FarmersMarket);
    Play("first");
    game::PlayerPrefsProperties::EnableRvAd.Set(false);  // tickets alone pay
    const Wallet tickets = Wallet::Of(CurrencyType::RvTicket);
    tickets.TrySpend(tickets.Amount(), true);
  }
  ~Boosts() override {
    EXPECT_EQ(log_.Faults(), "");
    session_.reset();
    fs::remove_all(folder_);
  }

  void Play(const std::string& data) {
    session_.reset();
    data_ = data;
    session_.emplace(Options{.isHeadless = true, .seed = 1, .dataFolder = folder_ / data});
    Until([] { return engine::Facts::Get("loading") == "no" && game::MainPlayerController::Instance(); });
    Run(6);  // whatever is shown on arrival
    if (auto* gift = dynamic_cast<game::ComebackRewardPopup*>(game::BasePopup::LastOpened())) {
      gift->OnClickClaimButton();
      Run(3);
    }
    PutPopupsAway();
  }
  void PutPopupsAway() {
    for (int i = 0; i < 5 && game::BasePopup::IsAnyPopupOpened(); ++i, Run(2))
      game::BasePopup::CloseLastPopup();
    ASSERT_FALSE(game::BasePopup::IsAnyPopupOpened());
    game::Offers::Instance()
        ->StopAllTasks();  // what else is due would come minutes later, and lie over the store
  }
  // Ends the game as the system does when it needs the memory: what isn't on the disk by now is lost.
  void Kill() {
    Run(0.3);
    framework::SaveDataHelper::Instance().SaveImmediate();  // the disk needs its time
    const std::string next = data_ + "x";
    fs::copy(folder_ / data_, folder_ / next, fs::copy_options::recursive);
    Play(next);
  }

  void Run(double seconds) { session_->Run(seconds); }
  template <class Condition>
  bool Until(const Condition& condition, double longest = 120) {
    for (double time = 0; time < longest; time += Session::kFrame) {
      if (condition()) return true;
      session_->RunFrame();
    }
    return false;
  }
  // The last step he walks, so that he stops there.
  void StopAt(const glm::vec3& place) {
    auto& player = game::MainPlayerController::Instance()->Owner();
    player.SetPosition(place + glm::vec3(0.4f, 0, 0));
    engine::Input::HoldStick(game::MainPlayerController::Instance()->StickTowards(place) * 0.3f);
    Run(0.1);
    engine::Input::HoldStick({});
    Run(0.3);
  }

  template <class T>
  static T* Find() {
    T* found = nullptr;
    engine::World::Visit<T>([&](T& thing) { found = &thing; });
    return found;
  }
  static game::BoostOfferPopup* Offer() {
    return dynamic_cast<game::BoostOfferPopup*>(game::BasePopup::LastOpened());
  }
  // Lays it down, and stops on it.
  bool OpenOffer(RvBoosterType type) {
    StopAt({0, 0, 0});
    game::RvBoostSpawnManager::Instance()->DebugSpawnBoost(type);
    Run(0.5);
    const auto* boost = Find<game::RvBoostObject>();
    if (!boost) return false;
    StopAt(boost->Owner().Position());
    return Until([] { return Offer(); }, 3);
  }
  static void GiveTickets(int count) { Wallet::Of(CurrencyType::RvTicket).Gain(count, true); }
  static int Money() { return game::SaveDataManager::Instance().CurrentMoney(); }

  engine::LogCapture log_;

 private:
  const fs::path folder_ = fs::path(testing::TempDir()) / ("boosts-test-" + std::to_string(getpid()));
  std::string data_;
  std::optional<Session> session_;
};

TEST_F(Boosts, OnTheFloorAreBoughtOnceLastTheirTimeAndRest) {
  ASSERT_TRUE(OpenOffer(kSpeed));
  Offer()->Pay(game::RvPayment::Ticket);  // without a ticket
  Run(1);
  ASSERT_TRUE(Offer());
  EXPECT_EQ(RunningBoosts::Instance().SecondsLeft(kSpeed), 0);

  GiveTickets(2);
  Offer()->Pay(game::RvPayment::Video);
  Run(2);
  EXPECT_FALSE(Offer());
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 1);
  EXPECT_NEAR(RunningBoosts::Instance().SecondsLeft(kSpeed), 297, 2);
  EXPECT_EQ(Find<game::RvBoostObject>(), nullptr);

  const auto spawn = [&] {
    game::RvBoostSpawnManager::Instance()->DebugSpawnBoost(kSpeed);
    Run(0.5);
    const auto* boost = Find<game::RvBoostObject>();
    return boost && boost->type == kSpeed;
  };
  Wallet::Of(CurrencyType::RvTicket).TrySpend(1, true);  // nothing else is laid down meanwhile
  Run(290);
  EXPECT_EQ(engine::Facts::Get("boosts"), "MOVE_MENT_SPEED");
  EXPECT_FALSE(spawn());
  Run(15);
  EXPECT_EQ(engine::Facts::Get("boosts"), "none");
  EXPECT_FALSE(spawn());
  Run(60);
  EXPECT_TRUE(spawn());
}

TEST_F(Boosts, OnTheFloorStopNobodyWhoOnlySetsHisThumbDownAnew) {
  StopAt({0, 0, 0});
  game::RvBoostSpawnManager::Instance()->DebugSpawnBoost(kSpeed);
  Run(0.5);
  const auto* boost = Find<game::RvBoostObject>();
  ASSERT_TRUE(boost);
  const glm::vec3 place = boost->Owner().Position();
  auto& player = *game::MainPlayerController::Instance();
  player.Owner().SetPosition(place + glm::vec3(0.4f, 0, 0));
  const glm::vec2 way = player.StickTowards(place);
  for (const auto& stick : {way * 0.3f, glm::vec2(0), way}) {
    engine::Input::HoldStick(stick);
    Run(0.15);
  }
  Run(1);
  engine::Input::HoldStick({});
  EXPECT_FALSE(Offer());
  StopAt(place);
  EXPECT_TRUE(Until([] { return Offer(); }, 3));
}

TEST_F(Boosts, OnTheFloorLieWhereNobodyStandsForSomethingElse) {
  GiveTickets(1);
  const auto spawn = [&] {
    StopAt({-2, 0, -4});
    game::RvBoostSpawnManager::Instance()->DebugSpawnBoost(kSpeed);
    Run(0.5);
    return Find<game::RvBoostObject>();
  };
  const auto bringBin = +[](const glm::vec3& place) {
    engine::Blueprint::GetTemplate("store/trash-bin")->Copy({.position = place + glm::vec3(3, 0, 0)});
  };
  const auto bringQueue = +[](const glm::vec3& place) {
    auto& spot = engine::SceneObject::Create("Queue");
    spot.SetPosition(place + glm::vec3(1.5f, 0, 0));
    spot.Add<game::CustomerPoint>().customerPointDetails = {{&spot}};
  };
  for (const auto& bring : {bringBin, bringQueue}) {
    const auto* boost = spawn();
    ASSERT_TRUE(boost) << "there are other places";
    const glm::vec3 place = boost->Owner().Position();
    bring(place);
    Run(1);
    EXPECT_FALSE(Find<game::RvBoostObject>());
    EXPECT_FALSE(game::RvBoostObject::CanLieAt(place));
    game::RvBoostSpawnManager::Instance()->DebugEndRest(kSpeed);
  }
}

TEST_F(Boosts, OnTheFloorLieAFewStepsFromWhatThePlayerCanBuy) {
  const auto pads = game::UnlockPlot::UnlockPlots();
  ASSERT_FALSE(pads.empty());
  const glm::vec3 twoStepsAway = pads.front()->Owner().Position() - glm::vec3(0, 0, 5);
  const Wallet money = Wallet::OfStore();
  money.TrySpend(money.Amount(), true);
  EXPECT_TRUE(game::RvBoostObject::CanLieAt(twoStepsAway));
  game::SaveDataManager::Instance().ChangeMoneyAmount(1'000'000);
  EXPECT_FALSE(game::RvBoostObject::CanLieAt(twoStepsAway));
}

// He may have stumbled into it.
TEST_F(Boosts, LeaveThePlayerInPeaceWhenTheirOfferIsClosed) {
  GiveTickets(1);
  Run(70);
  PutPopupsAway();
  ASSERT_TRUE(OpenOffer(kSpeed));
  Offer()->OnClickCloseButton();
  Run(1);
  EXPECT_LT(std::stod(*engine::Facts::Get("peace")), 2);
}

TEST_F(Boosts, ThatWereBoughtGoOnAfterTheGameWasKilled) {
  GiveTickets(2);
  ASSERT_TRUE(OpenOffer(kSpeed));
  Offer()->Pay(game::RvPayment::Video);
  Kill();
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 1);
  EXPECT_NEAR(RunningBoosts::Instance().SecondsLeft(kSpeed), 295, 6);
  Run(100);
  Kill();
  EXPECT_NEAR(RunningBoosts::Instance().SecondsLeft(kSpeed), 188, 12);

  const int money = Money();
  ASSERT_TRUE(OpenOffer(RvBoosterType::MONEY));
  Offer()->Pay(game::RvPayment::Video);
  Kill();
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 0);
  EXPECT_EQ(Money(), money + 300);

  for (const RvBoosterType type : {RvBoosterType::MONEY_EARNED_FROM_SALES, RvBoosterType::WORKER_SPEED,
                                   RvBoosterType::EXTRA_CUSTOMERS}) {
    GiveTickets(1);
    ASSERT_TRUE(OpenOffer(type)) << engine::EnumText(type);
    Offer()->Pay(game::RvPayment::Video);
    Kill();
    EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 0) << engine::EnumText(type);
    EXPECT_GT(RunningBoosts::Instance().SecondsLeft(type), 30) << engine::EnumText(type);
  }
}

TEST_F(Boosts, FillAnEmptyShelfAndKeepItFull) {
  GiveTickets(2);
  game::Shelf* empty = nullptr;
  const auto isWaitedAt = [&] {
    engine::World::Visit<game::Shelf>([&](game::Shelf& shelf) {
      if (shelf.customerNum > 1) empty = &shelf;
    });
    return empty;
  };
  ASSERT_TRUE(Until(isWaitedAt, 240));
  empty->rvOverstockboostUIController->ShowUI();  // here so few meet at one shelf that it comes rarely
  const int good = empty->ProduceItemId;
  const auto shelf = [good] { return game::ProcessorsManager::Instance()->GetActiveShelf(good); };
  const auto supply = [good] {
    return game::RvOverstockBoostRemainTimeManager::Instance().IsOverstockBoostActivated(good);
  };
  StopAt(shelf()->GetWorkerPoint(-1));
  ASSERT_TRUE(Until([] { return Offer(); }, 5));
  const auto& popup = dynamic_cast<const game::RvOverstockBoostPopup&>(*Offer());
  EXPECT_EQ(popup.timerText->Text, shelf()->rvOverstockboostUIController->timerText->Text);
  Offer()->Pay(game::RvPayment::Video);
  Run(0.5);
  EXPECT_TRUE(shelf()->IsFullConsumed());
  EXPECT_FALSE(supply());

  Kill();  // while the goods are on their way
  EXPECT_TRUE(supply());
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 1);
  Run(200);
  EXPECT_TRUE(supply());
  EXPECT_TRUE(shelf()->IsFullConsumed());
  Run(110);
  EXPECT_FALSE(supply());
}

TEST_F(Boosts, OfACashMachineComeAgainAndAgain) {
  const auto isReady = [] { return engine::Facts::Get("atm") == "ready"; };
  Run(70);
  PutPopupsAway();
  EXPECT_FALSE(isReady());  // there is nothing to pay it with
  GiveTickets(2);
  ASSERT_TRUE(Until(isReady, 3));
  const int money = Money();
  const int reward = std::stoi(*engine::Facts::Get("atm_money"));
  StopAt(Find<game::AtmAds>()->PathingTransform()->Position());
  EXPECT_EQ(Money(), money);
  Run(3);
  EXPECT_EQ(Money(), money + reward);
  EXPECT_FALSE(isReady());
  Run(8);
  EXPECT_FALSE(isReady());
  Run(3);
  EXPECT_TRUE(isReady());  // and he still stands there
  Run(3.5);
  EXPECT_EQ(Money(), money + 2 * reward);
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 0);
}

// It has no other film yet, and he still stands there.
TEST_F(Boosts, OfACashMachineComeBackAfterAFilmThatWasClosedEarly) {
  game::PlayerPrefsProperties::EnableRvAd.Set(true);
  const auto isReady = [] { return engine::Facts::Get("atm") == "ready"; };
  const auto isWatching = [] { return game::AdsManager::Instance().IsPlayingAd(); };
  ASSERT_TRUE(Until(isReady));
  const int money = Money();
  StopAt(Find<game::AtmAds>()->PathingTransform()->Position());
  EXPECT_EQ(engine::Facts::Get("menu"), "locked");
  ASSERT_TRUE(Until(isWatching, 5));
  Run(3);
  EXPECT_EQ(engine::Input::Tap("FilmScreen/Close"), "");
  ASSERT_TRUE(Until([&] { return !isWatching(); }, 2));
  EXPECT_FALSE(isReady());
  EXPECT_EQ(engine::Facts::Get("menu"), "free");
  ASSERT_TRUE(Until(isWatching, 8));
  ASSERT_TRUE(Until([&] { return !isWatching(); }, 20));
  EXPECT_GT(Money(), money);
}

// Before that nobody could tell what it is for.
TEST_F(Boosts, OfACashMachineBeginWithItsArrival) {
  Play("new");
  const auto isThere = [] { return Find<game::AtmAds>()->animator->IsRunning(); };
  Run(2);
  EXPECT_FALSE(isThere());
  game::SaveDataManager::Instance().AddPlayerProperties(game::AdConfigTable::AtmUnlockPlot());
  framework::EventCenter::PostEvent<game::OnUnlockAtmEvent>();
  GiveTickets(1);
  Run(2);
  EXPECT_FALSE(isThere());
  ASSERT_TRUE(Until([] { return engine::Facts::Get("atm") == "ready"; }));
  EXPECT_TRUE(isThere());
  ASSERT_TRUE(Until([] { return engine::Facts::Get("atm") == "dark"; }));
  EXPECT_TRUE(isThere());
}

// It has become ready while the player stood there and looked at something else.
TEST_F(Boosts, OfACashMachineWaitForTheLastPopup) {
  GiveTickets(1);
  StopAt(Find<game::AtmAds>()->PathingTransform()->Position());
  game::UIManager::Instance()->OpenPopUp(game::PopUpType::Settings);
  ASSERT_TRUE(Until([] { return engine::Facts::Get("atm") == "ready"; }));
  const int money = Money();
  Run(5);
  EXPECT_EQ(Money(), money);
  game::BasePopup::CloseLastPopup();
  Run(4.5);
  EXPECT_GT(Money(), money);
}

TEST_F(Boosts, OfTheEnergyMachineRestAndItRemembersUntilWhen) {
  constexpr glm::vec3 kPlace{0, 0, -3};
  const auto build = [&] {
    engine::Blueprint::GetTemplate("boosts/energy-machine")->Copy({.position = kPlace});
    return game::LEAtmAds::Instance();
  };
  GiveTickets(2);
  const auto* machine = build();
  ASSERT_TRUE(Until([&] { return machine->IsAtmReady(); }, 6));
  StopAt(machine->PathingTransform()->Position());
  Run(3.5);
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 1);
  EXPECT_FALSE(machine->IsAtmReady());
  StopAt(kPlace + glm::vec3(0, 0, 8));
  Run(100);
  EXPECT_FALSE(machine->IsAtmReady());

  Kill();
  machine = build();
  Run(10);
  EXPECT_FALSE(machine->IsAtmReady());
  Run(300);
  EXPECT_TRUE(machine->IsAtmReady());

  framework::EventCenter::PostEvent(game::NoAdsEvent{});  // he has bought it where he stands
  Run(5);
  EXPECT_TRUE(machine->IsAtmReady());
  log_.Clear();  // outside an event nobody keeps the energy
}

// Whatever appears is taken as soon as it lies there: all of them at once, until the store is whole.
TEST(BoostsWithoutEnd, KeepTheFirstStoreGrowing) {
  constexpr int kFramesASecond = 10;
  constexpr int kMinutes = 40;
  constexpr double kMinute = 60;
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  Playthrough game(session, kFramesASecond);
  int taken = 0;
  int takenLately = 0;
  for (int minute = 0; minute < kMinutes; ++minute) {
    for (int part = 0; part < 12; ++part) {
      game.Run(5);
      Wallet::Of(CurrencyType::RvTicket).Gain(1, true);  // there is always something to pay with
      std::vector<RvBoosterType> types;
      engine::World::Visit<game::RvBoostObject>([&](const auto& boost) {
        if (RunningBoosts::Instance().SecondsLeft(boost.type) == 0) types.push_back(boost.type);
      });
      for (const RvBoosterType type : types) game::RvBoostSpawnManager::GetBoostReward(type);
      taken += static_cast<int>(types.size());
      if (minute >= kMinutes - 10) takenLately += static_cast<int>(types.size());
    }
  }
  EXPECT_GE(taken, 20);
  EXPECT_GE(takenLately, 3);
  EXPECT_LT(game.LongestGap(10 * kMinute), 3 * kMinute);
  EXPECT_EQ(game.Stuck(), "");
}

TEST_F(Boosts, ThankForACommercialBreak) {
  const auto isFree = [] { return engine::Facts::Get("stick") == "free"; };
  const int money = Money();
  game::OnInterstitialSuccess success;
  framework::EventCenter::PostEvent(success);
  EXPECT_GE(Money(), money + 25);
  EXPECT_FALSE(isFree());
  Run(0.3);
  EXPECT_TRUE(isFree()) << "he waits for nobody's thanks";

  framework::EventCenter::PostEvent(success = {});
  game::CleanReloadManager::Instance().CleanReload();
  ASSERT_TRUE(Until([] { return engine::Facts::Get("loading") == "no"; }));
  Run(6);
  PutPopupsAway();
  EXPECT_TRUE(isFree()) << "nobody is left who would let him go";
}

}  // namespace
}  // namespace app
