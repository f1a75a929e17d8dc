/*
 * Checks how services are made, found and let go, and that a callback is used up by its call.
 * ResetStatics() ends a run, so one test can go through several. The shop's own statics are plain
 * ones and keep their values across runs.
 */
#include <gtest/gtest.h>

#include "framework/ServiceLocator.h"
#include "framework/Singleton.h"
#include "framework/UtilityApi.h"

namespace framework {
namespace {

struct Shop : Singleton<Shop> {
  static inline int setUps = 0;
  static inline bool fails = false;
  Shop* seenInside = nullptr;

 protected:
  void Initialize() override {
    ++setUps;
    seenInside = &Instance();
    if (fails) throw std::runtime_error("closed");
  }
};

TEST(Singleton, IsInItsPlaceBeforeItIsSetUpAndGoneWithTheRun) {
  Shop& shop = Shop::Instance();
  EXPECT_EQ(shop.seenInside, &shop);
  EXPECT_EQ(Shop::setUps, 1);
  const engine::Ref<Shop> seen = &shop;
  engine::ResetStatics();
  EXPECT_FALSE(seen);

  Shop::fails = true;
  EXPECT_THROW(Shop::Instance(), std::runtime_error);
  // The failed set-up left the shop in its place, so this returns it without a second try and the
  // count stays at 2.
  Shop::Instance();
  EXPECT_EQ(Shop::setUps, 2);
  engine::ResetStatics();
}

TEST(ServiceLocator, AnEntryMayHoldNone) {
  ServiceLocator services;
  engine::Object first, other;
  EXPECT_EQ(services.GetService(&other), &other);
  services.RegisterService<engine::Object>(nullptr);
  // The entry exists and holds none, so the default isn't used.
  EXPECT_EQ(services.GetService(&other), nullptr);
  services.RegisterService(&first);
  EXPECT_EQ(services.GetService(&other), &first);
  services.RegisterService<engine::Object>(nullptr);
  EXPECT_EQ(services.GetService(&other), &other);
}

TEST(UtilityApi, ACallbackRunsOnceAndMayPutItselfBack) {
  int calls = 0;
  std::function<void(int)> callback;
  callback = [&](int by) {
    calls += by;
    // Put in place while the old one is running. The three calls add 1, 10 and nothing.
    callback = [&](int again) { calls += 10 * again; };
  };
  for (int i = 0; i < 3; ++i) UtilityApi::SafeCallback(callback, 1);
  EXPECT_EQ(calls, 11);
}

}  // namespace
}  // namespace framework
