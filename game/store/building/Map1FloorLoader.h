#pragma once

#include "game/stage/TemplateLoader.h"

namespace game {

// Lays the floor of the first store, which there are two plans for.
class Map1FloorLoader : public TemplateLoader {
 public:
  engine::TemplateRef map1FloorRef;
  engine::TemplateRef newMap1FloorRef;

  static auto Fields() {
    return engine::Fields<&Map1FloorLoader::map1FloorRef, &Map1FloorLoader::newMap1FloorRef>();
  }

  void OnStart() override;
};

}  // namespace game
