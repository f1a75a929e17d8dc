#pragma once

#include "engine/picture/Model.h"
#include "engine/ui/RectPart.h"

namespace engine {

// Lets the image of its object show a model by itself, as the icons of goods are.
class ModelImage : public RectPart {
 public:
  ModelName Model;
  int Pixels = 256;  // a side

  static auto Fields() { return engine::Fields<&ModelImage::Model, &ModelImage::Pixels>(); }

  void OnCreated() override;
};

}  // namespace engine
