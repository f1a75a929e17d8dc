/*
 * Declares the messages as plain structs without methods of their own. Where the type says it all,
 * a struct derives from IEvent, and a listener that needs a number or a state must ask elsewhere.
 * The others derive from IEventWithData and have public fields, which the poster fills before
 * posting and which keep their defaults otherwise. An enum field written with {} starts at zero,
 * whichever enumerator that is. No event here inherits from another, so two with similar names are
 * separate messages, and a listener has to choose the right one.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/DateTime.h"
#include "engine/base/Object.h"
#include "framework/Event.h"
#include "game/save/CurrentPlace.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/Difficulty.h"
#include "game/terms/GachaBoxType.h"
#include "game/terms/IapPuchaseAnimType.h"
#include "game/terms/IapState.h"
#include "game/terms/MapName.h"
#include "game/terms/MessageType.h"
#include "game/terms/PopUpType.h"
#include "game/terms/RvBoosterType.h"
#include "game/terms/UnlockType.h"
#include "game/terms/UpgradeCategory.h"

// What the rooms of the game tell each other through framework::EventCenter. Events carry data only; they
// know nothing of who posts or hears them.

namespace engine {
// Named only, so that an event can hold a Ref to one without the scene headers; code that uses the
// object itself includes them.
class SceneObject;
}

namespace game {

class BasePopup;
// A shared_ptr may point to a type that is only declared, because it learns how to delete the
// object where it is first made. Events can thus be copied and destroyed without this struct's
// header.
struct CustomizeItemData;
struct GachaData;

// ---- without data

struct LocalizationUpdateEvent : framework::IEvent {};
struct CleanReloadEvent : framework::IEvent {};
// Says that cash was spent, but not how much. OnMenuSpendCashEvent is a separate type, so a
// listener for spending of both sorts has to hear both.
struct OnInGameSpendCashEvent : framework::IEvent {};
struct OnCollectCashEvent : framework::IEvent {};
struct OnCollectObjectEvent : framework::IEvent {};
struct OnPlaceObjectEvent : framework::IEvent {};
// Tells that a node was bought but not which one; OnBuyNodeWithData has the key.
struct OnBuyNodeEvent : framework::IEvent {};
struct OnRollingRewardClaimed : framework::IEvent {};
struct OnFinishWorkerCameraEvent : framework::IEvent {};
struct OnFirstTypeUnlock : framework::IEvent {};
struct OnFirstDrivingTypeUnlock : framework::IEvent {};
// Entering and leaving are two types, so whoever tracks the state must hear both. Other events put
// both directions into one flag, as OnPlayerUpdateMoveStateEvent does with IsMoving.
struct OnEnterOverWorldEvent : framework::IEvent {};
struct OnLeaveOverWorldEvent : framework::IEvent {};
struct OnChangeMapEvent : framework::IEvent {};
struct OnNonAdMultiTaskOutEvent : framework::IEvent {};
struct OnNonAdMultiTaskInEvent : framework::IEvent {};
struct OnShowRvEvent : framework::IEvent {};
struct OnCloseRateMeEvent : framework::IEvent {};
struct OnChangeTownNameEvent : framework::IEvent {};
struct OnChangePlayerNameEvent : framework::IEvent {};
struct StartLoadingMapAssetEvent : framework::IEvent {};
struct FinishLoadingMapAssetEvent : framework::IEvent {};
struct OnSceneLoadedEvent : framework::IEvent {};
struct OnMapInitializedEvent : framework::IEvent {};
struct OnSwitchPaymentMethod : framework::IEvent {};
struct OnOverworldLoadedEvent : framework::IEvent {};
struct OnMapUpgradeConfigInitEvent : framework::IEvent {};
struct OnAnimalMachineConfigInitEvent : framework::IEvent {};
struct UnlockRollingOfferEvent : framework::IEvent {};
struct UnlockDailySpinEvent : framework::IEvent {};
struct OnCheckGemPriceBtn : framework::IEvent {};
struct ResetZoomDistanceEvent : framework::IEvent {};
// Has no fields, unlike OnCustomizationChangeEvent and CustomizeSelectEvent, which tell by isBegin
// which end of the change they mark.
struct OnCustomizeChange : framework::IEvent {};
struct OnPlayerUpgradeConfigInitEvent : framework::IEvent {};
struct OnDebugFillFullItemsEvent : framework::IEvent {};
struct OnStarterPackExpiredEvent : framework::IEvent {};
struct OnMangerBaseInStoreInitEvent : framework::IEvent {};
struct OnPlayNoAdsAnim : framework::IEvent {};
struct OnPlayStarterPackAnim : framework::IEvent {};
struct OnPlayWelcomePackAnim : framework::IEvent {};
struct OnPlayResourcePackAnim : framework::IEvent {};
struct UpdateStoreProgressEvent : framework::IEvent {};
struct OnHatConfigInitEvent : framework::IEvent {};
struct OnChangePlayerHatEvent : framework::IEvent {};
struct OnPlayerHatLoadedEvent : framework::IEvent {};
struct OnMainMenuButtonDownEvent : framework::IEvent {};
struct OnMainMenuButtonUpEvent : framework::IEvent {};
struct OnPlayBattlePassPremiumAnim : framework::IEvent {};
struct ShowCharacterArrowEvent : framework::IEvent {};
struct OnTutorialStepComplete : framework::IEvent {};
struct OnFirstUpgrade : framework::IEvent {};
struct OnTutorialFinishedEvent : framework::IEvent {};
struct CheckIfChangeTargetPlotEvent : framework::IEvent {};
struct OnUpdateExpansionNumEvent : framework::IEvent {};
struct UpdateWorkerBuffEvent : framework::IEvent {};
struct UpdateStarterPackInfoEvent : framework::IEvent {};
struct UpdateResourcePackInfoEvent : framework::IEvent {};
struct UpdateStarterPackExpireTimeEvent : framework::IEvent {};
// Gives no count of the items. For stocked goods, OnStockShelves has a number.
struct OnItemsPickedUp : framework::IEvent {};
struct OnItemsPlacedInShelf : framework::IEvent {};
struct OnClickNanoTokenShopButtonEvent : framework::IEvent {};
struct OnClickcGachaInfoButtonEvent : framework::IEvent {};
struct OnUnlockAtmEvent : framework::IEvent {};
struct OnTokenShopRefreshTimmer : framework::IEvent {};
struct CloseIAPStoreEvent : framework::IEvent {};
struct OnInterfaceStartedEvent : framework::IEvent {};
struct OnCloudSaveAppliedEvent : framework::IEvent {};
struct OnLoadingScreenShown : framework::IEvent {};
struct OnLoadingScreenHidden : framework::IEvent {};
struct OnAdsConfigUpdate : framework::IEvent {};
struct OnUpdateRvToggle : framework::IEvent {};
struct OnDailyQuestInit : framework::IEvent {};
struct OnDailyQuestRefresh : framework::IEvent {};
struct OnCompleteCarDelivery : framework::IEvent {};
struct OnProductMade : framework::IEvent {};
// Names no task and no difficulty, while OnClaimDailyQuestTaskReward carries the difficulty of the
// one that was claimed.
struct OnClaimDailyQuestCompleteReward : framework::IEvent {};
struct OnOpenDailyQuestPopup : framework::IEvent {};
struct OnCountryCodeUpdated : framework::IEvent {};
struct OnClickPopupBackground : framework::IEvent {};
struct OnMeetCustomerBoostRequirement : framework::IEvent {};
struct OnMeetWorkerBoostRequirement : framework::IEvent {};
struct DebugClickMenuBackButton : framework::IEvent {};
struct OnPlayerNameUpdate : framework::IEvent {};
struct OnUpgradeCountIncrementEvent : framework::IEvent {};
struct OnCustomerBoostEnd : framework::IEvent {};
struct OnPopupRequestedTwiceEvent : framework::IEvent {};
struct OnSoundToggleUpdateEvent : framework::IEvent {};
struct OnUIInteractEvent : framework::IEvent {};
struct OnClaimItemEvent : framework::IEvent {};
struct OnClaimCashEvent : framework::IEvent {};
struct OnClaimGemsEvent : framework::IEvent {};
struct OnClaimNanoTokensEvent : framework::IEvent {};
struct OnItemUnlockedEvent : framework::IEvent {};
struct OnMenuSpendCashEvent : framework::IEvent {};
struct OnMenuSpendGemsEvent : framework::IEvent {};
struct OnSpendNanotokensEvent : framework::IEvent {};
struct OnThrowItemEvent : framework::IEvent {};
struct OnGachaBoxOpenEvent : framework::IEvent {};
struct OnComebackRewardRevealedEvent : framework::IEvent {};
struct OnDailySpinStartEvent : framework::IEvent {};
struct OnDailySpinStopEvent : framework::IEvent {};
// Closing, hiding one and hiding or closing all of them are four separate types here: this one,
// OnHidePopupEvent, OnHideAllPopUpsEvent and OnCloseAllPopupEvent. Hearing one of them doesn't
// cover the others.
struct OnClosePopupEvent : framework::IEvent {};
struct OnUpgradeTutorialEnd : framework::IEvent {};
struct OnEquipCustomizationEvent : framework::IEvent {};
struct OnPreviewCustomizationEvent : framework::IEvent {};
struct OnCommercialBreakShowEvent : framework::IEvent {};
struct OnCommercialBreakHideEvent : framework::IEvent {};
struct OnHireWorkerEvent : framework::IEvent {};
struct OnInsufficientCashEvent : framework::IEvent {};
struct OnBoostActivatedEvent : framework::IEvent {};
struct OnUpgradeParticleShowEvent : framework::IEvent {};
struct OnCloseAllPopupEvent : framework::IEvent {};
struct OnAudioAdAvailabilityUpdateEvent : framework::IEvent {};
struct OnOpenVideoBoxEvent : framework::IEvent {};
struct OnBattlePassMedalUpdateEvent : framework::IEvent {};
struct OnBattlePassResetEvent : framework::IEvent {};
struct OnGetBattlePassPremium : framework::IEvent {};
struct OnGetBattlePassReward : framework::IEvent {};
struct OnMedalHitBattlePassIcon : framework::IEvent {};
struct UpdateBattlePassIconProgress : framework::IEvent {};
struct OnBattlePassRemainTimeUpdate : framework::IEvent {};
struct OnBuyBattlePassRewardTrack : framework::IEvent {};
struct UpdateStackEvent : framework::IEvent {};
struct UpdatePickUpRangeEvent : framework::IEvent {};
struct UpdateCustomerNumEvent : framework::IEvent {};
struct UpdateIncomeEvent : framework::IEvent {};
struct UpdateCarDeliveryIncomeEvent : framework::IEvent {};
// The start doesn't say which animation it is; only OnIAPPurchaseAnimEndEvent carries the kind. A
// listener that needs it from the beginning must get it elsewhere.
struct OnIAPPurchaseAnimStartEvent : framework::IEvent {};
struct OnBattlepassUnlock : framework::IEvent {};
struct CheckCloseButtonActive : framework::IEvent {};
struct DebugRefreshOutfitStore : framework::IEvent {};
struct RefreshOutfitStoreItem : framework::IEvent {};
struct RefreshIapGachaBtn : framework::IEvent {};
struct OnEnergyRvRewarded : framework::IEvent {};
struct OnHRSystemHireWorker : framework::IEvent {};
struct OnGetWelcomePackEvent : framework::IEvent {};
struct OnHideAllPopUpsEvent : framework::IEvent {};
struct OnHidePopupEvent : framework::IEvent {};
struct OnShowFirstPopupEvent : framework::IEvent {};
struct OnShowPopUpWithoutLockMovementEvent : framework::IEvent {};
// The bare form, for whoever only needs to know that a pop-up appears. OnShowPopupEventWithData
// says which one.
struct OnShowPopupEvent : framework::IEvent {};
struct LiveEventStartEvent : framework::IEvent {};
struct LiveEventEndEvent : framework::IEvent {};
struct LiveEventShopEndEvent : framework::IEvent {};
struct OnAutoPathFinishEvent : framework::IEvent {};
struct OnCarDeliveryTimerUpdate : framework::IEvent {};
struct OnRemodelStartEvent : framework::IEvent {};
struct OnRemodelCompleteEvent : framework::IEvent {};
// This and the four signals after it stand for one kind of data each and carry no ids. A listener
// can't tell which entries changed, so it has to read again whatever it took from them.
struct OnItemDataUpdated : framework::IEvent {};
struct OnHatDataUpdated : framework::IEvent {};
struct OnOutfitDataUpdated : framework::IEvent {};
struct OnPetDataUpdated : framework::IEvent {};
struct OnLiveEventDataUpdated : framework::IEvent {};

// ---- with data

// The save has just reached its file, and is worth a copy.
struct OnGameSavedEvent : framework::IEvent {};

// The next scene begins to load. Whoever asks where the player is gets the new place already.
struct OnChangePlaceEvent : framework::IEventWithData {
  LoadSceneType From{};
  LoadSceneType To{};
};

// The player goes on to another store, whose tables count from now on.
struct OnCurrentMapSetEvent : framework::IEventWithData {
  MapName Map{};
};

// The player owns his first pet, which comes out by itself.
struct OnFirstPetEvent : framework::IEventWithData {
  int Id = 0;
};

// Gives the amounts on both sides of the change and not the difference: with 120 and 150 a counter
// can run up by 30 without having kept the old figure.
struct OnCurrencyUpdated : framework::IEventWithData {
  int initAmount = 0;
  int targetAmount = 0;
  // Phrased as a negative, so an event that leaves it alone asks for the animation.
  bool IsNoAnim = false;
  // Starts at Invalid, which is 0. The enum is made of bits: 5 would be Gem and Money together,
  // and a comparison with either one alone would miss it.
  CurrencyType type{};
};

struct OnResourceCollected : framework::IEventWithData {
  int itemId = 0;
  // Names an object only if the poster sets it, so a listener must be ready for an event with an
  // id and an amount alone.
  engine::Ref<engine::SceneObject> obj;
  int amount = 0;
};

struct OnBuyNodeWithData : framework::IEventWithData {
  std::string Key;
};

// Both effects are off unless asked for, so a default event sets the money without sound or
// vibration.
struct OnTableMoneySet : framework::IEventWithData {
  bool withSoundEffect = false;
  bool withVibration = false;
};

struct OnUpgradeBuffPopup : framework::IEventWithData {
  RvBoosterType upgrade_Type{};
};

struct UpdateLoadingProgressEvent : framework::IEventWithData {
  // Nothing here sets an upper end, so posters and listeners must agree on what counts as full
  // before either side changes its scale.
  float Progress = 0;
};

// Carries the kind for those who only sort pop-ups, and the pop-up itself for those who act on it.
// The two are set separately, so the poster has to keep them in step.
struct OnShowPopupEventWithData : framework::IEventWithData {
  PopUpType popUpType{};
  engine::Ref<BasePopup> thisPopup;
};

struct OnShowTutorialUI : framework::IEventWithData {
  // Empty means that no pop-up was named, which is not the same as naming the one of value 0. Test
  // it before reading, since an empty optional has no value to give.
  std::optional<PopUpType> endPopupType;
};

struct OnCameraDistacneChangedEvent : framework::IEventWithData {
  bool IsDefaultValue = false;
};

// Has the same fields as OnBuyNoAdsEvent but is unrelated to it, so a change to what one carries
// must be made in the other by hand.
struct NoAdsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBoughtIapEvent : framework::IEventWithData {
  // The only purchase event here without an IapState: it can't tell a listener how the purchase
  // stands. The flag also begins with a capital, unlike isRedeemCredit in most of the others.
  bool IsRedeemCredit = false;
};

// The events for single products repeat the same two fields instead of sharing a base. Code that
// handles several of them needs a template or one handler for each, and a new common field has to
// be added to each struct.
struct OnBuyStarterPackEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyNoAdsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyResourcePackEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyGemsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyEnergyEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyRvTicketsEvent : framework::IEventWithData {
  // The type is qualified because the field has the same name: inside the struct, plain IapState
  // means the field from here on. Without the prefix a compiler may reject the line, as the name
  // would change its meaning within the struct.
  game::IapState IapState{};
  bool IsRedeemCredit = false;
};

struct OnBuyLiveEventEmployeeHatEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnShowingTutorialMask : framework::IEventWithData {
  bool IsShowing = false;
};

// Serves for locking and unlocking alike, and a default event unlocks. Nothing counts the locks
// here, so two locks followed by one unlock arrive as just three flags.
struct LockMainMenuEvent : framework::IEventWithData {
  bool IsLock = false;
};

struct CustomizeSelectEvent : framework::IEventWithData {
  bool isBegin = false;
};

struct OnIAPPurchaseAnimEndEvent : framework::IEventWithData {
  game::IapPuchaseAnimType IapPuchaseAnimType{};
};

struct OnHatRewardEvent : framework::IEventWithData {
  int CustomizeId = 0;
};

struct OnDelayCurrencyUpdateAnim : framework::IEventWithData {
  // Without this flag the event means that the update is not delayed, so the end of a delay can be
  // told by the same type as its start.
  bool IsDelayAnim = false;
  game::CurrencyType CurrencyType{};
};

struct ShowPlotGuideArrowEvent : framework::IEventWithData {
  bool IsShow = false;
};

struct OnItemSellEvent : framework::IEventWithData {
  int TypeId = 0;
  int Num = 0;
};

struct OnCustomerPayEvent : framework::IEventWithData {
  int PaidMoney = 0;
  int ItemNum = 0;
};

struct OnNodeUnlockEvent : framework::IEventWithData {
  // Qualified for the same reason as in OnBuyRvTicketsEvent: the field hides the type's name
  // within the struct.
  game::UnlockType UnlockType{};
  int ItemTypeId = 0;
};

struct OnTimeoutAnim : framework::IEventWithData {
  CurrencyType Type{};
};

// A default event reports a lost connection, since IsConnected starts as false. The poster has to
// set it for the good news.
struct OnServerConnectionChangedEvent : framework::IEventWithData {
  bool IsConnected = false;
  bool IsDeadStart = false;
  std::string Url;
};

struct OnCustomizationChangeEvent : framework::IEventWithData {
  bool isBegin = false;
};

// Preview and unequip are independent flags, and the struct doesn't keep them from both being
// true. Listeners that treat them as alternatives depend on the poster to set at most one.
struct CustomizationItemInteractEvent : framework::IEventWithData {
  bool IsPreview = false;
  bool IsUnequip = false;
  std::string ItemName;
  // Shared and const: the data lives at least as long as the event holds it, and a listener can't
  // change it through this pointer. It is null until the poster sets it, so check it before use.
  std::shared_ptr<const CustomizeItemData> ItemData;
  int PrevItemId = 0;
};

struct CustomizationPopupPetRenderEvent : framework::IEventWithData {
  bool IsOn = false;
};

struct OnUpdateNanoTokenEvent : framework::IEventWithData {
  // Both ends are given, so 20 and 50 can be told from 50 and 20, a gain from a loss, without
  // asking for the balance.
  int InitValue = 0;
  int TargetValue = 0;
};

struct OnNanoTokenPopupVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct OnNanoTokenPurchaseConfirmPopupVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct OnGachaResultVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct OnDebugGachaResult : framework::IEventWithData {
  // Null by default, while gachaBoxType has a value even when unset; only the pointer shows that a
  // result is missing.
  std::shared_ptr<const GachaData> gachaData;
  GachaBoxType gachaBoxType{};
};

struct OnInterstitialSuccess : framework::IEventWithData {
  int RewardMoney = 0;
};

struct OnCollectCashRegisterMoney : framework::IEventWithData {
  int CollectedMoney = 0;
};

struct OnStockShelves : framework::IEventWithData {
  int StockingNum = 0;
};

struct OnUpgradeEvent : framework::IEventWithData {
  UpgradeCategory Category{};
};

struct OnClickDailyQuestButtonEvent : framework::IEventWithData {
  std::string PlayerChoice;
};

struct HideDailyQuestPopupEvent : framework::IEventWithData {
  bool IsHide = false;
};

struct OnDailyQuestProgressUpdate : framework::IEventWithData {
  int TaskIndex = 0;
  int CurrProgress = 0;
};

struct OnClaimDailyQuestTaskReward : framework::IEventWithData {
  // Left unset this is Easy, because Invalid is 999 and not zero. A forgotten difficulty therefore
  // looks like a real one.
  game::Difficulty Difficulty{};
};

// The two flags are read together: IsTutorial qualifies the change that IsInteractable makes, and
// a default event turns interaction off.
struct SetPopupCanvasInteractableEvent : framework::IEventWithData {
  bool IsInteractable = false;
  bool IsTutorial = false;
};

struct OnClickUrlEvent : framework::IEventWithData {
  std::string Url;
};

struct OnGetBoostRewardInStore : framework::IEventWithData {
  RvBoosterType Type{};
};

struct OnBuyNanoTokenItem : framework::IEventWithData {
  std::shared_ptr<const CustomizeItemData> ItemData;
};

struct SetMenuBackButtonVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
  // The poster may leave this out: Invalid then says that no pop-up was named.
  PopUpType PopupType = PopUpType::Invalid;
};

struct OnClickPopupBackButton : framework::IEventWithData {
  PopUpType PopupType{};
};

struct SetGahcaResultNanoTokenVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

// Same field as in OnCurrencyMoveToBarEvent, yet a different moment, told apart by type alone.
// Neither has an amount.
struct OnCurrencyHitCurrencyUiEvent : framework::IEventWithData {
  game::CurrencyType CurrencyType{};
};

struct OnCloseCommonPopupEventEvent : framework::IEventWithData {
  game::MessageType MessageType{};
};

struct OnCurrencyMoveToBarEvent : framework::IEventWithData {
  game::CurrencyType CurrencyType{};
};

struct OnPlayerUpdateMoveStateEvent : framework::IEventWithData {
  bool IsMoving = false;
};

struct OnPetUpdateMoveStateEvent : framework::IEventWithData {
  // Both flags describe the state at the time of posting, so a change of either one has to be sent
  // with the current value of the other.
  bool IsMoving = false;
  bool WithHorseShoe = false;
};

struct OnSpeedBoostUpdateEvent : framework::IEventWithData {
  bool IsActive = false;
};

struct UpdateFullScreenVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct SetRvBoostVisibleEvent : framework::IEventWithData {
  RvBoosterType Type{};
  bool IsVisible = false;
};

struct OnCollectIdleIncome : framework::IEventWithData {
  // Left unset it is 0, the value that FlightTable turns into Map1, so it doesn't read as no map
  // at all.
  game::MapName MapName{};
};

struct CollectCurrencyAnimationEvent : framework::IEventWithData {
  bool IsStart = false;
  game::CurrencyType CurrencyType{};
};

struct CurrencyCollectAnimEvent : framework::IEventWithData {
  bool b_SetInteractable = false;
};

struct OnBuyBattlePassEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct SetGachaButtonInteractableEvent : framework::IEventWithData {
  bool IsInteractable = false;
};

struct OnRvOverstockTimerUpdated : framework::IEventWithData {
  int ItemTypeId = 0;
  // A span and not a moment of ending, so a listener can show it without a clock. It is only right
  // when posted and has to be sent again as time runs.
  engine::TimeSpan RemainTimeSpan;
};

struct OnRvOverstockActivated : framework::IEventWithData {
  int ItemTypeId = 0;
};

struct OnRvOverstockEnd : framework::IEventWithData {
  int ItemTypeId = 0;
};

struct UpdateCurrencyUiText : framework::IEventWithData {
  // Starts at Invalid, which has no bit set; a listener that tests bits with a mask then finds no
  // currency to refresh.
  CurrencyType targetType{};
};

struct OnEnergyRecoverTimeUpdate : framework::IEventWithData {
  engine::TimeSpan remainTime;
};

struct OnATMStatusUpdateEvent : framework::IEventWithData {
  bool IsActive = false;
};

struct OnContructionNodeEndEvent : framework::IEventWithData {
  // Empty unless set, and the only link to the node, so a listener must compare it with the keys
  // it knows.
  std::string NodeKey;
};

}  // namespace game
