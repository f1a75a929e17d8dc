// Players who come back after a store got another plan: what they bought by the old one is theirs, and the
// store goes on with it.

#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "framework/SaveDataHelper.h"
#include "game/save/SaveDataManager.h"

namespace app {
namespace {

// Half of a store, in the order in which it used to be sold.
struct OldStore {
  game::MapName store;
  const char* nodes;
};

class OldPlan : public testing::TestWithParam<OldStore> {};

TEST_P(OldPlan, GoesOnWithWhatWasBought) {
  const engine::ScratchFolders folders;
  ArriveAtStore(folders.Path(), GetParam().store);
  const engine::LogCapture log;
  Session session({.isHeadless = true, .seed = 8, .dataFolder = folders.Path()});
  session.Run(2);
  for (const std::string_view node : engine::Split(GetParam().nodes, ' ')) {
    game::SaveDataManager::Instance().AddPlayerProperties(std::string(node));
  }
  framework::SaveDataHelper::Instance().DeleteKey("FollowedPlanChanges");
  session.Restart(60);
  session.Run(300);
  // His staff can do without him. Where they can't, everybody waits from the first minute on.
  EXPECT_LT(std::stod(*engine::Facts::Get("longest_wait")), 120);
  EXPECT_GT(std::stoi(*engine::Facts::Get("customers")), 0);
  EXPECT_EQ(log.Faults(), "");
}

// The second half needs rooms and machines that used to come later, or not at all.
INSTANTIATE_TEST_SUITE_P(
    HalfOf, OldPlan,
    testing::Values(OldStore{game::MapName::Map8_SushiRestaurant,
                             "8_1 8_2 8_3 8_4 8_6 8_5 8_7 8_8 8_9 8_10 8_11 8_12 8_15 8_13 8_14 8_16 8_17 "
                             "8_18 8_19 8_20"},
                    OldStore{game::MapName::Map9_JewelryStore,
                             "9_1 9_2 9_3 9_4 9_5 9_6 9_7 9_8 9_9 9_10 9_11 9_12 9_16 9_13 9_14 9_15 9_17"}),
    [](const auto& info) { return engine::EnumText(info.param.store); });

}  // namespace
}  // namespace app
