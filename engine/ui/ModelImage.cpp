/*
 * On creation, gives the image beside it the icon of the model; without an image it asks for none.
 */
#include "engine/ui/ModelImage.h"

#include "engine/picture/ModelIcon.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

const Registered<ModelImage> registeredModelImage;

}  // namespace

void ModelImage::OnCreated() {
  if (auto* image = Find<Image>()) image->SetTexture(GetModelIcon(Model.text, Pixels));
}

}  // namespace engine
