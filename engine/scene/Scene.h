#pragma once

#include <string>
#include <vector>

#include "engine/base/Object.h"

namespace engine {

class SceneObject;

// One loaded scene. Scenes come and go through `Scenes`.
class Scene : public Object {
 public:
  explicit Scene(std::string name) : Name(std::move(name)) {}

  const std::string Name;
  bool IsLoaded() const { return isLoaded_; }
  const std::vector<SceneObject*>& Roots() const { return roots_; }

 private:
  friend class SceneObject;
  friend class Scenes;

  std::vector<SceneObject*> roots_;
  bool isLoaded_ = false;
};

}  // namespace engine
