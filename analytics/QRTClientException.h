#pragma once

#include <stdexcept>
#include <string>

#include "engine/base/TypeName.h"

namespace analytics {

// The client was set up or used in a way that makes no sense.
class QRTClientException : public std::runtime_error {
 public:
  explicit QRTClientException(const std::string& message)
      : runtime_error("ZephraCloud package error: " + message) {}

  // Who complains, and what about.
  template <class T>
  static QRTClientException In(const std::string& context) {
    return QRTClientException(engine::TypeName<T>() + (context.empty() ? "" : "." + context));
  }
};

}  // namespace analytics
