/*
 * Looks for a scheme from the object itself upwards and stops at the nearest. That one alone
 * decides: a slot it lacks isn't sought further up.
 */
#include "engine/picture/ColorScheme.h"

#include "engine/picture/shapes/Mesh.h"
#include "engine/picture/shapes/Palette.h"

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
    // Leaves out slots this mesh doesn't have, since one scheme serves many kinds of models.
    if (mesh.FindSlot(entry.slot) >= 0) known.entries.push_back(entry);
  }
  model.Paint(known);
}

std::optional<Color> ColorScheme::Find(const SceneObject& object, std::string_view slot) {
  const ColorScheme* scheme = FindAbove(&object);
  if (!scheme) return {};
  const auto entry = std::ranges::find(scheme->Colors.entries, slot, &SlotColors::Entry::slot);
  // No colour comes back if the scheme lacks the slot or the palette doesn't know its entry.
  const auto paint = entry == scheme->Colors.entries.end() ? std::nullopt : Palette::Find(entry->color);
  return paint ? std::optional(paint->color) : std::nullopt;
}

}  // namespace engine
