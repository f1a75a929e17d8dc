#include "game/boosts/RvBoostCashLoader.h"

#include <algorithm>
#include <array>

#include "game/growth/RvBoosterConfigTable.h"
#include "game/stage/AddressableLoadManager.h"

namespace game {
namespace {

const engine::Registered<RvBoostCashLoader> registeredRvBoostCashLoader;

}  // namespace

engine::FieldList<RvBoostCashLoader> RvBoostCashLoader::Fields() {
  using Loader = RvBoostCashLoader;
  return engine::Fields<&Loader::cashRef300, &Loader::cashRef600, &Loader::cashRef900,
                        &Loader::cashRef1200>();
}

size_t RvBoostCashLoader::SizeOf(int money) {
  constexpr int kStep = 300;
  return static_cast<size_t>(std::clamp((money - 1) / kStep, 0, 3));
}

void RvBoostCashLoader::OnStart() {
  const std::array looks{cashRef300, cashRef600, cashRef900, cashRef1200};
  AddressableLoadManager::Instance().LoadSceneObject(
      looks[SizeOf(RvBoosterConfigTable::GetRewardMoney())],
      {this, [this](const engine::Template& cash) { cash->Copy(&Owner()); }});
}

}  // namespace game
