#pragma once

#include "game/stage/PoolOwner.h"
#include "game/terms/CustomerType.h"

namespace game {

class CustomerController;

struct CustomerRef {
  game::CustomerType CustomerType{};
  engine::TemplateRef ObjectRef;

  static auto Fields() { return engine::Fields<&CustomerRef::CustomerType, &CustomerRef::ObjectRef>(); }
};

// The customers that are in no store at the moment. It outlives the stores.
class CustomerPool : public PoolOwner<CustomerPool, CustomerType, CustomerController> {
 public:
  std::vector<CustomerRef> customerRefs;

  static auto Fields() { return engine::Fields<&CustomerPool::customerRefs>(); }

  // Sends somebody of that type to `parent`, where the visit begins.
  void FetchCustomerFromPool(CustomerType type, engine::SceneObject& parent, bool isInRestaurant);
  void ReturnCustomerToPool(CustomerType type, CustomerController& customer);

  void OnCreated() override;
};

}  // namespace game
