#include "engine/picture/ColorScheme.h"

#include "engine/picture/shapes/Mesh.h"

namespace engine {
namespace {

const Registered<ColorScheme> registeredColorScheme;

const ColorScheme* FindAbove(const SceneObject* object) {
  for (; object; object = object->Parent()) {
    if (const auto* scheme = object->Find<ColorScheme>()) return scheme;
  }
  return nullptr;
}

}  // namespace

void ColorScheme::Paint(Model& model) {
  const Mesh& mesh = *model.GetMesh();
  const ColorScheme* scheme = mesh.slots.empty() ? nullptr : FindAbove(&model.Owner());
  if (!scheme) return;
  SlotColors known;
  for (const SlotColors::Entry& entry : scheme->Colors.entries) {
    if (mesh.FindSlot(entry.slot) >= 0) known.entries.push_back(entry);
  }
  model.Paint(known);
}

}  // namespace engine
