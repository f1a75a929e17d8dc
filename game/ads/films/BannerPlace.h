#pragma once

#include "engine/scene/Component.h"

namespace game {

// A place for the banner, which stands in for one of an advertising network: a page of the folder `banners`,
// and the next one each time that another is due.
class BannerPlace : public engine::Component {
 public:
  static engine::FieldList<BannerPlace> Fields() { return {}; }

  // At all places; once more for the next one.
  static void Show(bool isShown);

  void OnEnabled() override { Turn(); }

 private:
  void Turn();

  engine::Ref<engine::SceneObject> page_;
  int number_ = 0;  // of the page
};

}  // namespace game
