/*
 * Declares the page that shows one store's name, picture, stars, progress and income, along with
 * its offers. ShowUi has to come first, since it sets the store that the buttons and later
 * refreshes work on.
 */
#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/terms/MapName.h"

namespace game {

class PrestigeOffer;
class RemodelOffer;
class StoreStars;

// The page of the store that was tapped on the town's map.
class TownMapStoreUi : public engine::Component {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Image> storeImg;
  engine::Ref<engine::Label> storeName;
  engine::Ref<StoreStars> starIcons;
  engine::Ref<engine::Bar> progressBar;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::Label> incomePerMinText;
  engine::Ref<engine::Label> maxStorageText;
  engine::Ref<RemodelOffer> remodel;
  engine::Ref<PrestigeOffer> prestige;

  static engine::FieldList<TownMapStoreUi> Fields();
  static engine::HandlerList Handlers();

  // openTime is in real seconds, and what has passed since then is logged as the wait for the
  // page.
  void ShowUi(MapName store, float openTime);
  // Leaves startTime alone, unlike ShowUi, so the time logged later still counts from when the
  // page appeared.
  void OnRemodelComplete() { InitUi(currentStore); }

  void OnClickEnterButton();
  void OnClickClickCloseButton();

  void OnCreated() override;

 private:
  void InitUi(MapName store);
  void InitStoreProgress();
  void Log(const std::string& state, const std::string& choice) const;
  void OnLocalizationUpdate();

  float startTime = 0;
  // None until the first ShowUi.
  MapName currentStore = MapName::None;
};

}  // namespace game
