#include "engine/scene/Assets.h"

#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/scene/FrameTask.h"

namespace engine {
namespace {

using Read = std::function<Loaded<void>()>;
using Tell = std::function<void(const Loaded<void>&)>;

struct Held {
  int holders = 0;
  Loaded<void> asset;
  std::vector<Tell> waiting;
};

// Goes on as long as anybody has a share in it, however that one ends.
class Activity {
 public:
  using Share = std::shared_ptr<const char>;
  Share Join() const { return token_; }
  bool IsGoingOn() const { return token_.use_count() > 1; }

 private:
  Share token_ = std::make_shared<const char>();
};

struct State {
  std::unordered_map<std::string, std::shared_ptr<Held>> held;
  std::vector<std::unique_ptr<FrameTask>> tasks;
  std::shared_ptr<IAssetSource> source;
  Activity loads;  // from elsewhere
  Activity downloads;
};

void Step();

PerRun<State> state([] {
  Frame::On(FramePart::Outside) += Callback<>::To<&Step>();
  return State();
});

void Step() {
  auto& tasks = state->tasks;
  // Those that are added meanwhile have had this frame's step already.
  for (size_t i = 0, count = tasks.size(); i < count; ++i) {
    if (FrameTask& task = *tasks[i]; task.Step()) tasks[i].reset();
  }
  std::erase(tasks, nullptr);
}

void Start(FrameTask task) {
  if (!task.Step()) state->tasks.push_back(std::make_unique<FrameTask>(std::move(task)));
}

void Guard(const std::function<void()>& call) {
  try {
    call();
  } catch (const std::exception& failure) {
    Log::Exception(failure);
  }
}

std::optional<int64_t> MissingBytes(const std::string& key) {
  return state->source ? state->source->MissingBytes(key) : 0;
}

// Ends when the source has answered.
FrameTask Download(std::string key, bool& succeeded) {
  struct Asker : Object {
    std::optional<bool> result;
  } asker;
  const auto note = [&asker](bool result) { return [&asker, result] { asker.result = result; }; };
  state->source->Download(key, {&asker, note(true), note(false)});
  if (!asker.result) co_await Until([&asker] { return asker.result.has_value(); });
  succeeded = *asker.result;
}

// Not on this device, and not loaded either.
bool IsElsewhere(const std::weak_ptr<Held>& wanted, const std::string& key) {
  const auto held = wanted.lock();
  return held && !held->asset && MissingBytes(key) > 0;
}

FrameTask Bring(std::weak_ptr<Held> wanted, std::string key) {
  co_await Until([&wanted] { return wanted.expired() || !Assets::IsDownloading(); });
  if (wanted.expired()) co_return;
  const Activity::Share load = state->loads.Join();
  bool succeeded = false;
  co_await Download(std::move(key), succeeded);
}

FrameTask Fetch(std::weak_ptr<Held> wanted, std::string key, Read read) {
  co_await NextFrame();
  if (IsElsewhere(wanted, key)) co_await Bring(wanted, std::move(key));
  const auto held = wanted.lock();
  if (!held) co_return;
  if (!held->asset) Guard([&] { held->asset = read(); });
  for (const Tell& tell : std::exchange(held->waiting, {})) Guard([&] { tell(held->asset); });
}

FrameTask UpdateAllCatalogs(Answer<> answer) {
  co_await NextFrame();
  state->source ? state->source->UpdateCatalogs(answer) : answer.Give();
}

FrameTask DownloadAll(std::string key, Answer<> answer) {
  co_await NextFrame();
  if (state->loads.IsGoingOn()) co_await Until([] { return !state->loads.IsGoingOn(); });
  const Activity::Share download = state->downloads.Join();
  const auto missing = MissingBytes(key);
  bool succeeded = missing == 0;
  if (missing > 0) co_await Download(std::move(key), succeeded);
  Guard([&] { succeeded ? answer.Give() : answer.Fail(); });
}

}  // namespace

bool AssetForm<Blueprint>::Exists(const std::string& key) {
  return Content::Exists("templates/" + key + ".template") || Content::Exists("models/" + key + ".model");
}

std::shared_ptr<const Blueprint> AssetForm<Blueprint>::Read(const std::string& key) {
  const std::string model = "models/" + key + ".model";
  if (Content::Exists("templates/" + key + ".template") || !Content::Exists(model)) {
    return Blueprint::GetTemplate(key);
  }
  return Blueprint::Parse("object " + key + "\n  Model Name=" + key, model);
}

bool AssetForm<std::string>::Exists(const std::string& key) {
  return Content::Exists("texts/" + key + ".csv");
}

std::shared_ptr<const std::string> AssetForm<std::string>::Read(const std::string& key) {
  return std::make_shared<const std::string>(Content::Read("texts/" + key + ".csv"));
}

void Assets::Hold(const std::string& name, const std::string& key, Read read, Tell tell) {
  auto& held = state->held[name];
  if (!held) held = std::make_shared<Held>();
  ++held->holders;
  held->waiting.push_back(std::move(tell));
  if (held->waiting.size() == 1) Start(Fetch(held, key, std::move(read)));
}

void Assets::Release(const std::string& name) {
  const auto found = state->held.find(name);
  if (found != state->held.end() && --found->second->holders == 0) state->held.erase(found);
}

void Assets::Download(const std::string& key, Answer<> answer) {
  Start(DownloadAll(key, std::move(answer)));
}

void Assets::UpdateCatalogs(Answer<> answer) {
  Start(UpdateAllCatalogs(std::move(answer)));
}

bool Assets::IsDownloading() {
  return state->downloads.IsGoingOn();
}

void Assets::SetSource(std::shared_ptr<IAssetSource> source) {
  state->source = std::move(source);
}

}  // namespace engine
