/*
 * Turns the lists set in the content into maps once, in OnCreated, and answers lookups from these
 * maps afterwards. Worker pictures go through a step that maps a worker's type to a broader icon
 * type. Pictures of goods, hats, outfits and pets come from other managers instead, and are empty
 * while those don't exist. The goods of shelvers, chefs and farmers are looked up by the current
 * store at each call.
 */
#include "game/store/building/InGameDataManager.h"

#include "framework/BvDebug.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/ResourceItemManager.h"
#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

const engine::Registered<InGameDataManager> registeredInGameDataManager;

// The two member pointers say which field of an entry is the key and which the value, so one
// function serves all the lists. The first entry for a key wins: if a store is listed with picture
// 1 and then with picture 2, picture 1 stays and the second is logged.
template <class Entry, class Key, class Value>
void Fill(engine::OrderedMap<Key, Value>& map, const std::vector<Entry>& entries, Key Entry::*key,
          Value Entry::*value) {
  // Filling again starts afresh, so old entries aren't taken for duplicates.
  map.clear();
  for (const Entry& entry : entries) {
    if (map.Contains(entry.*key)) {
      framework::BvDebug::LogErrorFormat("InGameDataManager", "{0} is listed twice", entry.*key);
    } else {
      map[entry.*key] = entry.*value;
    }
  }
}

// Of a hat, an outfit or a pet.
template <auto GetRef>
engine::IconRef IconToWear(int id) {
  // GetRef is a member function of the catalogue, chosen when compiling. Without a catalogue the
  // icon is an empty one.
  const auto* catalogue = CustomizeManager::Instance();
  return catalogue ? (catalogue->*GetRef)(id) : engine::IconRef();
}

// A store in which servers work beside shelvers has a picture of its own for them.
engine::IconRef PictureOf(const engine::OrderedMap<WorkerIconType, engine::IconRef>& pictures,
                          WorkerType workerType) {
  // With an entry for Server in the map, a server gets that picture. Without it, the conversion
  // takes him for a Shelver and he gets that one.
  const bool isOfServers = workerType == WorkerType::Server && pictures.Contains(WorkerIconType::Server);
  return ValueOf(pictures, isOfServers ? WorkerIconType::Server
                                       : InGameDataManager::ConvertWorkerTypeToIconType(workerType));
}

}  // namespace

engine::FieldList<InGameDataManager::StoreImage> InGameDataManager::StoreImage::Fields() {
  return engine::Fields<&StoreImage::MapName, &StoreImage::SpriteRef>();
}
engine::FieldList<InGameDataManager::WorkerImage> InGameDataManager::WorkerImage::Fields() {
  return engine::Fields<&WorkerImage::WorkerType, &WorkerImage::SpriteRef>();
}
engine::FieldList<InGameDataManager::FoodProcessorPortrait>
InGameDataManager::FoodProcessorPortrait::Fields() {
  return engine::Fields<&FoodProcessorPortrait::ProcessorType, &FoodProcessorPortrait::SpriteRef>();
}
engine::FieldList<InGameDataManager::BuffImage> InGameDataManager::BuffImage::Fields() {
  return engine::Fields<&BuffImage::buffType, &BuffImage::SpriteRef, &BuffImage::WithArrowSpriteRef>();
}
engine::FieldList<InGameDataManager::WorkerTargetTypes> InGameDataManager::WorkerTargetTypes::Fields() {
  return engine::Fields<&WorkerTargetTypes::MapName, &WorkerTargetTypes::TargetTypeList>();
}

// The maps are left out, since OnCreated derives them from these lists. A new list needs an entry
// here and a Fill there.
engine::FieldList<InGameDataManager> InGameDataManager::Fields() {
  using M = InGameDataManager;
  return ManagerBase::Fields() +
         engine::Fields<&M::storeImages, &M::workerImages, &M::playerPortraitSprite, &M::workerPortraitImages,
                        &M::foodProcessorPortraitImages, &M::buffImages, &M::iapActiveButton,
                        &M::iapInactiveButton, &M::greenButton, &M::blueButton, &M::cashIcon, &M::gemIcon,
                        &M::rvTicketIcon, &M::nanoTokenIcon, &M::normalTextColor, &M::greyTextColor,
                        &M::shelverTargetTypes, &M::chefTargetTypes, &M::farmerTargetTypes,
                        &M::constructionBuildings_Ref>();
}

// Until this has run, lookups in the maps find nothing, and a list changed afterwards doesn't
// reach its map.
void InGameDataManager::OnCreated() {
  ManagerBase::OnCreated();
  Fill(storeImageDict, storeImages, &StoreImage::MapName, &StoreImage::SpriteRef);
  Fill(workerImageDict, workerImages, &WorkerImage::WorkerType, &WorkerImage::SpriteRef);
  Fill(workerPortraitSpriteDict, workerPortraitImages, &WorkerImage::WorkerType, &WorkerImage::SpriteRef);
  Fill(foodProcessorPortraitSpriteDict, foodProcessorPortraitImages, &FoodProcessorPortrait::ProcessorType,
       &FoodProcessorPortrait::SpriteRef);
  // One list feeds two maps, so a buff listed twice is logged twice.
  Fill(buffImageDict, buffImages, &BuffImage::buffType, &BuffImage::SpriteRef);
  Fill(buffImageWithArrowDict, buffImages, &BuffImage::buffType, &BuffImage::WithArrowSpriteRef);
  Fill(shelverTargetTypesDict, shelverTargetTypes, &WorkerTargetTypes::MapName,
       &WorkerTargetTypes::TargetTypeList);
  Fill(chefTargetTypesDict, chefTargetTypes, &WorkerTargetTypes::MapName, &WorkerTargetTypes::TargetTypeList);
  Fill(farmerTargetTypesDict, farmerTargetTypes, &WorkerTargetTypes::MapName,
       &WorkerTargetTypes::TargetTypeList);
}

// ---- people, stores and machines

engine::IconRef InGameDataManager::GetWorkerPortrait(WorkerType workerType) const {
  return PictureOf(workerPortraitSpriteDict, workerType);
}

engine::IconRef InGameDataManager::GetWorkerImage(WorkerType workerType) const {
  return PictureOf(workerImageDict, workerType);
}

engine::IconRef InGameDataManager::GetFoodProcessorPortrait(FoodProcessorType foodProcessorType) const {
  return ValueOf(foodProcessorPortraitSpriteDict, foodProcessorType);
}

engine::IconRef InGameDataManager::GetStoreImage(MapName mapName) const {
  return ValueOf(storeImageDict, mapName);
}

// There is no falling back from one map to the other: a buff listed without an arrow picture gives
// an empty icon when the arrow is asked for.
engine::IconRef InGameDataManager::GetBuffSprite(UpgradeType type, bool withArrow) const {
  return ValueOf(withArrow ? buffImageWithArrowDict : buffImageDict, type);
}

// ---- goods, hats, outfits and pets

engine::IconRef InGameDataManager::GetResourceImage(int id) {
  // Goods have their icons in their own manager, which may not be there yet or any more.
  const auto* goods = ResourceItemManager::Instance();
  return goods ? goods->GetIconRef(id) : engine::IconRef();
}

engine::IconRef InGameDataManager::GetOutfitSprite(int id) {
  return IconToWear<&CustomizeManager::GetOutfitIconRef>(id);
}

engine::IconRef InGameDataManager::GetHatSprite(int id) {
  return IconToWear<&CustomizeManager::GetHeadIconRef>(id);
}

engine::IconRef InGameDataManager::GetPetSprite(int id) {
  return IconToWear<&CustomizeManager::GetPetIconRef>(id);
}

// ---- workers

const std::vector<int>& InGameDataManager::TargetTypes(const Targets& targets) {
  // The result is a reference, so the empty list has to outlive the call; it is shared by all who
  // ask for a store that isn't listed.
  static const std::vector<int> none;
  // Read at each call, so the answer follows the player into another store.
  const std::vector<int>* items = targets.Find(PlayerPrefsProperties::CurrentMap());
  return items ? *items : none;
}

// Several jobs share one picture: a Barista and a Baker both come out as GeneralWorker, a
// SushiChef as Farmer. A worker type without a case of its own becomes a Shelver, and so does
// Server, which PictureOf therefore looks at before it asks here.
WorkerIconType InGameDataManager::ConvertWorkerTypeToIconType(WorkerType workerType) {
  switch (workerType) {
    case WorkerType::Cashier:
    case WorkerType::DriveThruWorker: return WorkerIconType::Cashier;
    case WorkerType::Farmer:
    case WorkerType::Florist:
    case WorkerType::FryCooker:
    case WorkerType::SushiChef: return WorkerIconType::Farmer;
    case WorkerType::Baker:
    case WorkerType::Tailor:
    case WorkerType::Barista:
    case WorkerType::Artist:
    case WorkerType::CandyMan:
    case WorkerType::Jeweler: return WorkerIconType::GeneralWorker;
    default: return WorkerIconType::Shelver;
  }
}

}  // namespace game
