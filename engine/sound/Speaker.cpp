/*
 * Brings the mixer to the sound device, or to a caller who takes the frames himself. Each run has
 * its own Device, which holds the mixer and the volumes of the groups. Changes to the mixer go
 * through Device::Change, which drops them while nothing is open and otherwise keeps the device's
 * thread out. The group volumes are kept beside the mixer, so they can be set before opening and
 * are applied then.
 */
#include "engine/sound/Speaker.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Tone.h"

namespace engine {
namespace {

// The device asks for sound from a thread of its own, so the mixer is only touched while that is held off.
class Device {
 public:
  Device() = default;
  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  ~Device() {
    if (id_ == 0) return;
    // Closing ends the callbacks, which has to happen before mixer_ is destroyed.
    SDL_CloseAudioDevice(id_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }

  bool Open() {
    if (id_ != 0) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
      SDL_AudioSpec wanted{};
      wanted.freq = kSampleRate;
      wanted.format = AUDIO_F32SYS;
      wanted.channels = 2;
      wanted.samples = 1024;
      // The device keeps this address, so a Device must stay where it is; hence no copies.
      wanted.userdata = &mixer_;
      wanted.callback = [](void* mixer, uint8_t* bytes, int count) {
        // SDL counts bytes: 1024 frames of two floats are 8192 bytes, and so 2048 floats.
        static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), count / sizeof(float)});
      };
      // With no changes allowed, SDL converts for the hardware itself, and the mixer can rely on
      // the format asked for.
      id_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
      if (id_ != 0) {
        // SDL opens a device paused; 0 lets it run.
        SDL_PauseAudioDevice(id_, 0);
        return true;
      }
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Log::Warning(std::string("The game is silent: ") + SDL_GetError());
    return false;
  }
  void OpenForTaking() { isTaken_ = true; }
  bool IsOpen() const { return id_ != 0 || isTaken_; }

  // Nothing happens while the device is closed.
  void Change(const std::function<void(Mixer&)>& change) {
    if (!IsOpen()) return;
    // Without a device there is no second thread, and nothing to lock.
    if (id_ != 0) SDL_LockAudioDevice(id_);
    change(mixer_);
    if (id_ != 0) SDL_UnlockAudioDevice(id_);
  }

  std::array<float, 2> groups{1, 1};

 private:
  SDL_AudioDeviceID id_ = 0;
  bool isTaken_ = false;
  Mixer mixer_;
};

PerRun<std::unique_ptr<Device>> current([] { return std::make_unique<Device>(); });

void ApplyVolumes() {
  const Device& device = **current;
  (*current)->Change([&](Mixer& mixer) {
    for (const SoundGroup group : {SoundGroup::Effects, SoundGroup::Music}) {
      mixer.SetVolume(group, device.groups[static_cast<size_t>(group)]);
    }
  });
}

}  // namespace

bool Speaker::Open() {
  const bool isOpen = (*current)->Open();
  // Volumes set while it was closed never reached the mixer.
  ApplyVolumes();
  return isOpen;
}

void Speaker::OpenForTaking() {
  (*current)->OpenForTaking();
  ApplyVolumes();
}

// While closed, `frames` are left as they were.
void Speaker::Take(std::span<float> frames) {
  (*current)->Change([=](Mixer& mixer) { mixer.Mix(frames); });
}

bool Speaker::IsOpen() {
  return (*current)->IsOpen();
}

void Speaker::SetVolume(SoundGroup group, float volume) {
  (*current)->groups[static_cast<size_t>(group)] = std::clamp(volume, 0.0f, 1.0f);
  ApplyVolumes();
}

float Speaker::Volume(SoundGroup group) {
  return (*current)->groups[static_cast<size_t>(group)];
}

Mixer::Voice Speaker::Start(const Sound& sound, double fromSeconds, bool loops, SoundGroup group,
                            float volume, float speed) {
  if (!IsOpen()) return 0;
  // Asked for before the lock, so that the device's thread doesn't wait for it.
  const auto& samples = sound.GetSamples();
  Mixer::Voice voice = 0;
  (*current)->Change(
      [&](Mixer& mixer) { voice = mixer.Start(samples, fromSeconds, loops, group, volume, speed); });
  return voice;
}

void Speaker::Stop(Mixer::Voice voice, float fadeSeconds) {
  (*current)->Change([=](Mixer& mixer) { mixer.Stop(voice, fadeSeconds); });
}

void Speaker::SetVolume(Mixer::Voice voice, float volume) {
  (*current)->Change([=](Mixer& mixer) { mixer.SetVolume(voice, volume); });
}

}  // namespace engine
