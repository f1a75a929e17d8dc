#include "engine/sound/Sound.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Content.h"
#include "engine/sound/Samples.h"
#include "engine/sound/SoundRecipe.h"

namespace engine {
namespace {

PerRun<std::unordered_map<std::string, std::shared_ptr<const Sound>>> known;

}  // namespace

std::shared_ptr<const Sound> Sound::Get(const std::string& name) {
  const auto found = known->find(name);
  if (found != known->end()) return found->second;
  const std::string file = SoundRecipe::FileOf(name);
  const auto sound = std::make_shared<Sound>(SoundRecipe::Parse(Content::Read(file), file));
  known->emplace(name, sound);
  return sound;
}

Sound::Sound(const SoundRecipe& recipe)
    : recipe_(std::make_unique<SoundRecipe>(recipe)), seconds_(recipe.Seconds()) {}

Sound::~Sound() = default;

const std::shared_ptr<const Samples>& Sound::GetSamples() const {
  if (samples_) return samples_;
  if (!work_.valid()) {
    work_ = std::async([recipe = recipe_.get()]() -> std::shared_ptr<const Samples> {
      return std::make_shared<Samples>(Samples::Render(*recipe));
    });
  }
  if (work_.wait_for(std::chrono::seconds(0)) != std::future_status::timeout) samples_ = work_.get();
  return samples_;
}

bool TextForm<SoundClip>::Read(std::string_view text, SoundClip& clip) {
  const std::string name(text);
  if (name != "none" && !Content::Exists(SoundRecipe::FileOf(name))) return false;
  clip = name == "none" ? SoundClip() : SoundClip(name);
  return true;
}

}  // namespace engine
