/*
 * Plays the part of the networks with a queue of delayed actions. Initialize, Load and Show copy
 * the script's word when they are called and put the rest on `later`; Step, hung on the game's
 * frame, runs what has come due, and Answer then calls back here or on another thread. A second
 * queue, the one under the lock, takes work for the main thread from any thread. Show ends in
 * Play, which leaves the film to the presenter or lets it pass by time.
 */
#include "platform/ads/MobileAds.h"

#include <algorithm>
#include <mutex>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "platform/ads/AdScript.h"

namespace platform {
namespace {

constexpr const char* kAdapter = "com.brimvel.films.FilmAdapter";

void Step();

struct State {
  State() { engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&Step>(); }

  struct Due {
    double time;
    std::function<void()> action;
  };
  // Has no lock: a callback on another thread may add to it only because Answer keeps the main
  // thread waiting meanwhile.
  std::vector<Due> later;
  std::mutex lock;
  std::vector<std::function<void()>> forMainThread;  // under the lock
  engine::OrderedMap<std::string, std::string> told;
  MobileAds::Presenter presenter;
  int shown = 0;
};
engine::PerRun<State> state;

void Run(const std::function<void()>& action) {
  try {
    action();
  } catch (const std::exception& failure) {  // the others still have their turn
    engine::Log::Exception(failure);
  }
}

void Step() {
  std::vector<std::function<void()>> actions;
  {
    const std::lock_guard hold(state->lock);
    // Taken out under the lock but run without it, so an action may call ExecuteInUpdate itself;
    // what it adds waits for the next Step.
    actions.swap(state->forMainThread);
  }
  for (const auto& action : actions) Run(action);
  const auto isDue = [now = engine::Time::RealNow()](const State::Due& due) { return due.time <= now; };
  std::vector<State::Due> due;
  std::ranges::copy_if(state->later, std::back_inserter(due), isDue);
  // Removed before any of them runs, since an action may call Later and so grow the list. From
  // within a due action even Later(0) waits for the next Step.
  std::erase_if(state->later, isDue);
  for (const State::Due& one : due) Run(one.action);
}

}  // namespace

void MobileAds::Initialize(const StartAnswer& answer) {
  const std::string start = AdScript::Current().start;
  if (start == "silent") return;
  Later(AdScript::Current().startSeconds, [=] {
    std::optional<std::vector<Adapter>> adapters;
    if (start == "well") adapters = {{.className = kAdapter, .isReady = true, .description = "has films"}};
    Answer([&] { answer(adapters); });
  });
}

void MobileAds::Load(AdFormat format, const std::string& unit, const LoadAnswer& answer) {
  const std::string load = AdScript::Current().load;
  if (load == "silent") return;
  Later(AdScript::Current().loadSeconds, [=] {
    Answer([&] {
      load == "well" ? answer(std::make_shared<FullScreenAd>(format, unit), {})
                     : answer(nullptr, {.message = "No fill.", .code = 3});
    });
  });
}

void MobileAds::TellNetwork(const std::string& setting, const std::string& value) {
  state->told[setting] = value;
}

std::string MobileAds::GetTold(const std::string& setting) {
  const std::string* value = state->told.Find(setting);
  return value ? *value : "";
}

void MobileAds::ExecuteInUpdate(std::function<void()> action) {
  const std::lock_guard hold(state->lock);
  state->forMainThread.push_back(std::move(action));
}

void MobileAds::SetPresenter(Presenter presenter) {
  state->presenter = std::move(presenter);
}

int MobileAds::CountShown() {
  return state->shown;
}

void MobileAds::Later(double seconds, std::function<void()> action) {
  state->later.push_back({engine::Time::RealNow() + seconds, std::move(action)});
}

// The main thread waits, so that each run answers in the same frames.
void MobileAds::Answer(const std::function<void()>& call) {
  if (AdScript::Current().isOnOtherThread) {
    std::thread(call).join();
  } else {
    call();
  }
}

void MobileAds::Play(const Film& film) {
  ++state->shown;
  // With a presenter no timer runs: the film ends only when the presenter calls `close`, and
  // `earn` is its to call too.
  if (state->presenter) return state->presenter(film);
  Later(AdScript::Current().showSeconds, [film] {
    film.earn();
    film.close();
  });
}

// ---- an advertisement

FullScreenAd::FullScreenAd(AdFormat format, std::string unit)
    : format_(format),
      response_{.adapterClassName = kAdapter, .responseId = "film-" + unit, .adSourceInstanceName = "Films"},
      loadTime_(engine::Time::RealNow()) {}

bool FullScreenAd::CanBeShown() const {
  constexpr double kLife = 3600;
  // Loaded at 100 seconds, it can be shown until just before 3700.
  return !isShown_ && engine::Time::RealNow() < loadTime_ + kLife;
}

void FullScreenAd::Show(const Notices& notices) {
  // Set before the script is asked, so a silent or failed try uses the advertisement up too.
  isShown_ = true;
  const std::string show = AdScript::Current().show;
  if (show == "silent") return;
  // Copies the format instead of using the object, which may be gone when this runs.
  MobileAds::Later(0, [=, format = format_] {
    if (show == "fail") {
      return MobileAds::Answer([&] { notices.failed({.message = "The film has torn.", .code = 1}); });
    }
    MobileAds::Answer(notices.opened);
    MobileAds::Answer([&] { notices.paid({}); });
    const auto earn = [=] {
      // May be called for a film of any format, but only a rewarded one tells of a reward.
      if (show != "unpaid" && format == AdFormat::Rewarded) MobileAds::Answer(notices.earned);
    };
    MobileAds::Play({.format = format, .earn = earn, .close = [=] { MobileAds::Answer(notices.closed); }});
  });
}

}  // namespace platform
