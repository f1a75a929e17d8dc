#include "game/ads/films/FilmScreen.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/base/Enumeration.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/picture/CloseUps.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Workshop.h"
#include "engine/ui/Screen.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using platform::AdFormat;

const engine::Registered<FilmScreen> registeredFilmScreen;

constexpr glm::vec3 kStage{4000, 0, 4000};  // nobody in the game comes that far
constexpr double kTitleSeconds = 3.2;
constexpr double kSecondsBeforeClosing = 1;  // whoever taps about doesn't close it by that

// One after the other, also over several runs.
std::string TakeNext() {
  constexpr const char* kKey = "NextFilm";
  const std::vector<std::string> films = FilmScreen::Films();
  const int next = engine::Preferences::GetInt(kKey);
  engine::Preferences::SetInt(kKey, next + 1);
  return films[static_cast<size_t>(std::max(0, next)) % films.size()];
}

// Its first frames pass unseen, so that none of them has to make all of its models.
engine::FrameTask ShowWhenMade(engine::Ref<engine::Image> picture, engine::Ref<Film> film) {
  if (!engine::Workshop::IsIdle()) co_await engine::Until(&engine::Workshop::IsIdle);
  if (film) picture->SetTexture(film->camera->FillTexture(glm::ivec2(engine::Screen::Size())));
}

}  // namespace

engine::FieldList<FilmScreen> FilmScreen::Fields() {
  using S = FilmScreen;
  return engine::Fields<&S::picture, &S::counter, &S::counterText, &S::rewardIcon, &S::earnedIcon,
                        &S::closeButton, &S::title, &S::storeText, &S::sloganText>();
}

std::vector<std::string> FilmScreen::Films() {
  std::vector<std::string> names;
  for (const std::string& file : engine::Content::List("templates/films", ".template")) {
    const std::string name = std::filesystem::path(file).stem();
    if (name != "film" && name != "screen") names.push_back(name);
  }
  return names;
}

void FilmScreen::Show(const platform::MobileAds::Film& shown) {
  engine::Blueprint::GetTemplate("films/screen")->Copy().Find<FilmScreen>()->Begin(shown, TakeNext());
}

// One that can't be shown is over at once, and nobody has earned anything.
void FilmScreen::Begin(const platform::MobileAds::Film& shown, const std::string& name) {
  shown_ = shown;
  standstill_ = Standstill::Hold();
  rewardIcon->SetActive(shown.format == AdFormat::Rewarded);
  const auto play = [this](const engine::Template& film) {
    try {
      Play(film);
    } catch (const engine::ContentError& error) {
      engine::Log::Error(error.what());
      Close();
    }
  };
  engine::Assets::Load(engine::TemplateRef{"films/" + name}, {this, play, [this] { Close(); }});
}

void FilmScreen::Play(const engine::Template& film) {
  engine::SceneObject& stage = film->Copy({.position = kStage});
  stage.SurviveSceneLoads();
  film_ = stage.Find<Film>();
  seconds_ = film_->Seconds();
  for (engine::SoundSource* source : stage.FindAll<engine::SoundSource>(true)) {
    const bool isMusic = source->Group == engine::SoundGroup::Music;
    if (!(isMusic ? PlayerPrefsProperties::EnableMusic() : PlayerPrefsProperties::EnableSound()))
      source->Volume = 0;
  }
  engine::OrderCloseUps(stage);
  StartTask(ShowWhenMade(picture, film_));
  storeText->Text = LocalizationHelperBase::GetText(engine::EnumText(film_->store));
  sloganText->Text = LocalizationHelperBase::GetText(film_->slogan);
  ShowCounter();
}

void FilmScreen::OnUpdate() {
  if (isOver_ || !film_) return;
  passed_ += std::min(engine::Time::RealDelta(), 0.1f);
  closeButton->Owner().SetActive(passed_ >= kSecondsBeforeClosing);
  title->SetActive(passed_ >= seconds_ - kTitleSeconds);
  if (passed_ < seconds_) return ShowCounter();
  if (!std::exchange(isEarned_, true)) {
    shown_.earn();
    const bool isRewarded = shown_.format == AdFormat::Rewarded;
    rewardIcon->SetActive(false);
    earnedIcon->SetActive(isRewarded);
    counterText->Text = "";
    counter->SetActive(isRewarded);  // which shows that, or nothing any more
  }
  constexpr double kLastLook = 1;
  if (passed_ >= seconds_ + kLastLook) Close();
}

void FilmScreen::ShowCounter() {
  counterText->Text = std::to_string(static_cast<int>(std::ceil(seconds_ - passed_)));
}

void FilmScreen::Close() {
  if (!std::exchange(isOver_, true)) Owner().Destroy();
}

// Whatever takes it away: the game waits for its end.
void FilmScreen::OnDestroyed() {
  if (film_) film_->Owner().Destroy();
  standstill_.reset();
  if (const auto close = std::exchange(shown_.close, nullptr)) close();
}

}  // namespace game
