/*
 * Loads the contact texts and page addresses from the settings, naming the fields to be read.
 */
#include "game/services/OutsidePages.h"

#include "engine/scene/Settings.h"

namespace game {

engine::FieldList<OutsidePages> OutsidePages::Fields() {
  using Pages = OutsidePages;
  return engine::Fields<&Pages::supportAddress, &Pages::supportSubject, &Pages::privacyPolicy,
                        &Pages::termsOfService, &Pages::dataDeletion, &Pages::videoService>();
}

const OutsidePages& OutsidePages::Get() {
  // Loaded at the first call; later calls share this one object.
  static const auto pages = engine::LoadSettings<OutsidePages>("OutsidePages");
  return pages;
}

}  // namespace game
