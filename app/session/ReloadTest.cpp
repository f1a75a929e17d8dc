// A busy store whose scenes start anew, as they do for a late configuration and for a save from elsewhere.

#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/quests/QuestEvents.h"
#include "game/stage/CleanReloadManager.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/CarProducer.h"
#include "game/store/stations/FoodCounter.h"

namespace app {
namespace {

using game::CarDeliveryManager;
using game::MapName;

constexpr int kFramesASecond = 10;

int Number(const char* fact) {
  return std::stoi(engine::Facts::Get(fact).value_or("0"));
}

// What each station has. What is carried begins anew, and so does what machines were fed and trucks brought.
using Goods = std::map<std::string, int>;
Goods GoodsInStore() {
  Goods goods;
  engine::World::Visit<game::ResourceProcessor>([&](const game::ResourceProcessor& station) {
    if (station.MaxProduceNum() > 0 && !dynamic_cast<const game::CarProducer*>(&station)) {
      goods[station.Owner().Name + " " + station.Key] = station.NumToSave();
    }
  });
  engine::World::Visit<game::FoodCounter>([&](const game::FoodCounter& counter) {
    for (const int itemId : counter.ConsumeTypes()) {
      goods[engine::Format("{0} {1}", counter.Key, itemId)] = counter.NumToSave(itemId);
    }
  });
  return goods;
}

// At other moments with --gtest_shuffle.
class AtAnyMoment : public testing::Test {
 protected:
  void Begin() {
    session_.emplace(Options{.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
    RunUntilStore();
  }
  void Run(double seconds) {
    for (double time = 0; time < seconds; time += 1.0 / kFramesASecond) {
      session_->RunFrame(1.0 / kFramesASecond);
      goodsAtStart.merge(GoodsInStore());  // which keeps what it knows already
    }
  }
  void RunUntilStore() {
    const auto isThere = [] {
      return engine::Facts::Get("loading") == "no" && engine::Facts::Get("scene")->starts_with("Map");
    };
    const double end = engine::Time::Now() + kPatience;
    do {
      Run(1);
    } while (!isThere() && engine::Time::Now() < end);
    ASSERT_TRUE(isThere()) << engine::Facts::Get("popup").value_or("");
  }
  // A little or a long time, and maybe a configuration comes meanwhile.
  void RunByChance() {
    Run(chance.Range(0, 2) == 0 ? chance.Range(0, 3) : chance.Range(3, 40));
    if (chance.Range(0, 3) == 0)
      framework::GlobalContext::Flight().DownloadFlight(-1, /*forceDownload=*/true);
  }
  void StartAnew() {
    game::CleanReloadManager::Instance().CleanReload();
    while (!GoodsInStore().empty()) Run(1.0 / kFramesASecond);
    goodsAtStart.clear();
    RunUntilStore();
  }

  const engine::ScratchFolders folders;
  const engine::LogCapture log;
  Goods goodsAtStart;  // before anything could grow or be carried away
  engine::Random chance{static_cast<uint64_t>(testing::UnitTest::GetInstance()->random_seed())};

 private:
  static constexpr double kPatience = 60;

  std::optional<Session> session_;
};

class Reload : public AtAnyMoment, public testing::WithParamInterface<MapName> {
 protected:
  Reload() {
    FinishStore(folders.Path(), GetParam());
    Begin();
    auto& office = game::HRSystemManager::Instance();
    while (const auto worker = office.GetNextLockedWorkerID()) office.UnlockWorker(*worker);
    framework::EventCenter::RegisterEvent<game::OnCustomerPayEvent>(
        {&listener_, [this](game::OnCustomerPayEvent& event) { earned_ += event.PaidMoney; }});
  }

  // What is in his purse, on the tables, and waits to be claimed, but for what came in since the start.
  int Capital() const {
    const CarDeliveryManager* cars = CarDeliveryManager::Instance();
    const int claim = cars && cars->IsCompleted(-1) ? cars->GetDeliveryValue(-1) : 0;
    return Number("money") + Number("table_money") + claim - earned_;
  }
  // There is a car, and it gets what it wants.
  void Deliver() {
    CarDeliveryManager* cars = CarDeliveryManager::Instance();
    if (!cars) return;
    if (!cars->IsCarDeliveryActive()) return cars->SendCarDeliveryImmediate();
    if (cars->IsCompleted(-1)) return;
    earned_ += cars->GetDeliveryValue(-1);
    cars->DebugFillDeliveryNeeds();
  }
  void FetchCashFrom(int table) {
    engine::World::Visit<game::MoneyPack>([&](const game::MoneyPack& pack) {
      if (table-- == 0) game::MainPlayerController::Instance()->Owner().SetPosition(pack.Owner().Position());
    });
  }

 private:
  const engine::Object listener_;
  int earned_ = 0;
};

TEST_P(Reload, TakesNothingAtWhateverMoment) {
  for (int reload = 0; reload < 8; ++reload) {
    if (chance.Range(0, 2) == 0) Deliver();
    FetchCashFrom(chance.Range(0, 4));
    RunByChance();
    const int before = Capital();
    const Goods goods = GoodsInStore();
    StartAnew();
    ASSERT_EQ(Capital(), before) << "after reload " << reload;
    for (const auto& [station, num] : goods) {
      EXPECT_EQ(goodsAtStart[station], num) << station << " after reload " << reload;
    }
  }
  EXPECT_EQ(log.Faults(), "");
}
INSTANTIATE_TEST_SUITE_P(, Reload,
                         testing::Values(MapName::Map1_FarmersMarket, MapName::Map2_Bakery,
                                         MapName::Map7_CandyStore));

// His first minutes are full of rides of the camera, arrows and things that are new.
TEST_F(AtAnyMoment, ANewcomerCanStartAnew) {
  Begin();
  for (int reload = 0; reload < 8; ++reload) {
    game::AutoPlaySetting::StartAutoPlay();
    RunByChance();
    const int before = Number("nodes");
    StartAnew();
    ASSERT_GE(Number("nodes"), before) << "after reload " << reload;
  }
  EXPECT_EQ(log.Faults(), "");
}

}  // namespace
}  // namespace app
