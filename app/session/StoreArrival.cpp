#include "app/session/StoreArrival.h"

#include "app/session/Session.h"
#include "engine/scene/Facts.h"
#include "game/tables/config/MapUnlockConfigTable.h"
#include "game/tables/save/PlayerPrefsProperties.h"
#include "game/tables/save/SaveDataManager.h"

namespace app {

using game::MapName;
using Saved = game::PlayerPrefsProperties;

void ArriveAtStore(const std::string& dataFolder, MapName store) {
  constexpr double kLongestStart = 30;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = dataFolder});
  for (double time = 0; !engine::Facts::Get("nodes"); time += Session::kFrame) {
    if (time > kLongestStart) throw std::runtime_error("no store opens");
    session.RunFrame();
  }
  auto& save = game::SaveDataManager::Instance();
  for (int map = 0; map < static_cast<int>(store); ++map) {
    const auto rows = game::MapUnlockConfigTable::GetUnlockConfigDataList(static_cast<MapName>(map));
    if (!rows) continue;
    for (const auto& node : *rows) save.AddPlayerProperties(node->NodeKey);
    save.UnlockMap(static_cast<MapName>(map));
  }
  save.UnlockMap(store);
  save.SetMoneyAmount(0);
  if (store != MapName::Map1_FarmersMarket) {
    Saved::IsTakenMoneyFromCashRegister.Set(true);  // the end of the first steps
    Saved::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
  }
  Saved::CurrentMap.Set(store);
  session.Run(2);  // some of it is saved a little later
}

}  // namespace app
