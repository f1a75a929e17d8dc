/*
 * Answers requests for assets with coroutines that go on frame by frame. Ask gathers all who want
 * the same asset in one Known and starts a single Fetch, which brings missing bytes from the
 * source, reads the asset and tells everyone waiting. Two Activities in the shared state keep
 * single loads and whole downloads apart: Bring waits for downloads, DownloadAll for loads. A
 * Known refers to its asset weakly, so only those who were given it keep it loaded.
 */
#include "engine/scene/Assets.h"

#include <chrono>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/scene/FrameTask.h"
#include "engine/scene/Workshop.h"

namespace engine {
namespace {

using Read = std::function<Loaded<void>()>;
using Tell = std::function<void(const Loaded<void>&)>;

struct Known {
  std::weak_ptr<const void> asset;
  // While this isn't empty, a Fetch is under way that will answer it.
  std::vector<Tell> waiting;
};

// Goes on as long as anybody has a share in it, however that one ends.
class Activity {
 public:
  using Share = std::shared_ptr<const char>;
  Share Join() const { return token_; }
  // One share is the Activity's own.
  bool IsGoingOn() const { return token_.use_count() > 1; }

 private:
  Share token_ = std::make_shared<const char>();
};

struct State {
  std::unordered_map<std::string, std::shared_ptr<Known>> known;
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

// A store has all of its stations come at once. While somebody watches, the rest waits for the next frame
// when this one has had enough.
void Step() {
  constexpr std::chrono::milliseconds kTimeInAFrame{1};
  const auto start = std::chrono::steady_clock::now();
  auto& tasks = state->tasks;
  // Those that are added meanwhile have had this frame's step already.
  for (size_t i = 0, count = tasks.size(); i < count; ++i) {
    // Checked between steps, so a single long read can still overrun. What is left keeps its place
    // for the next frame.
    if (Frame::IsWatched() && std::chrono::steady_clock::now() > start + kTimeInAFrame) break;
    // A step may add tasks and so move the vector's pointers, but not the task itself; the
    // reference stays valid, and the slot is looked up anew. Finished slots go after the loop, so
    // that the indices hold.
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
  // The source may have answered within the call already. Otherwise this frame has to stay alive,
  // as both callbacks write into its asker.
  if (!asker.result) co_await Until([&asker] { return asker.result.has_value(); });
  succeeded = *asker.result;
}

FrameTask Bring(std::string key) {
  co_await Until([] { return !Assets::IsDownloading(); });
  // Joined only after the wait: a load that counted while waiting for a download would hold up
  // DownloadAll, and each would wait for the other.
  const Activity::Share load = state->loads.Join();
  bool succeeded = false;
  co_await Download(std::move(key), succeeded);
}

// Whoever read it may keep it for later. That doesn't count as holding it.
Loaded<void> CountAnew(const Loaded<void>& asset) {
  // The new pointer has its own count and holds the original in its deleter. An asset that is null
  // stays null.
  return {asset.get(), [asset](const void*) {}};
}

FrameTask Fetch(std::shared_ptr<Known> wanted, std::string key, Read read) {
  co_await NextFrame();
  // Unknown bytes don't compare greater than 0, so the read is tried without a download. It is
  // tried after a failed download as well.
  if (wanted->asset.expired() && MissingBytes(key) > 0) co_await Bring(std::move(key));
  Loaded<void> asset = wanted->asset.lock();
  // A read that throws leaves the asset null, which the waiting get as a failure.
  if (!asset) Guard([&] { asset = CountAnew(read()); });
  if (!Workshop::IsIdle()) co_await Until(&Workshop::IsIdle);
  wanted->asset = asset;
  // The list is emptied first, so that a request made from within an answer starts a Fetch of its
  // own.
  for (const Tell& tell : std::exchange(wanted->waiting, {})) Guard([&] { tell(asset); });
}

FrameTask UpdateAllCatalogs(Answer<> answer) {
  co_await NextFrame();
  state->source ? state->source->UpdateCatalogs(answer) : answer.Give();
}

FrameTask DownloadAll(std::string key, Answer<> answer) {
  co_await NextFrame();
  if (state->loads.IsGoingOn()) co_await Until([] { return !state->loads.IsGoingOn(); });
  // Nothing suspends between the check and this line, so no load can slip in.
  const Activity::Share download = state->downloads.Join();
  const auto missing = MissingBytes(key);
  // Unknown bytes are neither 0 nor more, so that request fails without asking the source.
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
  // The template wins over the model; with neither, GetTemplate has to deal with the missing key.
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

void Assets::Ask(const std::string& name, const std::string& key, Read read, Tell tell) {
  auto& known = state->known[name];
  if (!known) known = std::make_shared<Known>();
  known->waiting.push_back(std::move(tell));
  // Later requests only join the list of the Fetch that the first one started.
  if (known->waiting.size() == 1) Start(Fetch(known, key, std::move(read)));
}

void Assets::Download(const std::string& key, Answer<> answer) {
  Start(DownloadAll(key, std::move(answer)));
}

void Assets::UpdateCatalogs(Answer<> answer) {
  Start(UpdateAllCatalogs(std::move(answer)));
}

bool Assets::IsDownloading() {
  // False while a download still waits for loads, so loads asked for until then go ahead of it.
  return state->downloads.IsGoingOn();
}

void Assets::SetSource(std::shared_ptr<IAssetSource> source) {
  state->source = std::move(source);
}

}  // namespace engine
