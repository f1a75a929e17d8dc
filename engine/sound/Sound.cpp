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

int Sound::Tonic() const {
  return recipe_->Tonic();
}

const std::shared_ptr<const Samples>& Sound::GetSamples() const {
  static int asked = 0;
  asked_ = ++asked;
  if (samples_) return samples_;
  if (!work_.valid()) {
    work_ = std::async([recipe = recipe_.get(), unheard = TakeUnheard()]() mutable {
      unheard.clear();  // which takes longer than some frames, too
      return std::make_shared<const Samples>(Samples::Render(*recipe));
    });
  }
  if (work_.wait_for(std::chrono::seconds(0)) != std::future_status::timeout) samples_ = work_.get();
  return samples_;
}

// Music takes up to 20 MB a piece: besides what is heard, only the piece heard last stays.
std::vector<std::shared_ptr<const Samples>> Sound::TakeUnheard() const {
  constexpr double kLong = 10;
  std::vector<std::shared_ptr<const Samples>> unheard;
  const Sound* last = nullptr;
  for (const auto& [name, sound] : *known) {
    if (sound.get() == this || sound->seconds_ < kLong) continue;
    if (sound->work_.valid() && sound->work_.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
      sound->samples_ = sound->work_.get();
    if (!sound->samples_) continue;
    if (sound->samples_.use_count() > 1) continue;
    const bool isOlder = last && last->asked_ >= sound->asked_;
    const Sound* older = isOlder ? sound.get() : std::exchange(last, sound.get());
    if (older) unheard.push_back(std::move(older->samples_));
  }
  return unheard;
}

bool TextForm<SoundClip>::Read(std::string_view text, SoundClip& clip) {
  const std::string name(text);
  if (name != "none" && !Content::Exists(SoundRecipe::FileOf(name))) return false;
  clip = name == "none" ? SoundClip() : SoundClip(name);
  return true;
}

}  // namespace engine
