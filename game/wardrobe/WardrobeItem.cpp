/*
 * Answers questions about one hat, outfit or pet through a table with an entry for each kind. The
 * item holds only a kind and an id; its methods pick the entry with KindOf and go through it to
 * the save, the config tables or the catalogue, so what changes is kept there and not in the item.
 * Putting something on logs the change, then saves it, then posts an event for those who show the
 * player.
 */
#include "game/wardrobe/WardrobeItem.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wardrobe/CustomizeManager.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using Save = SaveDataManager;

// What differs between the kinds.
struct Kind {
  std::string logType;
  // The entries refer to the saved values and don't copy them, since the table is built once and
  // then stays.
  const SavedValue<engine::OrderedMap<int, bool>>& owned;
  const SavedValue<std::vector<int>>& newIds;
  void (Save::*markSeen)(int id);
  // A pointer to a member, because the catalogue is fetched anew at each use and may be missing.
  engine::IconRef (CustomizeManager::*picture)(int id) const;
  std::vector<int> (CustomizeManager::*all)() const;
  std::shared_ptr<const CustomizeItemData> (*data)(int id);
  const char* logNameOfNone;
  int (*worn)();
  void (*give)(int id);
};

// The kind's value is the index, so the entries must stand in the order of CustomizeType. Callers
// must pass one of the three kinds. A new kind needs an entry here and a place in kAllTypes.
const Kind& KindOf(CustomizeType type) {
  static const Kind kinds[] = {
      {.logType = "head",
       .owned = Saved::UnlockedHeadIds,
       .newIds = Saved::HeadIdHaventEquipped,
       .markSeen = &Save::HatHasBeenViewed,
       .picture = &CustomizeManager::GetHeadIconRef,
       .all = &CustomizeManager::GetHeadRarityOrder,
       .data = [](int id) -> std::shared_ptr<const CustomizeItemData> {
         // The written return type turns the table's own row type into the common base, so that
         // the three lambdas fit the same function pointer.
         return HatConfigTable::Instance().GetHatData(id);
       },
       .logNameOfNone = "NoHat",
       .worn = [] { return Saved::SelectedHatId(); },
       .give = [](int id) { Save::Instance().UnlockNewHat(id, true); }},
      {.logType = "outfit",
       .owned = Saved::UnlockedOutfitIds,
       .newIds = Saved::OutfitIdHaventEquipped,
       .markSeen = &Save::OutfitHasBeenViewed,
       .picture = &CustomizeManager::GetOutfitIconRef,
       .all = &CustomizeManager::GetOutfitRarityOrder,
       .data = [](int id) -> std::shared_ptr<const CustomizeItemData> {
         return OutfitConfigTable::Instance().GetOutfitData(id);
       },
       .logNameOfNone = "none",
       .worn = [] { return Saved::SelectedOutfitId(); },
       .give = [](int id) { Save::Instance().UnlockOutfit(id); }},
      {.logType = "pet",
       .owned = Saved::UnlockedPetIds,
       .newIds = Saved::PetIdHaventEquipped,
       .markSeen = &Save::PetHasBeenViewed,
       .picture = &CustomizeManager::GetPetIconRef,
       .all = &CustomizeManager::GetPetRarityOrder,
       .data = [](int id) -> std::shared_ptr<const CustomizeItemData> {
         return PetConfigTable::Instance().GetPetData(id);
       },
       .logNameOfNone = "none",
       .worn = [] { return Saved::EnableShowPet() ? Saved::SelectedPetId() : WardrobeItem::kNone; },
       .give = [](int id) { Save::Instance().UnlockPet(id, false); }},
  };
  return kinds[static_cast<size_t>(type)];
}

// Invalid is left out, as it has no entry in KindOf's table.
constexpr CustomizeType kAllTypes[] = {CustomizeType::Hat, CustomizeType::Outfit, CustomizeType::Pet};

}  // namespace

// The kind follows from the row's real type. Data of some other type gives an Invalid item with
// kNone.
WardrobeItem WardrobeItem::Of(const CustomizeItemData& data) {
  if (dynamic_cast<const HatData*>(&data)) return {CustomizeType::Hat, data.Id};
  if (dynamic_cast<const OutfitData*>(&data)) return {CustomizeType::Outfit, data.Id};
  if (dynamic_cast<const PetInfo*>(&data)) return {CustomizeType::Pet, data.Id};
  return {};
}

// For a pet the saved id counts only while pets are shown; otherwise the result is kNone, whatever
// id is saved.
WardrobeItem WardrobeItem::Worn(CustomizeType type) {
  return {type, KindOf(type).worn()};
}

std::vector<WardrobeItem> WardrobeItem::All(CustomizeType type) {
  std::vector<WardrobeItem> items;
  // Without a catalogue the list stays empty. The order is the catalogue's own.
  if (const CustomizeManager* catalogue = CustomizeManager::Instance()) {
    for (const int id : (catalogue->*KindOf(type).all)()) items.push_back({type, id});
  }
  return items;
}

bool WardrobeItem::IsAnyNew() {
  return std::ranges::any_of(kAllTypes, [](auto type) { return !KindOf(type).newIds().empty(); });
}

// ---- what it is

bool WardrobeItem::IsKnown() const {
  // Invalid has to be ruled out before Data picks an entry. The picture is asked for only where
  // there is a catalogue; without one, a row in the table is enough.
  return Type != CustomizeType::Invalid && Data() && (!CustomizeManager::Instance() || Picture());
}
std::shared_ptr<const CustomizeItemData> WardrobeItem::Data() const {
  return KindOf(Type).data(Id);
}
engine::IconRef WardrobeItem::Picture() const {
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  return catalogue ? (catalogue->*KindOf(Type).picture)(Id) : engine::IconRef();
}
std::string WardrobeItem::Name() const {
  const auto data = Data();
  return data ? data->GetLocalizedName() : "";
}
std::string WardrobeItem::LogName() const {
  const auto data = Data();
  // An id without a row is logged by the kind's own word for nothing.
  return data ? data->ItemName : KindOf(Type).logNameOfNone;
}
std::string WardrobeItem::LogType() const {
  return KindOf(Type).logType;
}
bool WardrobeItem::HasPerk() const {
  const auto data = Data();
  // The feature switch holds back the perks of hats and outfits only. A pet's perk counts whatever
  // the switch says.
  return data && data->HasPerk() && (Type == CustomizeType::Pet || EnableFeatureTable::EnableItemPerks());
}
std::string WardrobeItem::Rarity() const {
  const auto data = Data();
  // An id without a row counts as Common, which is why PutOn doesn't ask kNone for its rarity.
  return engine::EnumText(data ? data->ItemRarity : ItemRarity::Common);
}

// ---- whose it is

bool WardrobeItem::IsOwned() const {
  return ValueOf(KindOf(Type).owned(), Id);
}
void WardrobeItem::Give() const {
  KindOf(Type).give(Id);
}
void WardrobeItem::LogUnlock(const std::string& method, CurrencyType currency, int price) const {
  // Only the currency that was paid gets the price, below zero because it is spent: 50 gems are
  // logged as -50, 0, 0, 0, 0. With Invalid all five stay 0.
  const auto flow = [&](CurrencyType of) { return of == currency ? -price : 0; };
  Localytics::Log_UnlockCustomization(LogName(), Id, LogType(), Rarity(), method, flow(CurrencyType::Gem),
                                      flow(CurrencyType::Money), flow(CurrencyType::RvTicket),
                                      flow(CurrencyType::NanoToken), flow(CurrencyType::LE_money));
}
bool WardrobeItem::IsNew() const {
  return Contains(KindOf(Type).newIds(), Id);
}
void WardrobeItem::MarkSeen() const {
  (Save::Instance().*KindOf(Type).markSeen)(Id);
}

void WardrobeItem::PutOn() const {
  Save& save = Save::Instance();
  // Read before anything is equipped, since afterwards Worn would give the new id.
  const WardrobeItem before = Worn(Type);
  // Taking something off is logged with the rarity of what was worn until now.
  Localytics::Log_CustomizationChanged(LogName(), Id, before.Id, LogType(),
                                       Id == kNone ? before.Rarity() : Rarity());
  switch (Type) {
    case CustomizeType::Hat: save.EquipHat(Id); break;
    case CustomizeType::Outfit: save.EquipOutfit(Id); break;
    case CustomizeType::Pet:
      save.EquipPet(Id);
      // Has to change along with the id, because Worn goes by this flag: 999 hides the pet, and
      // any other id shows it again.
      Saved::EnableShowPet.Set(Id != kNone);
      break;
    default: return;
  }
  // Posted last, so that listeners who ask the save find the new choice there.
  framework::EventCenter::PostEvent(PutOnEvent{.Type = Type, .Id = Id});
}

}  // namespace game
