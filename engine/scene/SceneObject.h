#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Angles.h"
#include "engine/base/Object.h"
#include "engine/scene/ComponentType.h"

namespace engine {

class Component;
class Scene;

// Where something stands: x to the right, y up, z away from a camera that is not turned; angles in degrees,
// applied around z, then x, then y.
struct Pose {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};
};

// A thing in a scene: a name, a place, and the components that make it what it is. Objects live until they
// are destroyed, or until their scene is.
class SceneObject : public Object {
 public:
  // Without a parent it stands at the root of the active scene.
  static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
  // The first active one of that name, by a path with "/" if need be; none when there is none.
  static SceneObject* FindByName(std::string_view path);
  ~SceneObject() override;

  std::string Name;
  std::string Tag;

  // ---- the tree
  SceneObject* Parent() const { return parent_; }
  const std::vector<SceneObject*>& Children() const { return children_; }
  // None moves it to the root of its scene.
  void SetParent(SceneObject* parent, bool keepsWorldPose = true);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  Scene* GetScene() const;
  // To another scene, with all above and below it.
  void MoveTo(Scene& scene);
  // Keeps it, with all above and below it, when its scene is left.
  void SurviveSceneLoads();
  SceneObject* FindChild(std::string_view path) const;
  bool IsBelow(const SceneObject& other) const;
  std::string Path() const;

  // ---- activity
  void SetActive(bool isActive);
  bool IsActiveSelf() const { return isActiveSelf_; }
  bool IsActive() const { return isActive_; }  // it and all above it

  // ---- components
  // Created and enabled inside the call when the object is active. `prepare` sets fields before that.
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(ComponentTypeOf<T>()));
  }
  template <class T, class Prepare>
  T& Add(Prepare prepare) {
    T& component = static_cast<T&>(Attach(ComponentTypeOf<T>()));
    prepare(component);
    Awaken(component);
    return component;
  }
  Component& Add(const ComponentType& type);
  const std::vector<Component*>& Components() const { return components_; }
  // Calls it for each of them; they may come and go meanwhile, and one that fails doesn't keep others from
  // it.
  void TellAll(const std::function<void(Component&)>& call) const;
  template <class T>
  T* Find() const {
    for (Component* component : components_) {
      if (auto* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
  }
  // In this object and all below it.
  template <class T>
  std::vector<T*> FindAll(bool alsoInactive = false) const {
    std::vector<T*> found;
    Visit([&](const SceneObject& object) {
      if (!alsoInactive && !object.IsActive()) return;
      for (Component* component : object.components_) {
        if (auto* fitting = dynamic_cast<T*>(component)) found.push_back(fitting);
      }
    });
    return found;
  }
  template <class T>
  T* FindBelow(bool alsoInactive = false) const {
    const auto found = FindAll<T>(alsoInactive);
    return found.empty() ? nullptr : found.front();
  }
  template <class Visitor>
  void Visit(const Visitor& visit) const {
    visit(*this);
    for (const SceneObject* child : std::vector(children_)) child->Visit(visit);
  }

  // ---- destruction
  // At the end of the frame; until then everything goes on as before.
  void Destroy();
  void DestroyAfter(double seconds);
  void DestroyNow();
  static void Destroy(Component& component);
  static void DestroyNow(Component& component);

  // ---- place
  const glm::vec3& LocalPosition() const { return position_; }
  const glm::quat& LocalRotation() const { return rotation_; }
  const glm::vec3& LocalScale() const { return scale_; }
  // The angles that were set, also beyond 360.
  glm::vec3 LocalAngles() const;
  void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(const glm::vec3& scale);
  void SetLocalAngles(const glm::vec3& degrees);

  glm::vec3 Position() const { return glm::vec3(Matrix()[3]); }
  glm::quat Rotation() const;
  glm::vec3 Angles() const;
  glm::vec3 Scale() const;  // along its own axes
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);
  void SetAngles(const glm::vec3& degrees);
  void SetPose(const Pose& pose);
  Pose GetPose() const { return {Position(), Rotation()}; }

  glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
  glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
  glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
  void SetForward(const glm::vec3& direction);

  const glm::mat4& Matrix() const;  // from its own space to the world's
  // Another one whenever the matrix may have changed since it was last asked for, so that whoever keeps
  // something worked out from it knows in a moment that it still holds.
  uint32_t MatrixVersion() const { return matrixVersion_; }
  glm::vec3 ToWorld(const glm::vec3& local) const { return glm::vec3(Matrix() * glm::vec4(local, 1)); }
  glm::vec3 ToLocal(const glm::vec3& world) const;

 private:
  friend class Blueprint;
  friend class Component;
  friend class Scene;
  friend class World;

  explicit SceneObject(std::string name) : Name(std::move(name)) {}

  Component& Attach(const ComponentType& type);
  void Awaken(Component& component);
  void UpdateActivity();
  void Leave();
  void MarkMoved();
  void MarkTurned();
  std::vector<SceneObject*>& Siblings() const;

  Scene* scene_ = nullptr;  // of roots only
  SceneObject* parent_ = nullptr;
  std::vector<SceneObject*> children_;
  std::vector<Component*> components_;
  bool isActiveSelf_ = true;
  bool isActive_ = false;
  bool isDestroyed_ = false;

  glm::vec3 position_{0};
  glm::quat rotation_{1, 0, 0, 0};
  glm::vec3 scale_{1};
  glm::vec3 angles_{0};
  bool hasAngles_ = true;

  // Whenever one of these is out of date, so are those of all below it.
  mutable glm::mat4 matrix_{1};
  mutable glm::quat inWorld_{1, 0, 0, 0};
  mutable bool isMoved_ = true;
  mutable bool isTurned_ = true;
  mutable bool hasInverse_ = false;
  mutable glm::mat4 inverse_{1};
  uint32_t matrixVersion_ = 0;
};

}  // namespace engine
