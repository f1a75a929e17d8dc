#pragma once

#include <memory>

#include "engine/base/Object.h"
#include "engine/base/PerRun.h"

namespace framework {

// The base of every service that is no scene component: made when first asked for, alive until the run ends.
//
//   class ServerTime : public Singleton<ServerTime> { ... };
//   ServerTime::Instance().Synchronise();
template <class T>
class Singleton : public engine::Object {
 public:
  // The service is in its place before it is set up: a set-up that asks for its own service gets it.
  static T& Instance() {
    if (!*instance) Begin();
    return **instance;
  }

 protected:
  Singleton() = default;
  virtual void Initialize() {}

 private:
  [[gnu::cold]] static void Begin() {
    *instance = std::make_unique<T>();
    Singleton& service = **instance;
    service.Initialize();
  }

  static inline engine::PerRun<std::unique_ptr<T>> instance;
};

}  // namespace framework
