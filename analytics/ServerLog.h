#pragma once

#include <string>

#include "framework/HttpRequest.h"

namespace analytics {

// What the older logs have in common: signed forms for the maker's backend, of players who haven't opted out.
class ServerLog {
 public:
  // Also never within the editor, for those that say so.
  static bool IsSilent();
  // "1.4.11", and "1.4.11d" for a debug build.
  static std::string BuildVersion();
  // A file in the folder of the saves, enciphered. Nobody waits for the disk; false after a failure, which is
  // logged with `caller`.
  static bool Save(std::string_view caller, std::string_view file, std::string_view text);
  // Always answered.
  static void Post(std::string_view api, framework::HttpRequest::Fields form,
                   framework::HttpRequest::HttpResponseCallback callback);
};

}  // namespace analytics
