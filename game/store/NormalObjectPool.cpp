/*
 * Holds five pools of store objects behind one singleton and passes each fetch or return on to the
 * pool of its kind. The pools are built from the template references in OnCreated, and the owner
 * survives scene loads, so pooled objects can serve one store after another. Three events steer
 * clearing: SetClearPoolEnable(false) on entering the overworld, ClearPool once it is loaded,
 * SetClearPoolEnable(true) on leaving. A fetch names the object to place things below and answers
 * through a callback; a return hands the thing back together with this pool's owner.
 */
#include "game/store/NormalObjectPool.h"

#include "engine/picture/Particles.h"
#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"
#include "game/store/checkout/CheckoutBox.h"
#include "game/store/people/BasketTray.h"
#include "game/store/people/CustomerUIView.h"

namespace game {
namespace {

using engine::SceneObject;

const engine::Registered<NormalObjectPool> registeredNormalObjectPool;

// Handed to all five pools alike, so a change here reaches each of them.
constexpr int kClearInterval = 60;

}  // namespace

// Lives in this file so that the header gets by with forward declarations of the pooled types.
struct NormalObjectPool::Pools {
  explicit Pools(const NormalObjectPool& owner)
      : customerRequirementUI(owner.customerRequirementUIRef, kClearInterval),
        checkOutBox(owner.checkoutBoxRef, kClearInterval),
        basket(owner.basketRef, kClearInterval),
        unlockParticle(owner.unlockParticleRef, kClearInterval),
        guideArrow(owner.guideArrowRef, kClearInterval) {}

  // The pools differ in type, so `call` must accept any of them, as a lambda with `auto&` does. A
  // pool added to the struct needs its line here too, or the three overworld events pass it by.
  template <class Call>
  void ForEach(const Call& call) {
    call(customerRequirementUI);
    call(checkOutBox);
    call(basket);
    call(unlockParticle);
    call(guideArrow);
  }

  AddressableComponentPool<CustomerUIView> customerRequirementUI;
  AddressableComponentPool<CheckoutBox> checkOutBox;
  AddressableComponentPool<BasketTray> basket;
  AddressableComponentPool<engine::Particles> unlockParticle;
  AddressableSceneObjectPool guideArrow;
};

NormalObjectPool::NormalObjectPool() = default;
// Defined here, where Pools is complete: the unique_ptr could not delete it from the header, where
// the struct is only declared.
NormalObjectPool::~NormalObjectPool() = default;

void NormalObjectPool::OnCreated() {
  MonoSingleton::OnCreated();
  Owner().SurviveSceneLoads();
  // Pools reads the five references in its constructor, so they have to be set by now. Every fetch
  // and return goes through this pointer and needs OnCreated to have run.
  pools = std::make_unique<Pools>(*this);
}

void NormalObjectPool::OnStart() {
  using framework::EventCenter;
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &NormalObjectPool::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &NormalObjectPool::OnOverworldLoaded>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &NormalObjectPool::OnLeaveOverWorld>(this);
}

void NormalObjectPool::OnEnterOverWorld() {
  pools->ForEach([](auto& pool) { pool.SetClearPoolEnable(false); });
}
void NormalObjectPool::OnOverworldLoaded() {
  // Empties all five pools, while the enable flag stays false until the overworld is left.
  pools->ForEach([](auto& pool) { pool.ClearPool(); });
}
void NormalObjectPool::OnLeaveOverWorld() {
  pools->ForEach([](auto& pool) { pool.SetClearPoolEnable(true); });
}

void NormalObjectPool::FetchCustomerRequirementFromPool(SceneObject& target,
                                                        Answer<CustomerUIView> callback) {
  // The callback is moved on and not kept here; whether the answer comes at once or later is up to
  // the pool.
  pools->customerRequirementUI.FetchObjectFromPool(target, std::move(callback));
}
void NormalObjectPool::ReturnCustomerRequirementToPool(CustomerUIView& view) {
  pools->customerRequirementUI.ReturnObjectToPool(view, Owner());
}

void NormalObjectPool::FetchCheckoutBoxFromPool(SceneObject& target, Answer<CheckoutBox> callback) {
  pools->checkOutBox.FetchObjectFromPool(target, std::move(callback));
}
void NormalObjectPool::ReturnCheckoutBoxToPool(CheckoutBox& box) {
  pools->checkOutBox.ReturnObjectToPool(box, Owner());
}

void NormalObjectPool::FetchBasketFromPool(SceneObject& target, Answer<BasketTray> callback) {
  pools->basket.FetchObjectFromPool(target, std::move(callback));
}
void NormalObjectPool::ReturnBasketToPool(BasketTray& basket) {
  pools->basket.ReturnObjectToPool(basket, Owner());
}

void NormalObjectPool::FetchUnlockParticleFromPool(SceneObject& target, Answer<engine::Particles> callback) {
  pools->unlockParticle.FetchObjectFromPool(target, std::move(callback));
}
void NormalObjectPool::ReturnUnlockParticleToPool(engine::Particles& particle) {
  pools->unlockParticle.ReturnObjectToPool(particle, Owner());
}

void NormalObjectPool::FetchGuideArrowFromPool(SceneObject& target, Answer<SceneObject> callback) {
  pools->guideArrow.FetchObjectFromPool(target, std::move(callback));
}
void NormalObjectPool::ReturnGuideArrowToPool(SceneObject& arrow) {
  pools->guideArrow.ReturnObjectToPool(arrow, Owner());
}

}  // namespace game
