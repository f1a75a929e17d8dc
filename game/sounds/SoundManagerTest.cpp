#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/growth/GrowthEvents.h"
#include "game/popups/PopupEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/sounds/SoundEvents.h"
#include "game/sounds/SoundManager.h"
#include "game/store/StoreEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

class SoundManagerTest : public framework::FrameworkTest {
 protected:
  SoundManagerTest() {
    Start();
    engine::Blueprint::GetTemplate("shell/sound-manager")->Copy();
    sound = SoundManager::Instance();
  }
  // What can be heard at the moment.
  std::string Hear() {
    const std::pair<const char*, SoundManager::Channel> channels[] = {
        {"interface ", sound->buttonAudioSource}, {"world ", sound->inGameAudioSource},
        {"register ", sound->npcAudioSource},     {"steps ", sound->playerMoveAudioSource},
        {"pet ", sound->petMoveAudioSource},      {"music ", sound->music}};
    std::string heard;
    for (const auto& [name, channel] : channels) {
      if (channel->IsPlaying()) heard += name;
    }
    return heard;
  }
  void Silence() { RunFrames(50); }

  SoundManager* sound;
};

TEST_F(SoundManagerTest, EventsAreHeardUnlessSoundIsOffOrTheWorldIsCovered) {
  EventCenter::PostEvent<OnCollectCashEvent>();
  EventCenter::PostEvent(OnCurrencyHitCurrencyUiEvent{.CurrencyType = CurrencyType::Gem});
  EventCenter::PostEvent(OnTableMoneySet{.withSoundEffect = true});
  EXPECT_EQ(Hear(), "interface world register ");
  Silence();
  EventCenter::PostEvent(OnCurrencyHitCurrencyUiEvent{.CurrencyType = CurrencyType::Energy});
  EventCenter::PostEvent(OnTableMoneySet{});
  EXPECT_EQ(Hear(), "");

  EventCenter::PostEvent(UpdateFullScreenVisibleEvent{.IsVisible = true});
  EventCenter::PostEvent<OnCollectCashEvent>();
  EventCenter::PostEvent<OnShowPopupEvent>();
  EXPECT_EQ(Hear(), "interface ");

  EventCenter::PostEvent(OnTableMoneySet{.withSoundEffect = true});
  PlayerPrefsProperties::EnableSound.Set(false);
  EventCenter::PostEvent<OnSoundToggleUpdateEvent>();
  EventCenter::PostEvent<OnShowPopupEvent>();
  EXPECT_EQ(Hear(), "register ");
  sound->CheckIfPlaySound();
  EXPECT_FALSE(sound->IsSoundEnable());
}

TEST_F(SoundManagerTest, StepsFollowThePlayerAndThePet) {
  EventCenter::PostEvent(OnPlayerUpdateMoveStateEvent{.IsMoving = true});
  EventCenter::PostEvent(OnPetUpdateMoveStateEvent{.IsMoving = true, .WithHorseShoe = true});
  Silence();
  EXPECT_EQ(Hear(), "steps pet ");
  EXPECT_EQ(sound->playerMoveAudioSource->Clip.Name(), "steps");
  EXPECT_EQ(sound->petMoveAudioSource->Clip.Name(), "hooves");
  EventCenter::PostEvent(OnPlayerUpdateMoveStateEvent{});
  EventCenter::PostEvent(OnPetUpdateMoveStateEvent{});
  EXPECT_EQ(Hear(), "");
  EventCenter::PostEvent(OnSpeedBoostUpdateEvent{.IsActive = true});
  EXPECT_EQ(Hear(), "steps ");
  Silence();
  EXPECT_EQ(Hear(), "");
}

TEST_F(SoundManagerTest, MusicGoesOnWhereItWasSilenced) {
  PlayerPrefsProperties::EnableMusic.Set(false);
  sound->CheckIfPlayMusic();
  EXPECT_EQ(Hear(), "");
  PlayerPrefsProperties::EnableMusic.Set(true);
  sound->CheckIfPlayMusic();
  Silence();
  sound->SetMusic(false);
  Silence();
  sound->SetMusic(true);
  sound->SetMusic(true);
  EXPECT_EQ(Hear(), "music ");
  EXPECT_NEAR(sound->music->Position(), 5, 0.01);
}

TEST_F(SoundManagerTest, ManyAtOnceAreOneThatClimbsInTheKeyOfTheTune) {
  const auto heardAt = [this] {  // in semitones above how it was written
    RunFrames();
    return std::lround(12 * std::log2(sound->inGameAudioSource->Position() / 0.1));
  };
  sound->SetTune(engine::SoundClip("jewelry-tune"));  // in E flat
  EventCenter::PostEvent<OnCollectCashEvent>();
  EventCenter::PostEvent<OnCollectCashEvent>();
  EXPECT_EQ(heardAt(), 3);
  EventCenter::PostEvent<OnCollectCashEvent>();
  EXPECT_EQ(heardAt(), 3 + 2);
  long last = 0;
  for (int i = 0; i < 20; ++i) {  // and doesn't stay on its top note
    EventCenter::PostEvent<OnCollectCashEvent>();
    const long before = std::exchange(last, heardAt());
    EXPECT_NE(last, before);
    EXPECT_LE(last, 3 + 16);
  }
}

}  // namespace
}  // namespace game
