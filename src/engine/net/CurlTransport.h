#pragma once

#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/net/HttpTransport.h"

namespace engine {

// Sends HTTP requests over the network, many at once, on one background thread.
class CurlTransport : public HttpTransport {
public:
  // Trusts these certificates, in PEM form, in addition to those of the system.
  explicit CurlTransport(std::string certificates);
  ~CurlTransport() override;

  bool HasNetwork(const std::string& host) override;
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override;
  void Stop() override;

  // Waits up to 2 ms for a transfer to end, if any is running. Needed when frames are stepped by hand, since
  // such frames pass faster than any network answers.
  void WaitForNews();

private:
  class Download;

  void WorkOn();
  void Begin(const std::shared_ptr<HttpTransfer>& transfer);
  void End(std::size_t index);
  void TakeResults();

  const std::string m_certificates;
  void* const m_curl;
  std::vector<std::unique_ptr<Download>> m_downloads;  // transfers in progress; used only by m_thread

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::vector<std::shared_ptr<HttpTransfer>> m_started;  // new transfers that m_thread hasn't taken over yet
  int m_running = 0;
  bool m_hasNews = false;
  bool m_isClosed = false;
  std::thread m_thread;
};

}  // namespace engine
