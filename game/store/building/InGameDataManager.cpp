#include "game/store/building/InGameDataManager.h"

#include "framework/BvDebug.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/ResourceItemManager.h"
#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

const engine::Registered<InGameDataManager> registeredInGameDataManager;

template <class Entry, class Key, class Value>
void Fill(engine::OrderedMap<Key, Value>& map, const std::vector<Entry>& entries, Key Entry::*key,
          Value Entry::*value) {
  map.clear();
  for (const Entry& entry : entries) {
    if (map.Contains(entry.*key)) {
      framework::BvDebug::LogErrorFormat("InGameDataManager", "{0} is listed twice", entry.*key);
    } else {
      map[entry.*key] = entry.*value;
    }
  }
}

engine::IconRef IconOfResource(int id) {
  const auto* goods = ResourceItemManager::Instance();
  return goods ? goods->GetIconRef(id) : engine::IconRef();
}

// Of a hat, an outfit or a pet.
template <auto GetRef>
engine::IconRef IconToWear(int id) {
  const auto* catalogue = CustomizeManager::Instance();
  return catalogue ? (catalogue->*GetRef)(id) : engine::IconRef();
}
constexpr auto kOutfitIcon = &IconToWear<&CustomizeManager::GetOutfitIconRef>;
constexpr auto kHatIcon = &IconToWear<&CustomizeManager::GetHeadIconRef>;
constexpr auto kPetIcon = &IconToWear<&CustomizeManager::GetPetIconRef>;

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

void InGameDataManager::OnCreated() {
  ManagerBase::OnCreated();
  Fill(storeImageDict, storeImages, &StoreImage::MapName, &StoreImage::SpriteRef);
  Fill(workerImageDict, workerImages, &WorkerImage::WorkerType, &WorkerImage::SpriteRef);
  Fill(workerPortraitSpriteDict, workerPortraitImages, &WorkerImage::WorkerType, &WorkerImage::SpriteRef);
  Fill(foodProcessorPortraitSpriteDict, foodProcessorPortraitImages, &FoodProcessorPortrait::ProcessorType,
       &FoodProcessorPortrait::SpriteRef);
  Fill(buffImageDict, buffImages, &BuffImage::buffType, &BuffImage::SpriteRef);
  Fill(buffImageWithArrowDict, buffImages, &BuffImage::buffType, &BuffImage::WithArrowSpriteRef);
  Fill(shelverTargetTypesDict, shelverTargetTypes, &WorkerTargetTypes::MapName,
       &WorkerTargetTypes::TargetTypeList);
  Fill(chefTargetTypesDict, chefTargetTypes, &WorkerTargetTypes::MapName, &WorkerTargetTypes::TargetTypeList);
  Fill(farmerTragetTypesDict, farmerTargetTypes, &WorkerTargetTypes::MapName,
       &WorkerTargetTypes::TargetTypeList);
}

void InGameDataManager::Get(const engine::IconRef& sprite, SpriteCallback callback) {
  if (sprite) AddressableLoadManager::Instance().LoadSprite(sprite, std::move(callback));
}

void InGameDataManager::Release(const engine::IconRef& sprite) {
  if (sprite) AddressableLoadManager::Instance().ReleaseSprite(sprite);
}

// ---- people, stores and machines

void InGameDataManager::GetWorkerPortrait(WorkerType workerType, SpriteCallback callback) {
  Get(ValueOf(workerPortraitSpriteDict, ConvertWorkerTypeToIconType(workerType)), std::move(callback));
}
void InGameDataManager::ReleaseWorkerPortrait(WorkerType workerType) {
  Release(ValueOf(workerPortraitSpriteDict, ConvertWorkerTypeToIconType(workerType)));
}

void InGameDataManager::GetWorkerImage(WorkerType workerType, SpriteCallback callback) {
  Get(ValueOf(workerImageDict, ConvertWorkerTypeToIconType(workerType)), std::move(callback));
}
void InGameDataManager::ReleaseWorkerImage(WorkerType workerType) {
  Release(ValueOf(workerImageDict, ConvertWorkerTypeToIconType(workerType)));
}

void InGameDataManager::GetFoodProcessorPortrait(FoodProcessorType foodProcessorType,
                                                 SpriteCallback callback) {
  Get(ValueOf(foodProcessorPortraitSpriteDict, foodProcessorType), std::move(callback));
}
void InGameDataManager::ReleaseFoodProcessorPortrait(FoodProcessorType foodProcessorType) {
  Release(ValueOf(foodProcessorPortraitSpriteDict, foodProcessorType));
}

void InGameDataManager::GetStoreImage(MapName mapName, SpriteCallback callback) {
  Get(ValueOf(storeImageDict, mapName), std::move(callback));
}
void InGameDataManager::ReleaseStoreImage(MapName mapName) {
  Release(ValueOf(storeImageDict, mapName));
}

void InGameDataManager::GetBuffSprite(UpgradeType type, SpriteCallback callback, bool withArrow) {
  Get(ValueOf(withArrow ? buffImageWithArrowDict : buffImageDict, type), std::move(callback));
}
void InGameDataManager::ReleaseBuffSprite(UpgradeType type, bool withArrow) {
  Release(ValueOf(withArrow ? buffImageWithArrowDict : buffImageDict, type));
}

// ---- goods, hats, outfits and pets

void InGameDataManager::GetResourceImage(int id, SpriteCallback callback) {
  if (const engine::IconRef icon = IconOfResource(id)) {
    Get(icon, std::move(callback));
  } else {
    callback.Give(nullptr);
  }
}
void InGameDataManager::ReleaseResourceImage(int id) {
  Release(IconOfResource(id));
}

void InGameDataManager::GetOutfitSprite(int id, SpriteCallback callback) {
  Get(kOutfitIcon(id), std::move(callback));
}
void InGameDataManager::ReleaseOutfitSprite(int id) {
  Release(kOutfitIcon(id));
}

void InGameDataManager::GetHatSprite(int id, SpriteCallback callback) {
  Get(kHatIcon(id), std::move(callback));
}
void InGameDataManager::ReleaseHatSprite(int id) {
  Release(kHatIcon(id));
}

void InGameDataManager::GetPetSprite(int id, SpriteCallback callback) {
  Get(kPetIcon(id), std::move(callback));
}
void InGameDataManager::ReleasePetSprite(int id) {
  Release(kPetIcon(id));
}

// ---- workers

const std::vector<int>& InGameDataManager::TargetTypes(const Targets& targets) {
  static const std::vector<int> none;
  const std::vector<int>* items = targets.Find(PlayerPrefsProperties::CurrentMap());
  return items ? *items : none;
}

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
