#pragma once

#include "engine/ui/Image.h"
#include "game/wardrobe/WardrobeObject.h"

namespace game {

// Shows a WardrobeObject in the interface, and keeps it as long as it is there itself. Each has a place of
// its own, a thousand units from the next one.
class WardrobeUi : public engine::Component {
 public:
  engine::TemplateRef objectRef;
  engine::Ref<engine::Image> renderImage;
  glm::vec3 startPosition{-1000, 0, 0};

  static engine::FieldList<WardrobeUi> Fields();

  static int currentObjectAmount();

  void OnDestroyed() override;

 protected:
  // Made at the first call. None when the template holds something else.
  template <class T>
  T* CreateWardorbeObject() {
    if (!object_) Create();
    return dynamic_cast<T*>(object_.Get());
  }

 private:
  void Create();

  engine::Ref<WardrobeObject> object_;
  int place_ = 0;  // counted from 1
};

}  // namespace game
