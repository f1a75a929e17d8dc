/*
 * Connects the row of values that a motion works out to the model parts, objects and component
 * fields they move. Bind finds these things and builds the rest values; Write then compares each
 * frame's values with those last written and passes on only the differences. Objects are moved
 * relative to their own place, while fields are overwritten. Release writes the rest values, which
 * undoes what is still moved. Call it before binding again, or moved fields would be read as their
 * rest.
 */
#include "engine/motion/MotionBinding.h"

#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Angles.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

// The kinds that a motion file lets through.
template <class Visitor>
void VisitNumber(Kind kind, void* place, const Visitor& visit) {
  switch (kind) {
    case Kind::Float: return visit(*static_cast<float*>(place));
    case Kind::Double: return visit(*static_cast<double*>(place));
    default: return visit(*static_cast<int32_t*>(place));
  }
}

float ReadNumber(Kind kind, void* place) {
  float value = 0;
  VisitNumber(kind, place, [&](auto& number) { value = static_cast<float>(number); });
  return value;
}

void WriteNumber(Kind kind, void* place, float value) {
  VisitNumber(kind, place, [=](auto& number) {
    using Number = std::remove_reference_t<decltype(number)>;
    // A cast alone would cut 2.6 down to 2; rounding makes it 3.
    number = static_cast<Number>(std::is_integral_v<Number> ? std::round(value) : value);
  });
}

// Nine floats in the order move, turn, size, which the rest values and kPlaceValues share.
MotionPlace PlaceAt(const float* values) {
  return {glm::make_vec3(values), glm::make_vec3(values + 3), glm::make_vec3(values + 6)};
}

bool IsForEyes(const Component* component) {
  return component->GetType().isForEyes;
}

// With all below it.
bool IsForEyes(const SceneObject& object) {
  // Moving an object carries its children along, so one component below it that isn't for the eyes
  // is enough to say no. An object with no components or children passes.
  return std::ranges::all_of(object.Components(), [](const Component* part) { return IsForEyes(part); }) &&
         std::ranges::all_of(object.Children(), [](const SceneObject* child) { return IsForEyes(*child); });
}

}  // namespace

void MotionBinding::Bind(const Motion& motion, SceneObject& object) {
  isBound_ = isForEyesOnly_ = true;
  targets_.clear();
  rest_.assign(motion.CountValues(), 0);
  model_ = Ref<IPosable>::Cast(dynamic_cast<Object*>(object.FindBelow<IPosable>(true)));
  for (const MotionTarget& target : motion.targets) BindTarget(target, object, motion.file);
  // Only now are the rest values complete, with sizes and fields filled in by BindTarget. Starting
  // equal to them means that nothing is written until a value departs from rest.
  written_ = rest_;
}

void MotionBinding::BindTarget(const MotionTarget& described, SceneObject& owner, const std::string& file) {
  Target target{.value = described.firstValue};
  if (described.form != MotionTarget::Form::Field) {
    // Done before the part is looked up, so the rest values are right even for a part that the
    // model lacks. For a target that starts at 9, the sizes are 15 to 17.
    std::fill_n(&rest_[target.value + 6], 3, 1.0f);  // the size
  }
  if (described.form == MotionTarget::Form::Part) {
    target.part = model_ ? model_->FindPart(described.name) : -1;
    if (target.part >= 0) targets_.push_back(target);
    return;
  }
  const auto fail = [&](const std::string& missing) {
    Log::Error(
        file + ":" + std::to_string(described.line) + ": there is no " + missing + " below " + owner.Path(),
        &owner);
  };
  SceneObject* object = described.name.empty() ? &owner : owner.FindChild(described.name);
  if (!object) return fail("object \"" + described.name + "\"");
  if (described.form == MotionTarget::Form::Object) {
    target.object = object;
    isForEyesOnly_ &= IsForEyes(*object);
    targets_.push_back(target);
    return;
  }
  const auto component = std::ranges::find(object->Components(), described.component,
                                           [](const Component* present) { return &present->GetType(); });
  if (component == object->Components().end()) return fail(described.component->type.name);
  target.component = *component;
  isForEyesOnly_ &= IsForEyes(*component);
  const Type& type = described.field->type();
  // Anything but a scalar is treated as a row of floats, with `element` choosing one: element 2
  // lies 8 bytes in. The cast to void* gives the start of the most derived object, whichever base
  // the pointer names.
  target.kind = type.form == Form::Scalar ? type.kind : Kind::Float;
  target.place =
      static_cast<float*>(described.field->At(dynamic_cast<void*>(*component))) + described.element;
  rest_[target.value] = ReadNumber(target.kind, target.place);
  targets_.push_back(target);
}

void MotionBinding::Write(const std::vector<float>& values) {
  for (Target& target : targets_) {
    const float* now = &values[target.value];
    float* last = &written_[target.value];
    if (target.place) {
      // Compared with the last value written, not with the field, so a change made by others stays
      // while the motion's value holds still. `place` points into the component and is not touched
      // without it.
      if (*now == *last || !target.component) continue;
      WriteNumber(target.kind, target.place, *now);
      *last = *now;
      continue;
    }
    if (std::equal(now, now + kPlaceValues, last)) continue;
    WritePlace(target, PlaceAt(last), PlaceAt(now));
    std::copy_n(now, kPlaceValues, last);
  }
}

void MotionBinding::WritePlace(Target& target, const MotionPlace& from, const MotionPlace& to) {
  if (target.part >= 0) {
    if (model_) model_->PosePart(target.part, {to.move, RotationFromAngles(to.turn), to.size});
    return;
  }
  SceneObject* object = target.object.Get();
  if (!object) return;
  // Others may have placed the object while it was not moved from here: it moves from where they left it.
  const MotionPlace unmoved;
  // The object's own position is taken only when leaving rest. At x = 5, a move of 2 puts it at 7
  // and a move of 3 then at 8, not 10; a move of 0 returns it to 5. Turn and size keep their own
  // starting points in the same way, so a clip that only turns leaves the position to others.
  if (to.move != from.move) {
    if (from.move == unmoved.move) target.position = object->LocalPosition();
    object->SetLocalPosition(target.position + to.move);
  }
  if (to.turn != from.turn) {
    if (from.turn == unmoved.turn) target.angles = object->LocalAngles();
    object->SetLocalAngles(target.angles + to.turn);
  }
  if (to.size != from.size) {
    if (from.size == unmoved.size) target.scale = object->LocalScale();
    // Sizes multiply, so their rest is 1 rather than 0: a scale of 2 with a size of 0.5 gives 1.
    object->SetLocalScale(target.scale * to.size);
  }
}

void MotionBinding::Release() {
  Write(rest_);
  isBound_ = false;
}

}  // namespace engine
