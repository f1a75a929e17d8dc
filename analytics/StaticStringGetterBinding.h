#pragma once

#include <functional>
#include <string>

#include "engine/base/Value.h"

namespace analytics {

// Lets content name a function that gives a text. The code says which ones there are:
//
//   StaticStringGetterBinding::Offer("IAPManager", "GetCurrentProductID", [] { return ...; });
struct StaticStringGetterBinding {
  using Getter = std::function<engine::Value()>;

  std::string declaringTypeAssemblyQualifiedName;
  std::string staticGetterMethodName;
  static auto Fields() {
    return engine::Fields<&StaticStringGetterBinding::declaringTypeAssemblyQualifiedName,
                          &StaticStringGetterBinding::staticGetterMethodName>();
  }

  // For this run.
  static void Offer(const std::string& type, const std::string& method, Getter getter);

  // False with a sentence when the binding leads nowhere.
  bool TryGetString(std::string& value, std::string& error) const;
};

}  // namespace analytics
