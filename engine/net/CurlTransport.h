/*
 * Declares the transport over libcurl, with Transfer and the multi handle kept opaque so that
 * those who include it don't need curl's headers.
 */
#pragma once

#include <memory>
#include <unordered_map>

#include "engine/net/HttpTransport.h"

namespace engine {

// The network itself.
class CurlTransport : public HttpTransport {
 public:
  CurlTransport();
  ~CurlTransport() override;

  void Start(Http::Id id, const Http::Request& request) override;
  void Abort(Http::Id id) override;
  std::vector<std::pair<Http::Id, Http::Reply>> Step() override;

 private:
  struct Transfer;

  // A CURLM*, created and cleaned up with this object.
  void* all_;
  std::unordered_map<Http::Id, std::unique_ptr<Transfer>> transfers_;
};

}  // namespace engine
