#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/HeldAsset.h"

namespace game {

// Shows one model where its object stands: something that a character wears.
class CustomLoader : public engine::Component {
 public:
  static engine::FieldList<CustomLoader> Fields() { return {}; }

  engine::SceneObject* CurrCustom() const { return currCustom.Get(); }
  bool IsComing() const { return isComing_; }  // the one asked for last

  void OnDestroyed() override { CheckIfReleaseCustom(); }

 protected:
  // In place of the last one. The callback comes in any case, but not for a model that another one has
  // overtaken on its way.
  void LoadCustom(const engine::TemplateRef& model, engine::Callback<> loadCallback);
  void CheckIfReleaseCustom();

 private:
  engine::Ref<engine::SceneObject> currCustom;
  engine::HeldTemplate model_;
  bool isComing_ = false;
};

}  // namespace game
