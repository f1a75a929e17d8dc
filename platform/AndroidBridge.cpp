/*
 * Keeps the classes that stand in for Android's, queues what has to happen in a later frame, and
 * tells listeners what the game calls. One state holds all of this for a run: the classes are
 * added at the first lookup, the queue is emptied in the Outside part of a frame, and Note turns a
 * call into text for the records that are alive.
 */
#include "platform/AndroidBridge.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

void Deliver();

struct State {
  // Signs Deliver up together with the state, so whatever is queued in it has a frame to run in.
  State() { engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&Deliver>(); }

  bool hasClasses = false;
  engine::OrderedMap<std::string, AndroidHandle> classes;
  std::vector<std::function<void()>> later;
  engine::CallbackList<const std::string&> onCall;
};
engine::PerRun<State> state;

void Deliver() {
  // The queue is swapped for an empty one first, so an action that calls Later adds to the next
  // delivery and doesn't disturb this loop.
  for (const auto& action : std::exchange(state->later, {})) {
    try {
      action();
    } catch (const std::exception& failure) {  // the others still have their turn
      engine::Log::Exception(failure);
    }
  }
}

std::string_view ShortName(const AndroidObject& object) {
  const std::string_view name = object.ClassName();
  // "com.example.Shop" becomes "Shop". Without a dot rfind gives npos, and npos + 1 is 0, so the
  // whole name stays.
  return name.substr(name.rfind('.') + 1);
}

}  // namespace

AndroidHandle AndroidBridge::FindClass(std::string_view className) {
  // The flag is set before the classes are added, because Define calls FindClass itself and would
  // otherwise start the adding over without end.
  if (!std::exchange(state->hasClasses, true)) {
    for (const auto add : {&AddSystemClasses, &AddDeviceServices, &AddUtilities, &AddPermissions, &AddAlerts,
                           &AddExitInfo, &AddPurchasePrices, &AddMail, &AddSharing, &AddRecording,
                           &AddNotifications, &AddSupportChat, &AddVibration, &AddVideos, &AddReviews,
                           &AddBilling, &AddCrashLogger, &AddConsentSync, &AddConsentForm}) {
      add();
    }
  }
  const AndroidHandle* found = state->classes.Find(className);
  return found ? *found : nullptr;
}

AndroidObject& AndroidBridge::Define(std::string_view className) {
  if (const AndroidHandle found = FindClass(className)) return *found;
  return *(state->classes[className] = std::make_shared<AndroidObject>(std::string(className)));
}

void AndroidBridge::Remove(std::string_view className) {
  // The lookup comes first so that the classes are filled in. Otherwise a class removed before the
  // first lookup would be added again by it.
  if (FindClass(className)) state->classes.Remove(className);
}

void AndroidBridge::SendMessage(std::string objectName, std::string handler, std::string text) {
  // The action keeps its own copies of the texts, as the parameters are gone when it runs.
  Later([=] { engine::World::SendMessage(objectName, handler, text); });
}

void AndroidBridge::Later(std::function<void()> action) {
  state->later.push_back(std::move(action));
}

void AndroidBridge::Note(const AndroidObject& target, std::string_view operation,
                         const AndroidObject::Arguments& arguments) {
  // Without a listener the texts aren't put together at all.
  if (state->onCall.IsEmpty()) return;
  std::vector<std::string> texts;
  for (const engine::Value& argument : arguments) {
    const auto* object = argument.As<AndroidObject>();
    texts.push_back(object ? std::string(ShortName(*object)) : argument.Format());
  }
  state->onCall(engine::Format("{0}.{1}({2})", ShortName(target), operation, engine::Join(texts, ", ")));
}

AndroidRecord::AndroidRecord() {
  state->onCall += engine::Callback<const std::string&>::To<&AndroidRecord::Add>(this);
}

AndroidRecord::~AndroidRecord() {
  // The list holds a pointer to this record, so it has to be taken off before the record is gone.
  state->onCall -= engine::Callback<const std::string&>::To<&AndroidRecord::Add>(this);
}

}  // namespace platform
