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
  if (!samples_) samples_ = std::make_shared<Samples>(Samples::Render(*recipe_));
  return samples_;
}

bool TextForm<SoundClip>::Read(std::string_view text, SoundClip& clip) {
  const std::string name(text);
  if (name != "none" && !Content::Exists(SoundRecipe::FileOf(name))) return false;
  clip = name == "none" ? SoundClip() : SoundClip(name);
  return true;
}

}  // namespace engine
