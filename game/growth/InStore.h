#pragma once

#include <string>

#include "engine/base/Object.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/PerRun.h"

namespace game {

// Who stands in the store, by the key of his node, which whoever comes there says himself. Rows of tables ask
// for him here instead of remembering him: each update of the configuration brings new ones.
template <class T>
class InStore {
 public:
  // None while he isn't there.
  static T* Find(const std::string& nodeKey) {
    const engine::Ref<T>* found = objects->Find(nodeKey);
    return found ? found->Get() : nullptr;
  }
  static void Set(const std::string& nodeKey, engine::Ref<T> object) {
    (*objects)[nodeKey] = std::move(object);
  }

 private:
  static inline engine::PerRun<engine::OrderedMap<std::string, engine::Ref<T>>> objects;
};

}  // namespace game
