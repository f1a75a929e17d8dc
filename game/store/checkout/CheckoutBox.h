#pragma once

#include <map>
#include <vector>

#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"

namespace game {

class CustomerController;

// The box into which a register packs what somebody has bought.
class CheckoutBox : public engine::Component {
 public:
  engine::Ref<engine::Animator> _animator;  // of the lid, open by the flag "isOpen"
  // For devices that play no animations: the parts of the lid, and how each is turned.
  std::vector<engine::Ref<engine::SceneObject>> boxCovers;
  std::vector<glm::vec3> boxCoverOpenAngles;
  std::vector<glm::vec3> boxCoverCloseAngles;

  static engine::FieldList<CheckoutBox> Fields();

  // Flies something that he holds into the box.
  void MoveCustomerItemToInsideBox(const CustomerController& customer, int itemId, engine::SceneObject& item);
  void PlayCloseBoxAnim();
  void Reset() { inBoxItemNum.clear(); }

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void SetOpen(bool isOpen);

  std::map<int, int> inBoxItemNum;
};

}  // namespace game
