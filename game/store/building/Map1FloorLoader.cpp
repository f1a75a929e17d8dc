/*
 * Picks one of two floor templates by a switch in the feature table and loads it at start.
 */
#include "game/store/building/Map1FloorLoader.h"

#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

const engine::Registered<Map1FloorLoader> registeredMap1FloorLoader;

}  // namespace

void Map1FloorLoader::OnStart() {
  Load(EnableFeatureTable::EnableMap1NewFloorPlan() ? newMap1FloorRef : map1FloorRef);
}

}  // namespace game
