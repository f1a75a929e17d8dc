#pragma once

#include "engine/sound/SoundSource.h"
#include "game/stage/ManagerBase.h"

namespace game {

struct OnCurrencyHitCurrencyUiEvent;
struct OnPetUpdateMoveStateEvent;
struct OnPlayerUpdateMoveStateEvent;
struct OnSpeedBoostUpdateEvent;
struct OnTableMoneySet;
struct UpdateFullScreenVisibleEvent;

// Plays the music and every sound of the game. Nobody else does: who wants something to be heard posts an
// event. A new sound is a field here, its line in the table of SoundManager.cpp, and its clip in the
// template.
class SoundManager : public ManagerBase<SoundManager> {
 public:
  using Channel = engine::Ref<engine::SoundSource>;
  using Clip = engine::SoundClip;

  // ---- each plays one sound at a time
  Channel buttonAudioSource;      // interface and rewards
  Channel inGameAudioSource;      // the world; still while something covers the whole screen
  Channel npcAudioSource;         // the cash register, cars, the bin
  Channel playerMoveAudioSource;  // steps, or the hoverboard
  Channel petMoveAudioSource;
  Channel music;

  // ---- interface
  Clip popupOpen, popupClose, uiInteract, enterTownMap, enterStore, equipSfx, previewSfx, atmUpgrade;
  Clip claimItem, claimCash, claimGems, claimNanotoken;
  Clip menuSpendCash, menuSpendGems, menuSpendNanotokens;
  Clip cashHitCurrencyUi, gemHitCurrencyUi, rvTicketHitCurrencyUi;
  Clip commercialBreakShows, comebackRewardReveal, gachaBoxOpen, dailySpinStart, dailySpinStop;
  Clip purchaseUpgrade, boostActivate;

  // ---- world
  Clip collectCash, inGameSpendCash, insufficientCash, cashRegisterSound, collectObject, placeObject,
      throwItem;
  Clip purchaseNode, hireWorker;
  Clip boostAppears, atmCountDown, shelfFilled;
  Clip carComes, carLoaded, carServed, carCalls, carSulks, truckComes;
  Clip feast;
  Clip playerWalk, hoverboardStartUp, hoverboardMove, petWalk, petWalkWithHorseShoe;

  static engine::FieldList<SoundManager> Fields();

  // Music goes on where it was silenced.
  void SetMusic(bool enable);
  // That of a store; none leaves the one that is heard.
  void SetTune(const Clip& tune);
  // The cash register may ring out.
  void SetSound(bool enable);
  // Both back to what the player has chosen; sound is only ever switched on.
  void CheckIfPlayMusic();
  void CheckIfPlaySound();
  void LowerSoundVolume(bool isLow);
  bool IsSoundEnable() const { return isSoundEnable; }

  void OnCreated() override;

 private:
  struct Cue;
  static const std::vector<Cue>& Cues();

  // Not again while the same is just beginning: thirty banknotes a second are a rattle.
  void Play(const Channel& channel, const Clip& clip, bool climbs = false);
  // All are written in C, and heard in the key of the store's tune: how many semitones above.
  float Key() const;
  // The same sound again and again climbs a scale: one hears the stack grow. At the top it goes back and
  // forth, or half of what is heard late in the game would be one shrill note. After a pause it begins anew.
  float ClimbScale(const Clip& clip);
  void Loop(const Channel& channel, const Clip& clip, float volume);
  void PlayMovingSound();
  static void Stop(const Channel& channel);

  void OnFullScreenVisible(UpdateFullScreenVisibleEvent& event);
  void OnSoundToggle();
  void OnCurrencyHit(OnCurrencyHitCurrencyUiEvent& event);
  void OnTableMoney(OnTableMoneySet& event);
  void OnSpeedBoost(OnSpeedBoostUpdateEvent& event);
  void OnPlayerMove(OnPlayerUpdateMoveStateEvent& event);
  void OnPetMove(OnPetUpdateMoveStateEvent& event);

  std::unordered_map<const Clip*, double> lastStarts;
  const Clip* climbing = nullptr;
  size_t climbed = 0;
  double lastClimb = 0;
  bool isPlayingMusic = false;
  bool isSoundEnable = false;
  bool isPlayerMoving = false;
  bool isFullScreen = false;
};

}  // namespace game
