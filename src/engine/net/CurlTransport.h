#pragma once

#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/net/HttpTransport.h"

namespace engine {

// HTTP over the network: many transfers at once, on one thread.
class CurlTransport : public HttpTransport {
public:
  // Trusts these certificates, in PEM form, beside those of the system.
  explicit CurlTransport(std::string certificates);
  ~CurlTransport() override;

  bool HasNetwork(const std::string& host) override;
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override;
  void Stop() override;

  // Frames that are stepped by hand are faster than any network. This gives it a moment, if it is at work.
  void WaitForNews();

private:
  class Download;

  void WorkOn();
  void Begin(const std::shared_ptr<HttpTransfer>& transfer);
  void End(std::size_t index);
  void TakeResults();

  const std::string m_certificates;
  void* const m_curl;
  std::vector<std::unique_ptr<Download>> m_downloads;  // of the thread

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::vector<std::shared_ptr<HttpTransfer>> m_started;  // for the thread to take over
  int m_running = 0;
  bool m_hasNews = false;
  bool m_isClosed = false;
  std::thread m_thread;
};

}  // namespace engine
