#pragma once

#include <any>
#include <typeindex>
#include <unordered_map>

#include "engine/base/Object.h"
#include "engine/base/PerRun.h"

namespace framework {

// Objects that can be found by their type for as long as they are registered. An entry may hold none, which
// is then what is found.
class ServiceLocator {
 public:
  static ServiceLocator& Default() { return *shared; }

  template <class T>
  T* GetService(T* defaultValue = nullptr) const {
    const auto found = services_.find(typeid(T));
    return found == services_.end() ? defaultValue : std::any_cast<engine::Ref<T>>(found->second).Get();
  }

  // None takes an earlier entry away.
  template <class T>
  void RegisterService(T* value) {
    if (value || !services_.contains(typeid(T))) {
      services_.insert_or_assign(typeid(T), engine::Ref<T>(value));
    } else {
      UnregisterService<T>();
    }
  }

  template <class T>
  void UnregisterService() {
    services_.erase(typeid(T));
  }

 private:
  static inline engine::PerRun<ServiceLocator> shared;

  std::unordered_map<std::type_index, std::any> services_;
};

}  // namespace framework
