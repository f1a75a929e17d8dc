#pragma once

#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

struct Samples;
struct SoundRecipe;

// A sound of the game, from `content/sounds/NAME.sound`. Its samples are worked out when they are first asked
// for: where nobody listens, it has a length and no more.
class Sound {
 public:
  // Read once a run. Throws a ContentError.
  static std::shared_ptr<const Sound> Get(const std::string& name);

  explicit Sound(const SoundRecipe& recipe);
  ~Sound();

  double Seconds() const { return seconds_; }
  int Tonic() const;
  // None until a thread of their own has worked them out: those of music take longer than some frames.
  const std::shared_ptr<const Samples>& GetSamples() const;

 private:
  std::vector<std::shared_ptr<const Samples>> TakeUnheard() const;

  std::unique_ptr<const SoundRecipe> recipe_;
  double seconds_;
  mutable std::shared_ptr<const Samples> samples_;
  mutable std::future<std::shared_ptr<const Samples>> work_;
  mutable int asked_ = 0;
};

// The sound that a component's field names.
class SoundClip {
 public:
  SoundClip() = default;
  // Throws a ContentError when there is none of that name.
  explicit SoundClip(const std::string& name) : name_(name), sound_(Sound::Get(name)) {}

  const std::string& Name() const { return name_; }
  explicit operator bool() const { return sound_ != nullptr; }
  const Sound& operator*() const { return *sound_; }
  const Sound* operator->() const { return sound_.get(); }

 private:
  std::string name_ = "none";
  std::shared_ptr<const Sound> sound_;
};

template <>
struct TextForm<SoundClip> {
  static std::string Write(const SoundClip& clip) { return clip.Name(); }
  static bool Read(std::string_view text, SoundClip& clip);
};

}  // namespace engine
