/*
 * Hands out customers by type and takes them back, with the pooling itself done by the base class.
 * The templates are entered by type on creation, and a pool is found or made when somebody of its
 * type is asked for.
 */
#include "game/store/people/CustomerPool.h"

#include "game/store/people/CustomerController.h"

namespace game {
namespace {

const engine::Registered<CustomerPool> registeredCustomerPool;

}  // namespace

void CustomerPool::OnCreated() {
  MonoSingleton::OnCreated();
  Owner().SurviveSceneLoads();
  AddRefs(customerRefs, &CustomerRef::CustomerType, &CustomerRef::ObjectRef);
}

void CustomerPool::FetchCustomerFromPool(CustomerType type, engine::SceneObject& parent,
                                         bool isInRestaurant) {
  Pool* pool = FindOrMakePool(type);
  // Without a pool for the type nobody comes, and the caller isn't told.
  if (!pool) return;
  pool->FetchObjectFromPool(parent, {this, [isInRestaurant](CustomerController& customer) {
                                       // Must be set before Init, which begins the visit and may
                                       // depend on it.
                                       customer.IsInRestaurant = isInRestaurant;
                                       customer.Init();
                                     }});
}

void CustomerPool::ReturnCustomerToPool(CustomerType type, CustomerController& customer) {
  Return(type, customer);
}

}  // namespace game
