#pragma once

#include <string>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/Type.h"

namespace engine {

class SceneObject;

// What content wants to happen when a button is pressed, or at another moment that a component offers: an
// operation of a component on some object. Names that don't exist are refused with the file.
//
//   Button
//     Clicked:
//       - On=ShopPanel Do=OnOpen With=3
struct Action {
  Ref<SceneObject> On;
  std::string Do;
  std::string With;

  static auto Fields() { return engine::Fields<&Action::On, &Action::Do, &Action::With>(); }

  // `given` is what the moment itself has to say; the action's own words come first.
  void Run(const std::string& given = {}) const;
  static void RunAll(const std::vector<Action>& actions, const std::string& given = {});
};

}  // namespace engine
