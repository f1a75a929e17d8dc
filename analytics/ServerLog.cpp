/*
 * Gives the older loggers their common rules for silence, version text, enciphered files and
 * posted forms. Save and Post don't ask IsSilent themselves, so a logger that has to keep quiet
 * must ask before it calls them.
 */
#include "analytics/ServerLog.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "framework/AES.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/Paths.h"
#include "framework/PrivacyHelper.h"

namespace analytics {

using framework::GlobalContext;
using framework::Paths;

bool ServerLog::IsSilent() {
  return engine::Device::Current().isEditor || framework::PrivacyHelper::Instance().IsOptOut();
}

std::string ServerLog::BuildVersion() {
  return framework::ApplicationInfo::Version() + (GlobalContext::Environment().IsDebugBuild() ? "d" : "");
}

bool ServerLog::Save(std::string_view caller, std::string_view file, std::string_view text) {
  // Only a FileError raised during the call turns into false; other exceptions reach the caller,
  // and true doesn't mean that the text is on the disk yet.
  try {
    engine::Files::WriteSoon(Paths::Combine(Paths::DocumentsDirectory(), file),
                             framework::AES::Encrypt(text));
    return true;
  } catch (const engine::FileError& error) {
    framework::BvDebug::LogErrorFormat("{0}: error={1}", caller, error.what());
    return false;
  }
}

void ServerLog::Post(std::string_view api, framework::HttpRequest::Fields form,
                     framework::HttpRequest::HttpResponseCallback callback) {
  framework::HttpRequest::Fields signedForm{
      {"appName", GlobalContext::Environment().CurrentPlatform().appName}};
  // Copied after appName, so a form that brings its own appName replaces the default.
  for (auto& [name, value] : form) signedForm[name] = std::move(value);
  framework::HttpRequest::Send(api, std::move(signedForm), std::move(callback));
}

}  // namespace analytics
