/*
 * Gives the app's id and version and the device's id as engine::Device holds them at the call.
 */
#pragma once

#include <string>

#include "engine/base/Device.h"

namespace framework {

class ApplicationInfo {
 public:
  static const std::string& BundleId() { return engine::Device::Current().applicationId; }
  static const std::string& Version() { return engine::Device::Current().applicationVersion; }
  static const std::string& Udid() { return engine::Device::Id(); }
};

}  // namespace framework
