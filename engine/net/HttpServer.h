#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/net/HttpHandler.h"

namespace engine {

// A small server for programs on this machine: it listens on the loopback address only, and works in `Step`,
// on the main thread. Web pages that come to it by a name or an origin of their own are refused.
class HttpServer {
 public:
  struct Limits {
    size_t head = 16 * 1024;
    size_t body = 16 * 1024 * 1024;
    size_t all = 32 * 1024 * 1024;  // that is not answered yet
    size_t connections = 64;
    double secondsToAsk = 30;
  };

  // Port 0 takes a free one. Raises std::system_error when the port is taken.
  explicit HttpServer(HttpHandler handler, int port = 0) : HttpServer(std::move(handler), port, Limits()) {}
  HttpServer(HttpHandler handler, int port, Limits limits);
  ~HttpServer();
  HttpServer(const HttpServer&) = delete;
  HttpServer& operator=(const HttpServer&) = delete;

  int Port() const { return port_; }
  // "http://127.0.0.1:8080"
  std::string Address() const;

  void Step();

 private:
  struct Connection;

  void Accept();
  // Hangs up on those who take the room that others need, and have not even asked yet.
  void MakeRoom();
  bool IsOwnAddress(std::string_view host) const;

  HttpHandler handler_;
  Limits limits_;
  int listener_ = -1;
  int port_ = 0;
  std::vector<std::unique_ptr<Connection>> connections_;
};

}  // namespace engine
