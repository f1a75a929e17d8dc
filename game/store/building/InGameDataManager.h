/*
 * Declares the shared catalogue of icons, text colours and worker goods. The public lists are
 * filled from the content; OnCreated copies them into the private maps, which the getters with a
 * key read. Single icons and colours are handed out straight from their fields. The static getters
 * for goods and clothing ask other managers and need no instance of this one.
 */
#pragma once

#include <vector>

#include "engine/base/Color.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Icon.h"
#include "game/stage/ManagerBase.h"
#include "game/terms/FoodProcessorType.h"
#include "game/terms/UpgradeType.h"
#include "game/terms/WorkerIconType.h"
#include "game/terms/WorkerType.h"

namespace game {

// With its underlying type given, the enum is complete enough to be stored by value and used as a
// key here, without its list of stores.
enum class MapName : int;

// The pictures that the parts of the game share, and which goods each kind of worker sees to. An image shows
// one by itself; what the catalogue doesn't list is none.
//
//   storeIcon->Show(InGameDataManager::Instance()->GetStoreImage(store));
class InGameDataManager : public ManagerBase<InGameDataManager> {
 public:
  struct StoreImage {
    // The field has the same name as its type, so the type must be written with its namespace.
    game::MapName MapName{};
    engine::IconRef SpriteRef;
    static engine::FieldList<StoreImage> Fields();
  };
  struct WorkerImage {
    // Despite its name this holds an icon type, not a worker type: an entry stands for a whole
    // group of workers, such as all who convert to GeneralWorker.
    WorkerIconType WorkerType{};
    engine::IconRef SpriteRef;
    static engine::FieldList<WorkerImage> Fields();
  };
  struct FoodProcessorPortrait {
    FoodProcessorType ProcessorType{};
    engine::IconRef SpriteRef;
    static engine::FieldList<FoodProcessorPortrait> Fields();
  };
  // One entry carries both pictures of a buff; they end up in separate maps under the same key.
  struct BuffImage {
    UpgradeType buffType{};
    engine::IconRef SpriteRef;
    engine::IconRef WithArrowSpriteRef;
    static engine::FieldList<BuffImage> Fields();
  };
  struct WorkerTargetTypes {
    // A store has one entry in each of the three worker lists at most; a further one is logged and
    // left out.
    game::MapName MapName{};
    std::vector<int> TargetTypeList;  // items
    static engine::FieldList<WorkerTargetTypes> Fields();
  };

  // ---- set in the content; each list has a key once
  std::vector<StoreImage> storeImages;
  std::vector<WorkerImage> workerImages;
  engine::IconRef playerPortraitSprite;
  // Separate from workerImages, though of the same kind: a picture of its own for Server in one
  // list doesn't give him one in the other.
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
  const engine::IconRef& GetIapActiveButtonSprite() const { return iapActiveButton; }
  // Such getters return references to the fields, which live as long as the manager does.
  const engine::IconRef& GetIapInactiveButtonSprite() const { return iapInactiveButton; }
  const engine::IconRef& GetGreeneButtonSprite() const { return greenButton; }
  const engine::IconRef& GetBlueButtonSprite() const { return blueButton; }
  const engine::IconRef& GetCashIcon() const { return cashIcon; }
  const engine::IconRef& GetGemIcon() const { return gemIcon; }
  const engine::IconRef& GetRvTicketIcon() const { return rvTicketIcon; }
  const engine::IconRef& GetNanoTokenIcon() const { return nanoTokenIcon; }

  // ---- people, stores and machines
  const engine::IconRef& GetPlayerPortrait() const { return playerPortraitSprite; }
  // The getters with a key return the icon reference by value, so a key that isn't listed can give
  // an empty one.
  engine::IconRef GetWorkerPortrait(WorkerType workerType) const;
  engine::IconRef GetWorkerImage(WorkerType workerType) const;
  engine::IconRef GetFoodProcessorPortrait(FoodProcessorType foodProcessorType) const;
  engine::IconRef GetStoreImage(MapName mapName) const;
  engine::IconRef GetBuffSprite(UpgradeType type, bool withArrow) const;

  // ---- goods, hats, outfits and pets, by their ids
  static engine::IconRef GetResourceImage(int id);
  // Static because the icons come from CustomizeManager or, for goods, ResourceItemManager.
  static engine::IconRef GetOutfitSprite(int id);
  static engine::IconRef GetHatSprite(int id);
  static engine::IconRef GetPetSprite(int id);

  // ---- the texts of buttons
  const engine::Color& NormalTextColor() const { return normalTextColor; }
  const engine::Color& GreyTextColor() const { return greyTextColor; }
  // Picks the normal colour for a button that can be pressed and the grey one for others.
  const engine::Color& GetInteractableTextColor(bool isInteractable) const {
    return isInteractable ? normalTextColor : greyTextColor;
  }

  const engine::TemplateRef& ConstructionBuildingRef() const { return constructionBuildings_Ref; }

  // ---- the goods that a kind of worker sees to in the current store
  const std::vector<int>& GetShelverTargetTypes() const { return TargetTypes(shelverTargetTypesDict); }
  const std::vector<int>& GetChefTargetTypes() const { return TargetTypes(chefTargetTypesDict); }
  const std::vector<int>& GetFarmerTargetTypes() const { return TargetTypes(farmerTargetTypesDict); }

  // Public because the lookup of worker pictures in the source file is a free function.
  static WorkerIconType ConvertWorkerTypeToIconType(WorkerType workerType);

  // Builds all the maps below; whatever asks for a picture by key has to come after it.
  void OnCreated() override;

 private:
  // Short names for the two shapes of map: a key to an icon, and a store to its goods.
  template <class Key>
  using Sprites = engine::OrderedMap<Key, engine::IconRef>;
  using Targets = engine::OrderedMap<MapName, std::vector<int>>;

  // Returns a reference to the list of the store that is current at the call. Whoever keeps it
  // past a change of store still has the old store's goods, so ask again then.
  static const std::vector<int>& TargetTypes(const Targets& targets);

  // Copies of the lists above by key, written only by OnCreated.
  Sprites<MapName> storeImageDict;
  // Keyed by icon type, so a WorkerType must be converted before it is looked up.
  Sprites<WorkerIconType> workerImageDict;
  Sprites<WorkerIconType> workerPortraitSpriteDict;
  Sprites<FoodProcessorType> foodProcessorPortraitSpriteDict;
  // This and the next map are both filled from buffImages.
  Sprites<UpgradeType> buffImageDict;
  Sprites<UpgradeType> buffImageWithArrowDict;
  Targets shelverTargetTypesDict;
  Targets chefTargetTypesDict;
  Targets farmerTargetTypesDict;
};

}  // namespace game
