/*
 * Sends one ICMP echo request when a Ping is made, then looks for the reply without blocking each
 * time IsDone is asked. It ends with a time, or without one after five seconds or when nothing
 * could be sent. A replacement network opens no socket: its given time is compared with the clock
 * instead.
 */
#include "engine/net/Ping.h"

#include <arpa/inet.h>
#include <netinet/ip_icmp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

constexpr TimeSpan kPatience(5 * TimeSpan::kPerSecond);

PerRun<Ping::Network> network;

// Gives -1 when the request can't be sent. The system fills in its number and its checksum.
int Send(const std::string& ipv4) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  if (inet_pton(AF_INET, ipv4.c_str(), &address.sin_addr) != 1) return -1;
  const int sender = socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, IPPROTO_ICMP);
  if (sender < 0) return -1;
  icmphdr request{};
  request.type = ICMP_ECHO;
  const auto* to = reinterpret_cast<const sockaddr*>(&address);
  if (sendto(sender, &request, sizeof request, 0, to, sizeof address) == sizeof request) return sender;
  close(sender);
  return -1;
}

}  // namespace

Ping::Ping(const std::string& ipv4) : start_(Clock::RealTime()) {
  if (*network) {
    given_ = (*network)(ipv4);
    return;
  }
  socket_ = Send(ipv4);
  // What couldn't be sent is over at once, without a round trip.
  isDone_ = socket_ < 0;
}

Ping::~Ping() {
  if (socket_ >= 0) close(socket_);
}

void Ping::SetNetwork(Network replacement) {
  *network = std::move(replacement);
}

bool Ping::IsDone() {
  if (!isDone_) Listen();
  return isDone_;
}

void Ping::Listen() {
  const TimeSpan passed = Clock::RealTime() - start_;
  icmphdr reply{};
  const bool hasCome = socket_ >= 0
                           ? recv(socket_, &reply, sizeof reply, 0) > 0 && reply.type == ICMP_ECHOREPLY
                           : given_ && passed >= *given_;
  // Measured at this look, not at the arrival, so rare looks make the time longer.
  if (hasCome) roundTrip_ = passed;
  isDone_ = hasCome || passed > kPatience;
}

}  // namespace engine
