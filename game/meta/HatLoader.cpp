#include "game/meta/HatLoader.h"

#include "engine/picture/Model.h"
#include "game/meta/CustomizeManager.h"

namespace game {
namespace {

const engine::Registered<HatLoader> registered;

}  // namespace

void HatLoader::SetHat(int id, engine::Callback<> callback) {
  if (id == currId && CurrCustom()) return;
  currId = id;
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  LoadCustom(catalogue ? catalogue->GetHeadModelRef(id) : engine::TemplateRef(), std::move(callback));
}

void HatLoader::FitToHead() {
  for (engine::Model* part : Owner().FindAll<engine::Model>()) part->FindWearer();
}

}  // namespace game
