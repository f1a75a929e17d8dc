#include "game/store/stations/FieldPicture.h"

#include "engine/picture/Sprite.h"
#include "game/store/building/InGameDataManager.h"

namespace game {
namespace {

const engine::Registered<FieldPicture> registeredFieldPicture;

}  // namespace

void FieldPicture::OnStart() {
  picture_.Load(InGameDataManager::GetResourceImage(itemId),
                {this, [this](const engine::Loaded<engine::Icon>& picture) {
                   if (auto* sprite = Find<engine::Sprite>()) sprite->SetTexture(picture->model);
                 }});
}

}  // namespace game
