#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/net/InProcessTransport.h"
#include "sample/SampleApi.h"

namespace vessa {

// Something that goes wrong on the way. The latest that fits a request counts.
struct SampleFault {
  std::string host;  // empty: any
  std::string path;  // a part of it
  int times = -1;    // -1: always

  int status = 0;
  bool refuses = false;
  double delay = 0;                 // in seconds; infinite: silence
  std::int64_t cutAfter = -1;       // bytes of the body
  std::optional<std::string> body;  // another one
  bool encrypts = false;            // the answer of a method; no fault, but the server's choice
};

// The server behind the game: the methods of the API, the files of both CDN hosts, and a helpdesk whose
// tickets stay in the log. Any thread may ask.
class SampleServer {
public:
  explicit SampleServer(SampleContent content) : m_content(std::move(content)), m_api(m_content) {}

  // In Unix seconds. All answers tell it. The offset is that of its clients, where they are known.
  void SetTime(double unixTime, int utcOffset = 0);
  InProcessAnswer Answer(const HttpRequest& request);

  void AddFault(SampleFault fault);
  void ClearFaults();
  // Below "files/", instead of what the content has there.
  void SetFile(const std::string& path, std::string bytes);
  // These bundles, by their files' names, are the package in this folder from now on.
  void SetPackage(const std::string& folder, const std::map<std::string, std::string>& bundles);
  std::vector<SampleRequest> TakeLog();

private:
  SampleFault TakeFault(const SampleRequest& request);
  HttpAnswer AnswerMethod(const SampleRequest& request);
  HttpAnswer AnswerFile(const std::string& path);
  static HttpAnswer AnswerTicket(const HttpRequest& request, const SampleRequest& read);
  std::optional<std::string> ReadFile(const std::string& path);
  std::optional<std::string> ReadBackup(const std::string& path);
  std::string GetHash(const std::string& path);
  // Wherever a file is named, its hash stands beside it.
  JsonValue AddHashes(const JsonValue& value);

  const SampleContent m_content;
  SampleApi m_api;
  std::atomic<double> m_time = 0;
  std::atomic<int> m_utcOffset = 0;

  std::mutex m_mutex;  // for the rest
  std::vector<SampleFault> m_faults;
  std::vector<SampleRequest> m_log;
  std::unordered_map<std::string, std::string> m_files;
  std::unordered_map<std::string, std::string> m_hashes;
};

// Reaches a server inside this program. Its clock is that of the device.
class SampleTransport : public InProcessTransport {
public:
  explicit SampleTransport(std::shared_ptr<SampleServer> server);
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override;

private:
  const std::shared_ptr<SampleServer> m_server;
};

}  // namespace vessa
