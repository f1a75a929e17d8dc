#include "game/wardrobe/CustomizationPopup.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupPool.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/HatType.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/wardrobe/CustomizeItemData.h"
#include "game/wardrobe/WardrobeEvents.h"
#include "game/wardrobe/WardrobePetUi.h"
#include "game/wardrobe/WardrobePlayerUi.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CustomizationPopup> registeredCustomizationPopup;

constexpr size_t kCellsSeenFirst = 9;
constexpr float kSecondsBetweenCells = 0.1f;
constexpr float kSecondsBetweenOthers = 0.034f;

// The tab that was open last, for as long as the game runs.
engine::PerRun<int> CurrentCustomizeType;

// One cell after the other pops up, those below faster than those that are seen first.
float DelayOf(size_t place) {
  const auto first = static_cast<float>(std::min(place + 1, kCellsSeenFirst));
  const auto others = static_cast<float>(place + 1) - first;
  return kSecondsBetweenCells * first + kSecondsBetweenOthers * others;
}

size_t PlaceOf(CustomizeType type) {
  return static_cast<size_t>(type);
}

// A secret until the player has it.
bool IsHidden(const WardrobeItem& item) {
  return item == WardrobeItem{CustomizeType::Hat, static_cast<int>(HatType::CardboardCrown)} &&
         !item.IsOwned();
}

const MenuEntry customizationEntry{{.name = "Customization",
                                    .opens = PopUpType::Customization,
                                    .order = 30,
                                    .hasNews = &WardrobeItem::IsAnyNew,
                                    .logName = "open_customize",
                                    .isMilestone = true}};

}  // namespace

engine::FieldList<CustomizationPopup> CustomizationPopup::Fields() {
  using P = CustomizationPopup;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::switchCategoryButtons, &P::perkInfoPanels, &P::perkInfoTexts,
                        &P::playerWardrobeUI, &P::petWardrobeParent, &P::petWardrobeUI, &P::playerNameText,
                        &P::changeNameButton, &P::scrollRect, &P::itemParent, &P::itemRef, &P::tabColors,
                        &P::tabTextColors>();
}

engine::HandlerList CustomizationPopup::Handlers() {
  return BaseFunctionPopup::Handlers() + engine::Handlers<&CustomizationPopup::OnSwitchCategoryButtonClick,
                                                          &CustomizationPopup::ChangePlayerName>();
}

// ---- it comes and goes

void CustomizationPopup::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  for (const CustomizeType type : {CustomizeType::Hat, CustomizeType::Outfit, CustomizeType::Pet}) {
    chosen_[PlaceOf(type)] = WardrobeItem::Worn(type);
  }
  BaseFunctionPopup::ShowPopUp(std::move(onShow), std::move(onClose));
  ShowName();
  UpdateLooks();
  ShowTabs();
}

void CustomizationPopup::OnClickCloseButton() {
  for (const WardrobeItem& item : chosen_) {
    if (item != WardrobeItem::Worn(item.Type)) item.PutOn();
  }
  SideMenu::Refresh();
  BaseFunctionPopup::OnClickCloseButton();
  FirebaseHelper::Instance().LogEvent("close_customize");
}

void CustomizationPopup::ShowName() {
  playerNameText->Text = PlayerPrefsProperties::PlayerName();
  changeNameButton->SetActive(PopupPool::Has(PopUpType::ChangePlayerName));
}

void CustomizationPopup::ChangePlayerName() {
  const auto showName = [this] {
    EventCenter::PostEvent<OnPlayerNameUpdate>();
    ShowName();
  };
  UIManager::Instance()->OpenPopUp(PopUpType::ChangePlayerName, {}, {this, showName});
}

// ---- its pages

void CustomizationPopup::OnSwitchCategoryButtonClick(int customizeIndex) {
  if (customizeIndex == *CurrentCustomizeType) return;
  *CurrentCustomizeType = customizeIndex;
  preview_.reset();
  UpdateLooks();
  ShowTabs();
}

void CustomizationPopup::ShowTabs() {
  for (int i = 0; i < static_cast<int>(switchCategoryButtons.size()); ++i) {
    const size_t look = i == *CurrentCustomizeType ? 0 : 1;
    switchCategoryButtons[i]
        ->SetImageFillColor(std::array{tabColors[look], tabTextColors[look]})
        .SetTMPFillColor(std::array{tabTextColors[look]});
  }
  ShowCurrentCategoryItems();
}

void CustomizationPopup::ShowCurrentCategoryItems() {
  std::vector<WardrobeItem> items = WardrobeItem::All(static_cast<CustomizeType>(*CurrentCustomizeType));
  std::erase_if(items, &IsHidden);
  std::ranges::stable_partition(items, &WardrobeItem::IsOwned);
  for (size_t i = items.size(); i < customizationItems.size(); ++i) {
    customizationItems[i]->Owner().SetActive(false);
  }
  scrollRect->ScrollToTop();
  StopTask(filling_);
  StartTask(filling_, FillCells(std::move(items)));
}

// What can be seen comes at once, the rest while the player looks at that.
engine::FrameTask CustomizationPopup::FillCells(std::vector<WardrobeItem> items) {
  for (size_t i = 0; i < items.size(); ++i) {
    if (i >= kCellsSeenFirst) co_await engine::NextFrame();
    CustomizationItem& cell = GetCell(i);
    cell.InitCustomizationItem(items[i], WeakDevice::Is() ? std::nullopt : std::optional(DelayOf(i)));
    cell.UpdateItemState(StateOf(items[i]));
  }
}

CustomizationItem& CustomizationPopup::GetCell(size_t place) {
  if (place < customizationItems.size()) return *customizationItems[place];
  auto* cell = engine::Blueprint::GetTemplate(itemRef.Key)->Copy(itemParent.Get()).Find<CustomizationItem>();
  cell->Owner().Name = "Item" + std::to_string(place + 1);
  cell->interactButton->OnClick() += engine::Callback<>(this, [this, cell] { Select(cell->Item()); });
  customizationItems.emplace_back(cell);
  return *cell;
}

CustomizationPopup::ItemState CustomizationPopup::StateOf(const WardrobeItem& item) const {
  if (!item.IsOwned()) return preview_ == item ? ItemState::Preview : ItemState::Locked;
  return chosen_[PlaceOf(item.Type)] == item ? ItemState::Equipped : ItemState::Owned;
}

void CustomizationPopup::UpdateCells() {
  for (const auto& cell : customizationItems) {
    if (cell->Owner().IsActiveSelf()) cell->UpdateItemState(StateOf(cell->Item()));
  }
}

// ---- what he tries on

void CustomizationPopup::Select(const WardrobeItem& item) {
  const bool isShown = Shown(item.Type) == item;
  const bool isOwned = item.IsOwned();
  if (isShown && (!isOwned || item.Type == CustomizeType::Outfit)) return;

  WardrobeItem& chosen = chosen_[PlaceOf(item.Type)];
  preview_ = isOwned ? std::nullopt : std::optional(item);
  if (isOwned) chosen = isShown ? WardrobeItem{.Type = item.Type} : item;
  UpdateLooks();
  UpdateCells();

  const std::string choice = !isOwned ? "preview_" : isShown ? "unEquip_" : "select_";
  isOwned ? EventCenter::PostEvent<OnEquipCustomizationEvent>()
          : EventCenter::PostEvent<OnPreviewCustomizationEvent>();
  Localytics::Log_InteractWithPopUp("confirm", "customize_popup", choice + engine::EnumText(item.Type),
                                    "mainmenu", 0, SecondsShown(), std::to_string(item.Id));
  if (isOwned && !isShown)
    FirebaseHelper::Instance().LogEvent("select_customize_" + engine::EnumText(item.Type));
}

WardrobeItem CustomizationPopup::Shown(CustomizeType type) const {
  return preview_ && preview_->Type == type ? *preview_ : chosen_[PlaceOf(type)];
}

void CustomizationPopup::UpdateLooks() {
  playerWardrobeUI->InitPlayer(Shown(CustomizeType::Hat).Id, Shown(CustomizeType::Outfit).Id);
  const int pet = Shown(CustomizeType::Pet).Id;
  petWardrobeParent->SetActive(pet != WardrobeItem::kNone);
  petWardrobeUI->ChangePet(pet);
  for (const WardrobeItem& item : chosen_) UpdatePerkInfo(item.Type);
}

void CustomizationPopup::UpdatePerkInfo(CustomizeType type) {
  const WardrobeItem shown = Shown(type);
  const bool hasPerk = type == CustomizeType::Pet || EnableFeatureTable::EnableItemPerks();
  const auto data = hasPerk && shown != preview_ ? shown.Data() : nullptr;
  const std::string perk = data ? data->GetItemBuffLocalizedInfo() : "";
  perkInfoPanels[PlaceOf(type)]->SetActive(!perk.empty());
  perkInfoTexts[PlaceOf(type)]->Text = perk;
}

}  // namespace game
