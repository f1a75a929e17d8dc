/*
 * Declares the single access point from which a store borrows its recurring small objects and to
 * which it gives them back. Fetches and returns come in pairs, one pair for each template
 * reference, and what was fetched through one pair must go back through the same one. The pools
 * themselves stay hidden behind a pointer.
 */
#pragma once

#include "game/stage/AddressableObjectPool.h"
#include "game/stage/MonoInstance.h"

namespace engine {
// Used only by reference in this header, so the name is enough.
class Particles;
}

namespace game {

class BasketTray;
class CheckoutBox;
class CustomerUIView;

// The small things of a store that come and go. It outlives the stores. Everything is handed over below
// `target`, as AddressableObjectPool does it.
class NormalObjectPool : public MonoSingleton<NormalObjectPool> {
 public:
  // The callback receives a reference, not a pointer, so it has no null to test for.
  template <class T>
  using Answer = engine::Answer<T&>;

  engine::TemplateRef customerRequirementUIRef;
  engine::TemplateRef checkoutBoxRef;
  engine::TemplateRef basketRef;
  engine::TemplateRef unlockParticleRef;
  engine::TemplateRef guideArrowRef;

  // A new template reference has to be listed here as well as declared, or the engine does not
  // know of it.
  static auto Fields() {
    return engine::Fields<&NormalObjectPool::customerRequirementUIRef, &NormalObjectPool::checkoutBoxRef,
                          &NormalObjectPool::basketRef, &NormalObjectPool::unlockParticleRef,
                          &NormalObjectPool::guideArrowRef>();
  }

  NormalObjectPool();
  ~NormalObjectPool() override;

  void FetchCustomerRequirementFromPool(engine::SceneObject& target, Answer<CustomerUIView> callback);
  void ReturnCustomerRequirementToPool(CustomerUIView& view);

  void FetchCheckoutBoxFromPool(engine::SceneObject& target, Answer<CheckoutBox> callback);
  void ReturnCheckoutBoxToPool(CheckoutBox& box);

  void FetchBasketFromPool(engine::SceneObject& target, Answer<BasketTray> callback);
  void ReturnBasketToPool(BasketTray& basket);

  void FetchUnlockParticleFromPool(engine::SceneObject& target, Answer<engine::Particles> callback);
  void ReturnUnlockParticleToPool(engine::Particles& particle);

  void FetchGuideArrowFromPool(engine::SceneObject& target, Answer<engine::SceneObject> callback);
  void ReturnGuideArrowToPool(engine::SceneObject& arrow);

  void OnCreated() override;
  void OnStart() override;

 private:
  void OnEnterOverWorld();
  void OnOverworldLoaded();
  void OnLeaveOverWorld();

  // Only declared here, which is why the constructor and destructor are defined in the source
  // file.
  struct Pools;
  std::unique_ptr<Pools> pools;
};

}  // namespace game
