/*
 * Switches the object's own camera on and returns the texture of 512 by 512 that it fills.
 */
#include "game/wardrobe/WardrobeObject.h"

namespace game {

std::shared_ptr<const engine::Texture> WardrobeObject::SetUICameraRender() {
  uiRenderingCamera->Owner().SetActive(true);
  return uiRenderingCamera->FillTexture({512, 512});
}

}  // namespace game
