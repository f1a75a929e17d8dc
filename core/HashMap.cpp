/*
 * Keeps the map templates' refusals out of line: four throw std::logic_error, while a refused
 * resize only goes to Tonsole.
 */
#include "core/HashMap.h"

#include <stdexcept>

#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace core::detail {

void ReportModified() {
  throw std::logic_error("HashMap was modified elsewhere while iterating through it.");
}

void RefuseRemap() {
  throw std::logic_error("HashMap.Enumerator.RemapCurrent(V) cannot be called after disposal.");
}

void RefuseReadOnlyKeys() {
  throw std::logic_error("KeySet is read only.");
}

// Thrown before the new comparator is stored, so the map keeps its old one.
void RefuseComparator() {
  throw std::logic_error(
      "Changing the key comparator of a non-empty HashMap will result in undefined behavior.");
}

// Not [[noreturn]]: Rehash calls this instead of resizing, so table and entries stay.
void RefuseSize(int oldSize, int newSize) {
  Tonsole::ErrorOnce(engine::Format(
      "Oh no! A fixed HashMap is trying to change its size! oldSize={0},newSize={1}", oldSize, newSize));
}

}  // namespace core::detail
