/*
 * At its start, loads one of two floor templates, as the feature switch decides.
 */
#include "game/shell/Map1FloorLoader.h"

#include "game/tables/config/EnableFeatureTable.h"

namespace game {
namespace {

const engine::Registered<Map1FloorLoader> registered;

}  // namespace

void Map1FloorLoader::OnStart() {
  Load(EnableFeatureTable::EnableMap1NewFloorPlan() ? newMap1FloorRef : map1FloorRef);
}

}  // namespace game
