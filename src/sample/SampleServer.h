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

// A fault that tests add to the server's answers. If several match a request, the latest one counts.
struct SampleFault {
  std::string host;  // empty: any host
  std::string path;  // part of the path
  int times = -1;    // how often the fault occurs; -1: always

  int status = 0;
  bool refuses = false;
  double delay = 0;                 // in seconds; infinite: no answer at all
  std::int64_t cutAfter = -1;       // bytes of the body after which the connection breaks; -1: never
  std::optional<std::string> body;  // replaces the answer's body
  bool encrypts = false;            // encrypts the answer; clients must accept that, too
};

// The server behind the game: the API's methods, the files of both CDN hosts, and a helpdesk. Its log
// contains all requests, including the helpdesk's tickets. Thread-safe.
class SampleServer {
public:
  explicit SampleServer(SampleContent content) : m_content(std::move(content)), m_api(m_content) {}

  // unixTime: in seconds; the API's answers contain it. utcOffset: seconds by which the clients' local time
  // is ahead of UTC.
  void SetTime(double unixTime, int utcOffset = 0);
  InProcessAnswer Answer(const HttpRequest& request);

  void AddFault(SampleFault fault);
  void ClearFaults();
  // Replaces or adds a file of the CDN. path: path of its URL, without the first slash.
  void SetFile(const std::string& path, std::string bytes);
  // Provides these bundles as a package in this folder of the CDN. The keys are file names, the values
  // contents.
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
  // Returns the value with a hash added beside each path or URL of a file.
  JsonValue AddHashes(const JsonValue& value);

  const SampleContent m_content;
  SampleApi m_api;
  std::atomic<double> m_time = 0;
  std::atomic<int> m_utcOffset = 0;

  std::mutex m_mutex;  // protects the members below
  std::vector<SampleFault> m_faults;
  std::vector<SampleRequest> m_log;
  std::unordered_map<std::string, std::string> m_files;
  std::unordered_map<std::string, std::string> m_hashes;
};

// Passes HTTP requests to a server inside this program. The server uses the clock of the device.
class SampleTransport : public InProcessTransport {
public:
  explicit SampleTransport(std::shared_ptr<SampleServer> server);
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override;

private:
  const std::shared_ptr<SampleServer> m_server;
};

}  // namespace vessa
