/*
 * Looks up what a build was stamped with. ReadStates parses the content file into a map that is
 * kept in `states` for all lookups; MaybeGetState searches it, and the other functions differ only
 * in the ids and members they pick.
 */
#include "core/GitStamp.h"

#include "core/JsonAuthority.h"
#include "core/Tonsole.h"
#include "engine/base/Device.h"
#include "engine/scene/Content.h"

namespace core {
namespace {

using States = engine::OrderedMap<std::string, GitStamp::RepoState>;

States ReadStates() {
  constexpr const char* kResource = "Generated/GitStamp";
  const std::string json = engine::Content::Exists(kResource) ? engine::Content::Read(kResource) : "";
  // A missing or empty file is no reason for a warning; only text that can't be parsed is.
  if (json.empty()) return {};
  if (auto states = JsonAuthority::TryRead<States>(json)) return *std::move(states);
  Tonsole::Warn<GitStamp>("wasn't able to read git data file from Resources/Generated");
  return {};
}

engine::PerRun<States> states(&ReadStates);

}  // namespace

// An earlier id wins over a later one, and without a match the result has only empty texts.
GitStamp::RepoState GitStamp::MaybeGetState(std::initializer_list<std::string_view> ids) {
  for (const std::string_view id : ids) {
    if (const auto* state = states->Find(id)) return *state;
  }
  return {};
}

GitStamp::RepoState GitStamp::ProjectState() {
  return MaybeGetState({engine::Device::Current().applicationId});
}
GitStamp::RepoState GitStamp::TesselState() {
  return MaybeGetState({"com.brimvel.tessel", "com.brimvel.tessel-orvane"});
}
GitStamp::RepoState GitStamp::QRTState() {
  return MaybeGetState({"com.brimvel.zephra-engine"});
}

// The person has an entry as well, with the name for a path and the address for a URL.
std::string GitStamp::BuildMasterName() {
  return MaybeGetState({"whoami"}).Path;
}
std::string GitStamp::BuildMasterEmail() {
  return MaybeGetState({"whoami"}).URL;
}

}  // namespace core
