#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace core {

// Which revisions a build was made from, and by whom. The build leaves that in the content file
// "Generated/GitStamp"; without it, all texts are empty.
class GitStamp {
 public:
  struct RepoState {
    std::string Path;
    std::string URL;
    std::string Hash;
    std::string RefName;
    std::string Version;

    static auto Fields() {
      return engine::Fields<&RepoState::Path, &RepoState::URL, &RepoState::Hash, &RepoState::RefName,
                            &RepoState::Version>();
    }
  };

  // That of the first repository of which something is known.
  static RepoState MaybeGetState(std::initializer_list<std::string_view> ids);
  static RepoState ProjectState();
  static RepoState TesselState();
  static RepoState QRTState();
  static std::string BuildMasterName();
  static std::string BuildMasterEmail();
  static bool IsGitControlledProject() { return !ProjectState().Hash.empty(); }
};

}  // namespace core
