/*
 * Carries requests over libcurl's multi interface without blocking. Start builds a Transfer, which
 * owns the easy handle and all the memory libcurl reads from or writes to, and adds it to the
 * shared multi handle. Step then drives every transfer a little, turns the finished ones into
 * replies and removes them by way of Abort. A handle has to leave the multi handle before its
 * Transfer is destroyed, and Abort keeps that order.
 */
#include "engine/net/CurlTransport.h"

#include <curl/curl.h>
#include <strings.h>

#include "engine/base/Files.h"
#include "engine/base/Url.h"

namespace engine {
namespace {

bool HasHeader(const Http::Request& request, const char* name) {
  for (const auto& [header, value] : request.headers) {
    if (strcasecmp(header.c_str(), name) == 0) return true;
  }
  return false;
}

// Programs on this machine are never asked by way of a proxy, whatever the user's settings say.
bool IsLoopback(const std::string& address) {
  return address.starts_with("http://127.0.0.1") || address.starts_with("http://localhost");
}

}  // namespace

struct CurlTransport::Transfer {
  Http::Id id;
  CURL* handle = curl_easy_init();
  // libcurl doesn't copy this list, so it is freed only after the handle that uses it.
  curl_slist* headers = nullptr;
  // CURLOPT_POSTFIELDS keeps just a pointer, so the body has to live here as long as the transfer.
  std::string sent;
  std::string received;
  std::string file;
  std::unique_ptr<FileWriter> writer;
  std::string fault;

  Transfer(Http::Id id, const Http::Request& request);
  ~Transfer() {
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
  }

  // 0 until a response has arrived. libcurl writes a long here, so an int can't be passed
  // directly.
  int Status() const {
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
  }

  // An error's page is no content for the file.
  bool IsForFile() const { return !file.empty() && Status() < 400; }

  // Opens the file at the first bytes and returns false from the first fault on. File errors are
  // caught here because an exception must not travel through libcurl's C code.
  bool Keep(std::string_view bytes) {
    try {
      if (!writer) writer = std::make_unique<FileWriter>(file);
      writer->Write(bytes);
    } catch (const FileError& error) {
      fault = error.what();
    }
    return fault.empty();
  }

  static size_t Receive(char* bytes, size_t, size_t count, void* self) {
    auto* transfer = static_cast<Transfer*>(self);
    // Returning less than was offered makes libcurl end the transfer with a write error.
    if (transfer->IsForFile()) return transfer->Keep({bytes, count}) ? count : 0;
    transfer->received.append(bytes, count);
    return count;
  }

  Http::Reply Finish(CURLcode result);
};

// Reads all it needs from the request now, as the caller's copy may be gone by the next Step. The
// values go through a variadic call, so each must have exactly the type libcurl expects, hence 1L
// and curl_off_t. A timeout of 1.5 s becomes 1500 ms, and 0 or less becomes 0, which means no
// limit.
CurlTransport::Transfer::Transfer(Http::Id id, const Http::Request& request) : id(id), file(request.file) {
  const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
  set(CURLOPT_URL, request.address.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 20L);
  set(CURLOPT_ACCEPT_ENCODING, "");
  set(CURLOPT_NOSIGNAL, 1L);
  // Otherwise an abort waits until a name that can't be looked up is given up, and the game with it.
  set(CURLOPT_QUICK_EXIT, 1L);
  set(CURLOPT_TIMEOUT_MS, std::lround(std::max(0.0, request.timeoutSeconds) * 1000));
  set(CURLOPT_WRITEFUNCTION, &Receive);
  set(CURLOPT_WRITEDATA, this);
  if (IsLoopback(request.address)) set(CURLOPT_PROXY, "");

  if (request.method == "HEAD") {
    set(CURLOPT_NOBODY, 1L);
  } else if (request.method != "GET") {
    sent = request.form.empty() ? request.body : FormEncode(request.form);
    set(CURLOPT_POST, 1L);
    set(CURLOPT_POSTFIELDS, sent.c_str());
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(sent.size()));
    // For a PUT, say, the request is still built as a POST and only the method's name is replaced.
    if (request.method != "POST") set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    // libcurl labels any posted data as a URL-encoded form by default. That is right for a form,
    // but a plain body needs another type unless the caller names one.
    if (request.form.empty() && !HasHeader(request, "Content-Type")) {
      headers = curl_slist_append(headers, "Content-Type: application/octet-stream");
    }
  }
  // Servers that don't know this header would keep a large body waiting for a second.
  headers = curl_slist_append(headers, "Expect:");
  for (const auto& [name, value] : request.headers) {
    // "Name;" is how libcurl is told to send a header without a value; "Name:" would remove the
    // header instead.
    headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
  }
  set(CURLOPT_HTTPHEADER, headers);
}

Http::Reply CurlTransport::Transfer::Finish(CURLcode result) {
  // Keep with no bytes creates the file even when the reply had no body, so that Finish has a
  // writer.
  if (result == CURLE_OK && IsForFile() && Keep({})) {
    try {
      writer->Finish();
    } catch (const FileError& error) {
      fault = error.what();
    }
  }
  Http::Reply reply = ReplyOf(Status(), std::move(received));
  // A fault of the file comes first: it also makes libcurl report a failure, which would otherwise
  // pass for a lost connection.
  if (!fault.empty()) {
    reply.outcome = Http::Outcome::DataProcessingError;
    reply.error = fault;
  } else if (result != CURLE_OK) {
    reply.outcome = Http::Outcome::ConnectionError;
    reply.error = result == CURLE_OPERATION_TIMEDOUT ? "Request timeout" : curl_easy_strerror(result);
  }
  return reply;
}

CurlTransport::CurlTransport() {
  // The static makes this run once in the process, however many transports are made.
  static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
  static_cast<void>(isReady);
  all_ = curl_multi_init();
}

CurlTransport::~CurlTransport() {
  while (!transfers_.empty()) Abort(transfers_.begin()->first);
  curl_multi_cleanup(all_);
}

void CurlTransport::Start(Http::Id id, const Http::Request& request) {
  auto transfer = std::make_unique<Transfer>(id, request);
  // Lets Step find the Transfer from a bare handle. The pointer stays valid because the map holds
  // the Transfer by unique_ptr.
  curl_easy_setopt(transfer->handle, CURLOPT_PRIVATE, transfer.get());
  curl_multi_add_handle(all_, transfer->handle);
  transfers_.emplace(id, std::move(transfer));
}

void CurlTransport::Abort(Http::Id id) {
  const auto place = transfers_.find(id);
  if (place == transfers_.end()) return;
  curl_multi_remove_handle(all_, place->second->handle);
  transfers_.erase(place);
}

std::vector<std::pair<Http::Id, Http::Reply>> CurlTransport::Step() {
  std::vector<std::pair<Http::Id, Http::Reply>> replies;
  if (transfers_.empty()) return replies;
  int running = 0;
  curl_multi_perform(all_, &running);
  int waiting = 0;
  while (const CURLMsg* message = curl_multi_info_read(all_, &waiting)) {
    if (message->msg != CURLMSG_DONE) continue;
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    const Http::Id id = transfer->id;
    // The result has to be read before Abort, which destroys the transfer and makes the message
    // invalid.
    replies.emplace_back(id, transfer->Finish(message->data.result));
    Abort(id);
  }
  return replies;
}

}  // namespace engine
