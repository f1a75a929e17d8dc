#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/FieldReader.h"
#include "engine/scene/Outline.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Scene;

// Objects as a content file describes them, checked and ready to be made as often as wanted. A scene holds
// any number of objects at its root, a template one.
//
//   object Stall from stall at 4 0 1 turn 90     a copy of templates/stall.template; `at X Z` will do on the
//   ground
//     Shelf Capacity=8                           changes a component that the template has, or adds one
//     object Sign off                            the same for objects below; `off` makes them inactive
//       Picture Name=corn
class Blueprint {
 public:
  // From `content/`, read once a run. Throws a ContentError.
  static std::shared_ptr<const Blueprint> Get(const std::string& file);
  static std::shared_ptr<const Blueprint> GetTemplate(const std::string& name);
  static std::shared_ptr<const Blueprint> Parse(std::string_view text, const std::string& file);

  void PlaceIn(Scene& scene) const;
  // One copy of a template. The created and enabled steps run inside the call when it is written as active;
  // `place` has its turn before them, so that they find the copy where it belongs.
  SceneObject& Copy(SceneObject* parent = nullptr,
                    const std::function<void(SceneObject& copy)>& place = {}) const;
  SceneObject& Copy(const Pose& pose, SceneObject* parent = nullptr) const;

 private:
  struct Value {
    const Field* field;
    std::shared_ptr<void> value;
  };
  struct Reference {
    const Field* field;
    PendingReference pending;
    int target;             // the object it names
    std::string component;  // and which of its components, when that was said
  };
  struct Part {
    const ComponentType* type;
    std::vector<Value> values;
    std::vector<Reference> references;
  };
  struct Node {
    std::string name;
    std::string tag;
    int parent = -1;
    bool isActive = true;
    bool isLasting = false;
    glm::vec3 position{0};
    glm::vec3 angles{0};
    glm::vec3 scale{1};
    std::vector<Part> parts;
  };

  class Reader;

  std::vector<SceneObject*> Build(Scene* scene, SceneObject* parent) const;
  void ReferAll(const std::vector<SceneObject*>& objects) const;
  void Refer(const std::vector<SceneObject*>& objects, Component& component,
             const Reference& reference) const;

  std::string file_;
  std::vector<Node> nodes_;  // parents before their children
};

}  // namespace engine
