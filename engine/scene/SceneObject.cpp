/*
 * Keeps the tree of scene objects and works out from it what is active and where things stand.
 * Siblings finds the list that holds an object from parent_ and scene_, so an object must leave
 * its list before these change. Setters store local values and mark the world's as stale down the
 * tree; Matrix, Rotation and ToLocal work them out when asked. Activity runs down through
 * UpdateActivity, which wakes or halts components. DestroyNow switches a tree off, and Leave then
 * ends its components and children.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// The own size that keeps the one in the world. Below something of size 0, and on the way out of it, there is
// none to keep: the own one stays, or it would be lost for good.
glm::vec3 SizeBelow(const glm::vec3& parent, const glm::vec3& inWorld, const glm::vec3& own) {
  glm::vec3 size = own;
  for (int axis = 0; axis < 3; ++axis) {
    // An object of size 3 in the world gets 1.5 below a parent of size 2.
    if (parent[axis] != 0 && inWorld[axis] != 0) size[axis] = inWorld[axis] / parent[axis];
  }
  return size;
}

}  // namespace

// An object is born inactive, so UpdateActivity finds a change if it is a root or its parent is
// active. scene_ must be set before Siblings looks for a root's list.
SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
  auto* object = new SceneObject(std::move(name));
  object->parent_ = parent;
  if (!parent) object->scene_ = &Scenes::Active();
  object->Siblings().push_back(object);
  object->UpdateActivity();
  return *object;
}

// "door/panel" looks for an active "door" anywhere in the scenes, then for "panel" among its
// children, which may be inactive. Visit can't be stopped, so once something is found the rest of
// the walk does nothing.
SceneObject* SceneObject::FindByName(std::string_view path) {
  const std::string_view first = path.substr(0, path.find('/'));
  for (Scene* scene : Scenes::All()) {
    for (SceneObject* root : scene->Roots()) {
      SceneObject* found = nullptr;
      root->Visit([&](const SceneObject& object) {
        if (found || !object.IsActive() || object.Name != first) return;
        found = first.size() == path.size() ? const_cast<SceneObject*>(&object)
                                            : object.FindChild(path.substr(first.size() + 1));
      });
      if (found) return found;
    }
  }
  return nullptr;
}

SceneObject::~SceneObject() = default;

// ---- the tree

std::vector<SceneObject*>& SceneObject::Siblings() const {
  return parent_ ? parent_->children_ : scene_->roots_;
}

void SceneObject::SetParent(SceneObject* parent, bool keepsWorldPose) {
  if (parent == parent_ || isDestroyed_) return;  // whatever goes has no new place
  if (parent && (parent == this || parent->IsBelow(*this))) {
    Log::Error("An object can't stand below itself: " + Path(), this);
    return;
  }
  // The world pose is read while the old parent still counts; after the move the local values are
  // worked out against the new one.
  const glm::vec3 position = Position();
  const glm::quat rotation = Rotation();
  const glm::vec3 scale = Scale();
  Scene* scene = GetScene();
  std::erase(Siblings(), this);
  parent_ = parent;
  scene_ = parent ? nullptr : scene;
  Siblings().push_back(this);
  if (keepsWorldPose) {
    SetPosition(position);
    SetRotation(rotation);
    SetLocalScale(SizeBelow(parent ? parent->Scale() : glm::vec3(1), scale, scale_));
  }
  MarkMoved();
  MarkTurned();
  UpdateActivity();
}

int SceneObject::SiblingIndex() const {
  return static_cast<int>(std::ranges::find(Siblings(), this) - Siblings().begin());
}

void SceneObject::SetSiblingIndex(int index) {
  if (isDestroyed_) return;
  auto& siblings = Siblings();
  std::erase(siblings, this);
  // The object is out of the list by now, so the list's size is a valid index too and means the
  // end: 99 among three siblings puts it last.
  siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

Scene* SceneObject::GetScene() const {
  const SceneObject* root = this;
  while (root->parent_) root = root->parent_;
  return root->scene_;
}

void SceneObject::MoveTo(Scene& scene) {
  SceneObject* root = this;
  while (root->parent_) root = root->parent_;
  if (root->isDestroyed_) return;
  std::erase(root->Siblings(), root);
  root->scene_ = &scene;
  root->Siblings().push_back(root);
}

void SceneObject::SurviveSceneLoads() {
  MoveTo(Scenes::Lasting());
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
  const std::string_view name = path.substr(0, path.find('/'));
  for (SceneObject* child : children_) {
    if (child->Name != name) continue;
    if (name.size() == path.size()) return child;
    if (SceneObject* found = child->FindChild(path.substr(name.size() + 1))) return found;
  }
  return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* above = parent_; above; above = above->parent_) {
    if (above == &other) return true;
  }
  return false;
}

std::string SceneObject::Path() const {
  return parent_ ? parent_->Path() + "/" + Name : Name;
}

// ---- activity

void SceneObject::SetActive(bool isActive) {
  if (isActiveSelf_ == isActive) return;
  isActiveSelf_ = isActive;
  UpdateActivity();
}

// Parents change before their children, and an object's components before what stands below it.
void SceneObject::UpdateActivity() {
  const bool isActive = !isDestroyed_ && isActiveSelf_ && (parent_ ? parent_->isActive_ : scene_ != nullptr);
  // Without a change the walk stops here, so what stands below a switched-off object isn't visited
  // when something above it changes.
  if (isActive == isActive_) return;
  isActive_ = isActive;
  // They may destroy each other meanwhile; their memory lasts to the end of the frame.
  for (Component* component : std::vector(components_)) {
    // A component may have switched the object back meanwhile. That inner call has dealt with the
    // components, so this one must not go on with the old state.
    if (isActive_ != isActive) break;
    if (component->isDestroyed_) continue;
    if (isActive) {
      Awaken(*component);
    } else {
      component->StopAllTasks();
      component->Halt();
    }
  }
  for (SceneObject* child : std::vector(children_)) {
    if (child->parent_ == this) child->UpdateActivity();
  }
}

// ---- components

Component& SceneObject::Attach(const ComponentType& type) {
  if (type.onlyOne) {
    for (Component* present : components_) {
      if (present->type_ != &type) continue;
      Log::Error("There is a " + type.type.name + " on " + Path() + " already", this);
      return *present;
    }
  }
  Component* component = type.make();
  component->owner_ = this;
  component->type_ = &type;
  components_.push_back(component);
  return *component;
}

void SceneObject::Awaken(Component& component) {
  if (!isActive_ || component.isDestroyed_) return;
  component.Create();
  // Create runs the component's own code, which may have switched the object or the component off.
  if (isActive_ && component.isEnabled_) component.Run();
}

Component& SceneObject::Add(const ComponentType& type) {
  Component& component = Attach(type);
  Awaken(component);
  return component;
}

void SceneObject::TellAll(const std::function<void(Component&)>& call) const {
  for (const Ref<Component>& component :
       std::vector<Ref<Component>>(components_.begin(), components_.end())) {
    if (!component) continue;
    try {
      call(*component);
    } catch (const std::exception& failure) {
      Log::Exception(failure, component.Get());
    }
  }
}

// ---- destruction

void SceneObject::Destroy() {
  World::Condemn(*this, Time::Now());
}

void SceneObject::DestroyAfter(double seconds) {
  World::Condemn(*this, Time::Now() + seconds);
}

void SceneObject::Destroy(Component& component) {
  World::Condemn(component, Time::Now());
}

void SceneObject::DestroyNow(Component& component) {
  if (component.isDestroyed_) return;
  component.Destroy();
  std::erase(component.owner_->components_, &component);
  World::Bury(&component);
}

void SceneObject::DestroyNow() {
  if (isDestroyed_) return;
  // Switching off first halts the components of the tree before one of them is destroyed.
  if (isActive_) {
    isActiveSelf_ = false;
    UpdateActivity();
  }
  Leave();
  std::erase(Siblings(), this);
}

// Every destroyed step below runs before any memory goes: they may still look at each other. They may also
// destroy each other, move away and leave new ones behind, so each time the next is looked for anew.
void SceneObject::Leave() {
  if (isDestroyed_) return;
  // Set before anything else runs, so that a second Leave returns at once and SetParent refuses to
  // move the object.
  isDestroyed_ = true;
  isActive_ = false;
  const auto isLeft = [](const auto* part) { return !part->isDestroyed_; };
  for (;;) {
    // Destroyed ones may stay in the list and are told apart by their mark, so the loop ends when
    // no unmarked one is left, even if a destroyed step adds more.
    const auto next = std::ranges::find_if(components_, isLeft);
    if (next == components_.end()) break;
    Component* component = *next;
    component->Destroy();
    World::Bury(component);
  }
  for (;;) {
    const auto next = std::ranges::find_if(children_, isLeft);
    if (next == children_.end()) break;
    (*next)->Leave();
  }
  Retire();
  World::Bury(this);
}

// ---- place

void SceneObject::MarkMoved() {
  // A stale object has nothing but stale ones below it, so the walk can stop here. Ten moves
  // without a call of Matrix in between raise the version by one.
  if (isMoved_) return;
  isMoved_ = true;
  ++matrixVersion_;
  for (SceneObject* child : children_) child->MarkMoved();
}

void SceneObject::MarkTurned() {
  if (isTurned_) return;
  isTurned_ = true;
  for (SceneObject* child : children_) child->MarkTurned();
}

const glm::mat4& SceneObject::Matrix() const {
  if (isMoved_) {
    // Size first, then turn, then place: the columns of the turn are stretched by the size, and
    // the position is the last column. Asking the parent brings those above up to date first,
    // which keeps the rule that nothing below a stale object is fresh.
    const glm::mat3 turned = glm::mat3_cast(rotation_);
    const glm::mat4 local(glm::vec4(turned[0] * scale_.x, 0), glm::vec4(turned[1] * scale_.y, 0),
                          glm::vec4(turned[2] * scale_.z, 0), glm::vec4(position_, 1));
    matrix_ = parent_ ? parent_->Matrix() * local : local;
    isMoved_ = hasInverse_ = false;
  }
  return matrix_;
}

void SceneObject::SetLocalPosition(const glm::vec3& position) {
  position_ = position;
  MarkMoved();
}

void SceneObject::SetLocalRotation(const glm::quat& rotation) {
  // mat3_cast needs a unit quaternion, or the turn would stretch as well. Angles that were set
  // before no longer fit.
  rotation_ = glm::normalize(rotation);
  hasAngles_ = false;
  MarkMoved();
  MarkTurned();
}

void SceneObject::SetLocalScale(const glm::vec3& scale) {
  scale_ = scale;
  MarkMoved();
}

void SceneObject::SetLocalAngles(const glm::vec3& degrees) {
  // SetLocalRotation forgets the angles, so they are stored after it: 7230 degrees stays 7230,
  // though the turn is that of 30.
  SetLocalRotation(RotationFromAngles(degrees));
  angles_ = degrees;
  hasAngles_ = true;
}

glm::vec3 SceneObject::LocalAngles() const {
  return hasAngles_ ? angles_ : AnglesOf(rotation_);
}

glm::quat SceneObject::Rotation() const {
  if (isTurned_) {
    inWorld_ = parent_ ? parent_->Rotation() * rotation_ : rotation_;
    isTurned_ = false;
  }
  return inWorld_;
}

glm::vec3 SceneObject::Angles() const {
  return parent_ ? AnglesOf(Rotation()) : LocalAngles();
}

glm::vec3 SceneObject::Scale() const {
  const glm::mat4& matrix = Matrix();
  return {glm::length(matrix[0]), glm::length(matrix[1]), glm::length(matrix[2])};
}

glm::vec3 SceneObject::ToLocal(const glm::vec3& world) const {
  const glm::mat4& matrix = Matrix();
  if (hasInverse_) return glm::vec3(inverse_ * glm::vec4(world, 1));
  if (glm::determinant(glm::mat3(matrix)) != 0) {
    inverse_ = glm::inverse(matrix);
    hasInverse_ = true;
    return glm::vec3(inverse_ * glm::vec4(world, 1));
  }
  // Squeezed flat or to a point: along an axis that has no length everything is in the middle.
  const glm::vec3 way = world - glm::vec3(matrix[3]);
  // How far along the axis the point lies, in lengths of that axis. unit need not have length 1,
  // hence the division by its square: 4 along an axis of length 2 gives 8 / 4 = 2.
  const auto along = [&](int axis) {
    const glm::vec3 unit(matrix[axis]);
    const float square = glm::dot(unit, unit);
    return square > 0 ? glm::dot(way, unit) / square : 0;
  };
  return {along(0), along(1), along(2)};
}

void SceneObject::SetPosition(const glm::vec3& position) {
  SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}

void SceneObject::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(parent_ ? glm::inverse(parent_->Rotation()) * rotation : rotation);
}

void SceneObject::SetAngles(const glm::vec3& degrees) {
  if (parent_) {
    SetRotation(RotationFromAngles(degrees));
  } else {
    SetLocalAngles(degrees);
  }
}

void SceneObject::SetPose(const Pose& pose) {
  SetPosition(pose.position);
  SetRotation(pose.rotation);
}

void SceneObject::SetForward(const glm::vec3& direction) {
  if (glm::dot(direction, direction) < 1e-12f) return;
  const glm::vec3 forward = glm::normalize(direction);
  // Straight along x gives atan2(1, 0), a turn of 90 around y; straight up gives -90 around x.
  // Rounding may leave y a hair over 1, where asin has no answer, hence the clamp.
  SetAngles({glm::degrees(-std::asin(glm::clamp(forward.y, -1.0f, 1.0f))),
             glm::degrees(std::atan2(forward.x, forward.z)), 0});
}

}  // namespace engine
