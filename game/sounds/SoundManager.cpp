#include "game/sounds/SoundManager.h"

#include <array>

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/boosts/BoostsEvents.h"
#include "game/comeback/ComebackEvents.h"
#include "game/gacha/GachaEvents.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/UpgradeManager.h"
#include "game/pass/PassEvents.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/ProgressionEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/ShopEvents.h"
#include "game/sounds/SoundEvents.h"
#include "game/spin/SpinEvents.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/town/TownEvents.h"
#include "game/wallet/WalletEvents.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<SoundManager> registeredSoundManager;

using Listen = void (*)(engine::Callback<> callback);
template <class Event>
constexpr Listen On = &EventCenter::RegisterEvent<Event>;

}  // namespace

// A sound that an event without data is answered with, on one of the channels.
struct SoundManager::Cue {
  Listen listen;
  Channel SoundManager::*channel;
  Clip SoundManager::*clip;
  bool climbs = false;
};

const std::vector<SoundManager::Cue>& SoundManager::Cues() {
  using M = SoundManager;
  constexpr auto kInterface = &M::buttonAudioSource;
  constexpr auto kWorld = &M::inGameAudioSource;
  constexpr auto kRegister = &M::npcAudioSource;
  static const std::vector<Cue> cues{
      {On<OnShowPopupEvent>, kInterface, &M::popupOpen},
      {On<OnShowPopUpWithoutLockMovementEvent>, kInterface, &M::popupOpen},
      {On<OnClosePopupEvent>, kInterface, &M::popupClose},
      {On<OnUIInteractEvent>, kInterface, &M::uiInteract},
      {On<OnComebackRewardRevealedEvent>, kInterface, &M::comebackRewardReveal},
      {On<OnGachaBoxOpenEvent>, kInterface, &M::gachaBoxOpen},
      {On<OnDailySpinStartEvent>, kInterface, &M::dailySpinStart},
      {On<OnDailySpinStopEvent>, kInterface, &M::dailySpinStop},
      {On<OnClaimItemEvent>, kInterface, &M::claimItem},
      {On<OnClaimCashEvent>, kInterface, &M::claimCash},
      {On<OnClaimGemsEvent>, kInterface, &M::claimGems},
      {On<OnClaimNanoTokensEvent>, kInterface, &M::claimNanotoken},
      {On<OnMenuSpendCashEvent>, kInterface, &M::menuSpendCash},
      {On<OnMenuSpendGemsEvent>, kInterface, &M::menuSpendGems},
      {On<OnSpendNanotokensEvent>, kInterface, &M::menuSpendNanotokens},
      {On<OnEnterOverWorldEvent>, kInterface, &M::enterTownMap},
      {On<OnLeaveOverWorldEvent>, kInterface, &M::enterStore},
      {On<OnEquipCustomizationEvent>, kInterface, &M::equipSfx},
      {On<OnPreviewCustomizationEvent>, kInterface, &M::previewSfx},
      {On<OnCommercialBreakShowEvent>, kInterface, &M::commercialBreakShows},
      {On<OnUpdateExpansionNumEvent>, kInterface, &M::atmUpgrade},
      {On<OnBoostActivatedEvent>, kInterface, &M::boostActivate},
      {On<OnUpgradeParticleShowEvent>, kInterface, &M::purchaseUpgrade},
      {On<OnFeastEvent>, kInterface, &M::feast},

      {On<OnInGameSpendCashEvent>, kWorld, &M::inGameSpendCash, true},
      {On<OnCollectCashEvent>, kWorld, &M::collectCash, true},
      {On<OnCollectObjectEvent>, kWorld, &M::collectObject, true},
      {On<OnPlaceObjectEvent>, kWorld, &M::placeObject, true},
      {On<OnBuyNodeEvent>, kWorld, &M::purchaseNode},
      {On<OnHireWorkerEvent>, kWorld, &M::hireWorker},
      {On<OnInsufficientCashEvent>, kWorld, &M::insufficientCash},
      {On<OnBoostAppearedEvent>, kWorld, &M::boostAppears},
      {On<OnAtmCountDownEvent>, kWorld, &M::atmCountDown},
      {On<OnOverstockDeliveredEvent>, kWorld, &M::shelfFilled},
      {On<OnCarComesEvent>, kRegister, &M::carComes},
      {On<OnCarLoadedEvent>, kWorld, &M::carLoaded},
      {On<OnCompleteCarDelivery>, kWorld, &M::carServed},
      {On<OnPlayersCarHonks>, kWorld, &M::carServed},
      {On<OnCarCallsEvent>, kWorld, &M::carCalls},
      {On<OnCarLeftEmptyEvent>, kWorld, &M::carSulks},
      {On<OnTruckHornEvent>, kWorld, &M::truckComes},

      {On<OnThrowItemEvent>, kRegister, &M::throwItem},  // what falls into the bin is put down, too
  };
  return cues;
}

engine::FieldList<SoundManager> SoundManager::Fields() {
  using M = SoundManager;
  return ManagerBase::Fields() +
         engine::Fields<
             &M::buttonAudioSource, &M::inGameAudioSource, &M::npcAudioSource, &M::playerMoveAudioSource,
             &M::petMoveAudioSource, &M::music, &M::popupOpen, &M::popupClose, &M::uiInteract, &M::claimItem,
             &M::claimCash, &M::claimGems, &M::claimNanotoken, &M::menuSpendCash, &M::menuSpendGems,
             &M::menuSpendNanotokens, &M::enterTownMap, &M::enterStore, &M::equipSfx, &M::previewSfx,
             &M::atmUpgrade, &M::commercialBreakShows, &M::comebackRewardReveal, &M::gachaBoxOpen,
             &M::cashHitCurrencyUi, &M::gemHitCurrencyUi, &M::rvTicketHitCurrencyUi, &M::dailySpinStart,
             &M::dailySpinStop, &M::purchaseUpgrade, &M::playerWalk, &M::hoverboardStartUp,
             &M::hoverboardMove, &M::petWalk, &M::petWalkWithHorseShoe, &M::collectCash, &M::inGameSpendCash,
             &M::collectObject, &M::placeObject, &M::purchaseNode, &M::hireWorker, &M::cashRegisterSound,
             &M::insufficientCash, &M::throwItem, &M::boostActivate, &M::boostAppears, &M::atmCountDown,
             &M::shelfFilled, &M::carComes, &M::carLoaded, &M::carServed, &M::carCalls, &M::carSulks,
             &M::truckComes, &M::feast>();
}

void SoundManager::OnCreated() {
  ManagerBase::OnCreated();
  isSoundEnable = PlayerPrefsProperties::EnableSound();
  for (const Cue& cue : Cues()) {
    cue.listen({this, [this, &cue] { Play(this->*cue.channel, this->*cue.clip, cue.climbs); }});
  }
  EventCenter::RegisterEvent<UpdateFullScreenVisibleEvent, &SoundManager::OnFullScreenVisible>(this);
  EventCenter::RegisterEvent<OnSoundToggleUpdateEvent, &SoundManager::OnSoundToggle>(this);
  EventCenter::RegisterEvent<OnCurrencyHitCurrencyUiEvent, &SoundManager::OnCurrencyHit>(this);
  EventCenter::RegisterEvent<OnTableMoneySet, &SoundManager::OnTableMoney>(this);
  EventCenter::RegisterEvent<OnSpeedBoostUpdateEvent, &SoundManager::OnSpeedBoost>(this);
  EventCenter::RegisterEvent<OnPlayerUpdateMoveStateEvent, &SoundManager::OnPlayerMove>(this);
  EventCenter::RegisterEvent<OnPetUpdateMoveStateEvent, &SoundManager::OnPetMove>(this);
}

float SoundManager::ClimbScale(const Clip& clip) {
  constexpr double kPause = 0.7;
  constexpr std::array<float, 8> kScale{0, 2, 4, 7, 9, 12, 14, 16};
  constexpr size_t kTop = kScale.size() - 1;
  constexpr size_t kWayBack = 4;
  const double now = engine::Time::RealNow();
  const bool goesOn = climbing == &clip && now - lastClimb < kPause;
  climbed = goesOn ? climbed + 1 : 0;
  climbing = &clip;
  lastClimb = now;
  if (climbed <= kTop) return kScale[climbed];
  const size_t back = (climbed - kTop) % (2 * kWayBack);
  return kScale[kTop - std::min(back, 2 * kWayBack - back)];
}

void SoundManager::Play(const Channel& channel, const Clip& clip, bool climbs) {
  constexpr double kTooSoon = 0.045;
  if (!isSoundEnable || !channel || (isFullScreen && channel == inGameAudioSource)) return;
  const double now = engine::Time::RealNow();
  const auto [last, isFirst] = lastStarts.try_emplace(&clip, now);
  if (!isFirst && now - last->second < kTooSoon) return;
  last->second = now;
  channel->PlayOnce(clip, Key() + (climbs ? ClimbScale(clip) : 0));
}

float SoundManager::Key() const {
  const int tonic = music && music->Clip ? music->Clip->Tonic() : 0;
  return static_cast<float>(tonic > 6 ? tonic - 12 : tonic);
}

void SoundManager::Loop(const Channel& channel, const Clip& clip, float volume) {
  if (!channel) return;
  channel->Clip = clip;
  channel->Loops = true;
  channel->Volume = volume;
  channel->Play();
}

void SoundManager::Stop(const Channel& channel) {
  if (channel) channel->Stop();
}

void SoundManager::SetMusic(bool enable) {
  if (!music || enable == isPlayingMusic) return;
  isPlayingMusic = enable;
  if (enable) {
    music->Play();
  } else {
    music->Pause();
  }
}

void SoundManager::SetTune(const Clip& tune) {
  if (!music || !tune || tune.Name() == music->Clip.Name()) return;
  music->Clip = tune;
  if (isPlayingMusic) music->Play();
}

void SoundManager::SetSound(bool enable) {
  isSoundEnable = enable;
  if (enable) return;
  for (const Channel& channel :
       {buttonAudioSource, inGameAudioSource, playerMoveAudioSource, petMoveAudioSource}) {
    Stop(channel);
  }
}

void SoundManager::CheckIfPlayMusic() {
  if (PlayerPrefsProperties::EnableMusic()) SetMusic(true);
}

void SoundManager::CheckIfPlaySound() {
  if (PlayerPrefsProperties::EnableSound()) SetSound(true);
}

void SoundManager::LowerSoundVolume(bool isLow) {
  for (const Channel& channel :
       {buttonAudioSource, inGameAudioSource, playerMoveAudioSource, petMoveAudioSource}) {
    if (channel) channel->Volume = isLow ? 0.5f : 1.0f;
  }
}

void SoundManager::OnFullScreenVisible(UpdateFullScreenVisibleEvent& event) {
  isFullScreen = event.IsVisible;
}

void SoundManager::OnSoundToggle() {
  SetSound(PlayerPrefsProperties::EnableSound());
}

void SoundManager::OnCurrencyHit(OnCurrencyHitCurrencyUiEvent& event) {
  switch (event.CurrencyType) {
    case CurrencyType::Gem: return Play(buttonAudioSource, gemHitCurrencyUi);
    case CurrencyType::RvTicket: return Play(buttonAudioSource, rvTicketHitCurrencyUi);
    case CurrencyType::Money: return Play(buttonAudioSource, cashHitCurrencyUi);
    default: return;
  }
}

void SoundManager::OnTableMoney(OnTableMoneySet& event) {
  if (event.withSoundEffect) Play(npcAudioSource, cashRegisterSound);
}

void SoundManager::PlayMovingSound() {
  const bool isOnHoverboard = UpgradeManager::Instance().IsRvBoostActive(UpgradeType::MOVE_MENT_SPEED);
  if (isOnHoverboard) {
    Loop(playerMoveAudioSource, hoverboardMove, 0.7f);
  } else {
    Loop(playerMoveAudioSource, playerWalk, 1);
  }
}

void SoundManager::OnPlayerMove(OnPlayerUpdateMoveStateEvent& event) {
  isPlayerMoving = event.IsMoving;
  if (!isSoundEnable) return;
  if (isPlayerMoving) {
    PlayMovingSound();
  } else {
    Stop(playerMoveAudioSource);
  }
}

void SoundManager::OnSpeedBoost(OnSpeedBoostUpdateEvent& event) {
  if (!isSoundEnable) return;
  Stop(playerMoveAudioSource);
  if (isPlayerMoving) {
    PlayMovingSound();
  } else if (event.IsActive) {
    Play(playerMoveAudioSource, hoverboardStartUp);
  }
}

void SoundManager::OnPetMove(OnPetUpdateMoveStateEvent& event) {
  if (!isSoundEnable) return;
  if (!event.IsMoving) {
    Stop(petMoveAudioSource);
  } else if (event.WithHorseShoe) {
    Loop(petMoveAudioSource, petWalkWithHorseShoe, 1);
  } else {
    Loop(petMoveAudioSource, petWalk, 0.7f);
  }
}

}  // namespace game
