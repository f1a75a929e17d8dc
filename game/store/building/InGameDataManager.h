#pragma once

#include <vector>

#include "engine/base/Color.h"
#include "engine/base/OrderedMap.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/ManagerBase.h"
#include "game/terms/FoodProcessorType.h"
#include "game/terms/MapName.h"
#include "game/terms/UpgradeType.h"
#include "game/terms/WorkerIconType.h"
#include "game/terms/WorkerType.h"

namespace game {

// The pictures that the parts of the game share, and which goods each kind of worker sees to. Whoever gets a
// picture gives it back by the matching Release. What the catalogue doesn't list is never answered.
class InGameDataManager : public ManagerBase<InGameDataManager> {
 public:
  using SpriteCallback = engine::Answer<const engine::Loaded<engine::Icon>&>;

  struct StoreImage {
    game::MapName MapName{};
    engine::IconRef SpriteRef;
    static engine::FieldList<StoreImage> Fields();
  };
  struct WorkerImage {
    WorkerIconType WorkerType{};
    engine::IconRef SpriteRef;
    static engine::FieldList<WorkerImage> Fields();
  };
  struct FoodProcessorPortrait {
    FoodProcessorType ProcessorType{};
    engine::IconRef SpriteRef;
    static engine::FieldList<FoodProcessorPortrait> Fields();
  };
  struct BuffImage {
    UpgradeType buffType{};
    engine::IconRef SpriteRef;
    engine::IconRef WithArrowSpriteRef;
    static engine::FieldList<BuffImage> Fields();
  };
  struct WorkerTargetTypes {
    game::MapName MapName{};
    std::vector<int> TargetTypeList;  // items
    static engine::FieldList<WorkerTargetTypes> Fields();
  };

  // ---- set in the content; each list has a key once
  std::vector<StoreImage> storeImages;
  std::vector<WorkerImage> workerImages;
  engine::IconRef playerPortraitSprite;
  std::vector<WorkerImage> workerPortraitImages;
  std::vector<FoodProcessorPortrait> foodProcessorPortraitImages;
  std::vector<BuffImage> buffImages;
  engine::IconRef iapActiveButton;
  engine::IconRef iapInactiveButton;
  engine::IconRef greenButton;
  engine::IconRef blueButton;
  engine::IconRef cashIcon;
  engine::IconRef gemIcon;
  engine::IconRef rvTicketIcon;
  engine::IconRef nanoTokenIcon;
  engine::Color normalTextColor;
  engine::Color greyTextColor;
  std::vector<WorkerTargetTypes> shelverTargetTypes;
  std::vector<WorkerTargetTypes> chefTargetTypes;
  std::vector<WorkerTargetTypes> farmerTargetTypes;
  engine::TemplateRef constructionBuildings_Ref;

  static engine::FieldList<InGameDataManager> Fields();

  // ---- buttons and currencies
  void GetIapActiveButtonSprite(SpriteCallback callback) { Get(iapActiveButton, std::move(callback)); }
  void ReleaseIapActiveButtonSprite() { Release(iapActiveButton); }
  void GetIapInactiveButtonSprite(SpriteCallback callback) { Get(iapInactiveButton, std::move(callback)); }
  void ReleaseIapInactiveButtonSprite() { Release(iapInactiveButton); }
  void GetGreeneButtonSprite(SpriteCallback callback) { Get(greenButton, std::move(callback)); }
  void ReleaseGreenButtonSprite() { Release(greenButton); }
  void GetBlueButtonSprite(SpriteCallback callback) { Get(blueButton, std::move(callback)); }
  void ReleaseBlueButtonSprite() { Release(blueButton); }
  void GetCashIcon(SpriteCallback callback) { Get(cashIcon, std::move(callback)); }
  void ReleaseCashIcon() { Release(cashIcon); }
  void GetGemIcon(SpriteCallback callback) { Get(gemIcon, std::move(callback)); }
  void ReleaseGemIcon() { Release(gemIcon); }
  void GetRvTicketIcon(SpriteCallback callback) { Get(rvTicketIcon, std::move(callback)); }
  void ReleaseRvTicketIcon() { Release(rvTicketIcon); }
  void GetNanoTokenIcon(SpriteCallback callback) { Get(nanoTokenIcon, std::move(callback)); }
  void ReleaseNanoTokenIcon() { Release(nanoTokenIcon); }

  // ---- people, stores and machines
  void GetPlayerPortrait(SpriteCallback callback) { Get(playerPortraitSprite, std::move(callback)); }
  void ReleasePlayerPortrait() { Release(playerPortraitSprite); }
  void GetWorkerPortrait(WorkerType workerType, SpriteCallback callback);
  void ReleaseWorkerPortrait(WorkerType workerType);
  void GetWorkerImage(WorkerType workerType, SpriteCallback callback);
  void ReleaseWorkerImage(WorkerType workerType);
  void GetFoodProcessorPortrait(FoodProcessorType foodProcessorType, SpriteCallback callback);
  void ReleaseFoodProcessorPortrait(FoodProcessorType foodProcessorType);
  void GetStoreImage(MapName mapName, SpriteCallback callback);
  void ReleaseStoreImage(MapName mapName);
  void GetBuffSprite(UpgradeType type, SpriteCallback callback, bool withArrow);
  void ReleaseBuffSprite(UpgradeType type, bool withArrow);

  // ---- goods, hats, outfits and pets, by their ids
  // A good without an icon gives none, and at once.
  void GetResourceImage(int id, SpriteCallback callback);
  void ReleaseResourceImage(int id);
  void GetOutfitSprite(int id, SpriteCallback callback);
  void ReleaseOutfitSprite(int id);
  void GetHatSprite(int id, SpriteCallback callback);
  void ReleaseHatSprite(int id);
  void GetPetSprite(int id, SpriteCallback callback);
  void ReleasePetSprite(int id);

  // ---- the texts of buttons
  const engine::Color& NormalTextColor() const { return normalTextColor; }
  const engine::Color& GreyTextColor() const { return greyTextColor; }
  const engine::Color& GetInteractableTextColor(bool isInteractable) const {
    return isInteractable ? normalTextColor : greyTextColor;
  }

  const engine::TemplateRef& ConstructinBuildingRef() const { return constructionBuildings_Ref; }

  // ---- the goods that a kind of worker sees to in the current store
  const std::vector<int>& GetShelverTargetTypes() const { return TargetTypes(shelverTargetTypesDict); }
  const std::vector<int>& GetChefTargetTypes() const { return TargetTypes(chefTargetTypesDict); }
  const std::vector<int>& GetFarmerTargetTypes() const { return TargetTypes(farmerTragetTypesDict); }

  static WorkerIconType ConvertWorkerTypeToIconType(WorkerType workerType);

  void OnCreated() override;

 private:
  template <class Key>
  using Sprites = engine::OrderedMap<Key, engine::IconRef>;
  using Targets = engine::OrderedMap<MapName, std::vector<int>>;

  static void Get(const engine::IconRef& sprite, SpriteCallback callback);
  static void Release(const engine::IconRef& sprite);
  static const std::vector<int>& TargetTypes(const Targets& targets);

  Sprites<MapName> storeImageDict;
  Sprites<WorkerIconType> workerImageDict;
  Sprites<WorkerIconType> workerPortraitSpriteDict;
  Sprites<FoodProcessorType> foodProcessorPortraitSpriteDict;
  Sprites<UpgradeType> buffImageDict;
  Sprites<UpgradeType> buffImageWithArrowDict;
  Targets shelverTargetTypesDict;
  Targets chefTargetTypesDict;
  Targets farmerTragetTypesDict;
};

}  // namespace game
