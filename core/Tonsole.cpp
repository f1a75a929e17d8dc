/*
 * Turns messages into lines of the engine's log. The plain ones go through Write(), which filters
 * them and adds prefix and context; the "Reached" and assertion messages put their own format in
 * front and call WriteLine() themselves. The "Once" variants ask IsFirst() before anything else.
 * All of them share one set of settings, and the "Once" variants one memory of what has come
 * before.
 */
#include "core/Tonsole.h"

#include <unordered_set>

#include "core/Exceptions.h"
#include "core/Hashing.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Settings.h"

namespace core {
namespace {

using engine::LogLevel;

// Without a settings file the defaults apply silently; if it can't be loaded, they apply after an
// error in the log.
Tonsole::Settings LoadSettings() {
  try {
    if (engine::Content::Exists("settings/Tonsole.settings")) {
      return engine::LoadSettings<Tonsole::Settings>("Tonsole");
    }
  } catch (const engine::ContentError& error) {
    // Goes straight to the engine's log, since Tonsole's own functions need the very settings that
    // are being loaded.
    engine::Log::Error(error.what());
  }
  return {};
}
engine::PerRun<Tonsole::Settings> settings(&LoadSettings);

engine::PerRun<std::unordered_set<uint32_t>> loggedOnce;

bool IsIgnored(LogLevel level, std::string_view message) {
  return std::ranges::any_of(settings->IgnoreFilters,
                             [&](const TonsoleFilter& filter) { return filter.IsMatch(level, message); });
}

// A component stands where its owner is, a scene object is its own place, and anything else has
// none.
const engine::SceneObject* PlaceOf(const engine::Object& context) {
  const auto* component = dynamic_cast<const engine::Component*>(&context);
  return component ? &component->Owner() : dynamic_cast<const engine::SceneObject*>(&context);
}

// Gives, for instance, "[Door] Opened" and below it (scene path: "Main/Left door"). The path holds
// just the scene and the object's own name, not the objects between them.
std::string Describe(std::string_view message, Tonsole::Context context) {
  if (!context || !settings->IncludeContextInMessages) return std::string(message);
  const std::string type = engine::TypeNameOf(*context);
  const std::string text = engine::Format("[{0}] {1}", type, message);
  const engine::SceneObject* place = PlaceOf(*context);
  if (!place) return engine::Format("{0}\n(asset name: \"{1}\")", text, type);  // called like its type
  return engine::Format("{0}\n(scene path: \"{1}/{2}\")", text, place->GetScene()->Name,
                        place->Name.empty() ? "<no name>" : place->Name);
}

std::string Introduced(const Tonsole::LogFormatDef& format, std::string_view message) {
  return engine::Format("{0} {1} {2}", settings->Prefix, format.BaseMessage, message);
}

// Doesn't filter, so callers check IsIgnored() first. Everything above Info also gets a trace.
void WriteLine(LogLevel level, std::string text, Tonsole::Context context) {
  engine::Log::Write({.level = level,
                      .text = std::move(text),
                      .context = context ? context->GetId() : engine::Object::Id(),
                      .withTrace = level != LogLevel::Info});
}

void Write(LogLevel level, std::string_view message, Tonsole::Context context) {
  if (!IsIgnored(level, message)) {
    WriteLine(level, settings->Prefix + " " + Describe(message, context), context);
  }
}

bool IsFirst(std::string_view message, Tonsole::Context context) {
  const int memory = settings->LogOnceMemorySize;
  if (memory < 1) return true;
  // A full memory is emptied as a whole, so messages held back until then can come again: with a
  // size of 2, after A and B a new C empties it, and A counts as first once more.
  if (std::cmp_greater_equal(loggedOnce->size(), memory)) loggedOnce->clear();
  const auto ofMessage = static_cast<uint32_t>(std::hash<std::string_view>{}(message));
  const uint32_t ofContext = context ? Hashing::HashInt64(context->GetId().Number()) : 0;
  // The level is no part of the key: after LogOnce() the same message with the same context is
  // held back in WarnOnce() too.
  return loggedOnce->insert(Hashing::MixHashes(ofMessage, ofContext)).second;
}

}  // namespace

// Nothing here keeps a copy, so changes made through this reference apply from the next message
// on.
Tonsole::Settings& Tonsole::CurrentSettings() {
  return *settings;
}

void Tonsole::Log(std::string_view message, Context context) {
  Write(LogLevel::Info, message, context);
}
void Tonsole::Verbose(std::string_view message, Context context) {
  Write(LogLevel::Info, message, context);
}
void Tonsole::Warn(std::string_view message, Context context) {
  Write(LogLevel::Warning, message, context);
}
void Tonsole::Error(std::string_view message, Context context) {
  Write(LogLevel::Error, message, context);
}

// Filters see the prefix and the base message here, whereas for plain messages and assertions they
// see only what the caller passed.
void Tonsole::Reached(std::string_view message, Context context) {
  const LogFormatDef& format = settings->ReachedFormat;
  const std::string text = Introduced(format, message);
  if (!IsIgnored(format.LogType, text)) WriteLine(format.LogType, Describe(text, context), context);
}

void Tonsole::LogOnce(std::string_view message, Context context) {
  if (IsFirst(message, context)) Log(message, context);
}
void Tonsole::WarnOnce(std::string_view message, Context context) {
  if (IsFirst(message, context)) Warn(message, context);
}
void Tonsole::ErrorOnce(std::string_view message, Context context) {
  if (IsFirst(message, context)) Error(message, context);
}

void Tonsole::ReachedOnce(Context context) {
  // The fixed text makes the context alone decide, so each context is reported once, and all calls
  // without one count as the same.
  if (IsFirst("ReachedOnce", context)) Reached({}, context);
}

void Tonsole::NFE(const std::exception& failure, Context context) {
  if (dynamic_cast<const FauxException*>(&failure) || IsIgnored(LogLevel::Exception, failure.what())) return;
  engine::Log::Exception(failure, context);
}

// Rethrows to get at the exception itself. What isn't derived from std::exception isn't caught
// here and goes on to the caller.
void Tonsole::NFE(const std::exception_ptr& failure, Context context) {
  if (!failure) return;
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& thrown) {
    NFE(thrown, context);
  }
}

// Can return normally even when assertions raise exceptions, namely when a filter matches the
// message, so code after it must not rely on the throw. A thrown failure isn't logged here; its
// text travels in the exception.
void Tonsole::FailAssertion(std::string_view message, Context context) {
  if (!settings->AssertionsRaiseExceptions) return FailAssertionNoThrow(message, context);
  const LogFormatDef& format = settings->AssertionFailedFormat;
  if (!IsIgnored(format.LogType, message)) {
    throw AssertionException(Introduced(format, Describe(message, context)));
  }
}

void Tonsole::FailAssertionNoThrow(std::string_view message, Context context) {
  const LogFormatDef& format = settings->AssertionFailedFormat;
  if (!IsIgnored(format.LogType, message)) {
    WriteLine(format.LogType, Introduced(format, Describe(message, context)), context);
  }
}

// A filter may keep the message out of the log, but the program ends in either case, and without
// running destructors.
void Tonsole::Panic(std::string_view message, Context context) {
  NFE(UnanticipatedException("PANIC! " + std::string(message)), context);
  std::abort();
}

}  // namespace core
