/*
 * Runs HTTP transfers on one background thread with libcurl's multi interface. Start() queues a
 * transfer and wakes the thread, which wraps it in a Download, drives all of them together and
 * hands each completed answer to its HttpTransfer. The mutex guards the queue, the count of
 * running transfers and the flags for news and closing, while the list of downloads is used by the
 * thread alone. A transfer is cancelled through its isUnwanted flag, which the thread looks at
 * whenever it wakes.
 */
#include "engine/net/CurlTransport.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>
#include <chrono>

namespace engine {

// One HTTP transfer with its libcurl handle.
class CurlTransport::Download {
public:
  Download(std::shared_ptr<HttpTransfer> transfer, const std::string& certificates);
  ~Download()
  {
    // The handle goes first, because libcurl doesn't copy the header list and the handle still
    // refers to it.
    curl_easy_cleanup(m_curl);
    curl_slist_free_all(m_headers);
  }
  // libcurl holds pointers to this object and its error buffer, so it must stay at one address.
  Download(const Download&) = delete;

  CURL* GetHandle() const { return m_curl; }
  bool IsUnwanted() const { return m_transfer->isUnwanted; }
  void Finish(CURLcode code);

private:
  void SetMethod();
  static std::size_t TakeHeader(const char* line, std::size_t, std::size_t size, Download* self);
  static std::size_t TakeBody(const char* bytes, std::size_t, std::size_t size, Download* self);
  static int TakeProgress(Download* self, curl_off_t expected, curl_off_t received, curl_off_t,
                          curl_off_t sent);

  CURL* const m_curl = curl_easy_init();
  curl_slist* m_headers = nullptr;
  char m_error[CURL_ERROR_SIZE] = "";
  std::shared_ptr<HttpTransfer> m_transfer;
  HttpAnswer m_answer;
};

CurlTransport::Download::Download(std::shared_ptr<HttpTransfer> transfer, const std::string& certificates)
    : m_transfer(std::move(transfer))
{
  const HttpRequest& request = m_transfer->request;
  // A request that begins with https can't be redirected to plain http.
  const char* const protocols = request.url.starts_with("https:") ? "https" : "http,https";
  curl_easy_setopt(m_curl, CURLOPT_URL, request.url.c_str());
  curl_easy_setopt(m_curl, CURLOPT_PROTOCOLS_STR, protocols);
  curl_easy_setopt(m_curl, CURLOPT_REDIR_PROTOCOLS_STR, protocols);
  curl_easy_setopt(m_curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(m_curl, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(m_curl, CURLOPT_ACCEPT_ENCODING, "");  // accepts every compression that libcurl supports
  curl_easy_setopt(m_curl, CURLOPT_NOSIGNAL, 1L);
  // Without this option, a name server that doesn't answer would delay the end of the game.
  curl_easy_setopt(m_curl, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(m_curl, CURLOPT_ERRORBUFFER, m_error);
  curl_easy_setopt(m_curl, CURLOPT_PRIVATE, this);
  curl_easy_setopt(m_curl, CURLOPT_HEADERFUNCTION, &TakeHeader);
  curl_easy_setopt(m_curl, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(m_curl, CURLOPT_WRITEFUNCTION, &TakeBody);
  curl_easy_setopt(m_curl, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(m_curl, CURLOPT_XFERINFOFUNCTION, &TakeProgress);
  curl_easy_setopt(m_curl, CURLOPT_XFERINFODATA, this);
  // libcurl calls the progress function only if this is 0.
  curl_easy_setopt(m_curl, CURLOPT_NOPROGRESS, 0L);
  if (!certificates.empty()) {
    // libcurl copies the bytes, so the local blob may end with this block.
    curl_blob blob{const_cast<char*>(certificates.data()), certificates.size(), CURL_BLOB_COPY};
    curl_easy_setopt(m_curl, CURLOPT_CAINFO_BLOB, &blob);
  }
  for (const auto& [name, value] : request.headers)
    m_headers = curl_slist_append(m_headers, (name + ": " + value).c_str());
  // Without this empty header, libcurl would wait for the server's consent before it sends a long body.
  m_headers = curl_slist_append(m_headers, "Expect:");
  curl_easy_setopt(m_curl, CURLOPT_HTTPHEADER, m_headers);
  SetMethod();
}

void CurlTransport::Download::SetMethod()
{
  const HttpRequest& request = m_transfer->request;
  if (request.method == "HEAD") {
    curl_easy_setopt(m_curl, CURLOPT_NOBODY, 1L);
  } else if (request.method != "GET") {
    curl_easy_setopt(m_curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    // Makes the request a POST; other methods then replace just the name. The body isn't copied,
    // but m_transfer keeps it alive. Its size is set explicitly, so it may contain zero bytes.
    curl_easy_setopt(m_curl, CURLOPT_POSTFIELDS, request.body.data());
    if (request.method != "POST")
      curl_easy_setopt(m_curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
  }
}

std::size_t CurlTransport::Download::TakeHeader(const char* line, std::size_t, std::size_t size,
                                                Download* self)
{
  std::string_view text(line, size);
  // For the blank line after the headers nothing is found, and npos + 1 is 0, so the text becomes
  // empty.
  text = text.substr(0, text.find_last_not_of("\r\n") + 1);
  // Splits at the first colon, so later ones stay in the value. For a header without a value, the
  // limit to text.size() gives an empty string where npos would throw.
  const std::size_t colon = text.find(':');
  if (text.starts_with("HTTP/"))
    self->m_answer.headers.clear();  // drops the headers of an earlier redirection
  else if (colon != text.npos)
    self->m_answer.headers.emplace_back(
        text.substr(0, colon), text.substr(std::min(text.find_first_not_of(" \t", colon + 1), text.size())));
  return size;
}

std::size_t CurlTransport::Download::TakeBody(const char* bytes, std::size_t, std::size_t size,
                                              Download* self)
{
  // Tested before the bytes are added, so the stored body never exceeds the limit. The size counts
  // after decompression.
  if (std::int64_t(self->m_answer.body.size() + size) > self->m_transfer->request.sizeLimit)
    return 0;  // aborts the transfer
  self->m_answer.body.append(bytes, size);
  return size;
}

int CurlTransport::Download::TakeProgress(Download* self, curl_off_t expected, curl_off_t received,
                                          curl_off_t, curl_off_t sent)
{
  self->m_transfer->sent = sent;
  self->m_transfer->expected = expected;
  self->m_transfer->received = received;
  // Any value but 0 makes libcurl abort the transfer.
  return self->m_transfer->isUnwanted;
}

void CurlTransport::Download::Finish(CURLcode code)
{
  // An answer such as 404 also arrives as CURLE_OK and keeps its status. On a failure, headers and
  // body received so far are dropped.
  if (code == CURLE_OK) {
    long status = 0;
    curl_easy_getinfo(m_curl, CURLINFO_RESPONSE_CODE, &status);
    m_answer.status = int(status);
  } else {
    m_answer = {.failure = HttpFailure::Connection, .error = *m_error ? m_error : curl_easy_strerror(code)};
  }
  m_transfer->Finish(std::move(m_answer));
}

CurlTransport::CurlTransport(std::string certificates)
    : m_certificates(std::move(certificates)),
      m_curl([] {
        // The static variable runs the global setup once, however many transports are created.
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        return ready == CURLE_OK ? curl_multi_init() : nullptr;
      }()),
      m_thread([this] { WorkOn(); })
{
}

CurlTransport::~CurlTransport()
{
  {
    const std::lock_guard lock(m_mutex);
    m_isClosed = true;
  }
  // Wakes the thread from its poll so that it sees m_isClosed. The multi handle may be freed only
  // after the join, since the thread uses it until then.
  curl_multi_wakeup(m_curl);
  m_thread.join();
  curl_multi_cleanup(m_curl);
}

void CurlTransport::Start(const std::shared_ptr<HttpTransfer>& transfer)
{
  {
    const std::lock_guard lock(m_mutex);
    m_started.push_back(transfer);
    ++m_running;
  }
  curl_multi_wakeup(m_curl);
}

void CurlTransport::Stop()
{
  // Only wakes the thread, which then ends the transfers whose isUnwanted is set, so the flag must
  // be set before this call.
  curl_multi_wakeup(m_curl);
}

void CurlTransport::WaitForNews()
{
  std::unique_lock lock(m_mutex);
  // Returns at once if nothing runs, and otherwise after 2 milliseconds at the latest. News from
  // before the call is remembered in m_hasNews and ends the wait immediately.
  if (m_running > 0)
    m_changed.wait_for(lock, std::chrono::milliseconds(2), [this] { return m_hasNews; });
  m_hasNews = false;
}

void CurlTransport::WorkOn()
{
  for (;;) {
    std::unique_lock lock(m_mutex);
    if (m_isClosed)
      break;
    // Empties the queue under the lock and releases it before any work in libcurl, so Start() is
    // not held up by transfers.
    const auto started = std::exchange(m_started, {});
    lock.unlock();
    for (const auto& transfer : started)
      Begin(transfer);
    // Goes backwards because End() erases the entry: only entries that were already looked at
    // move.
    for (std::size_t i = m_downloads.size(); i-- > 0;) {
      if (m_downloads[i]->IsUnwanted())
        End(i);
    }
    int running;
    curl_multi_perform(m_curl, &running);
    TakeResults();
    // Sleeps until a socket, a libcurl timer or a wakeup needs attention, for a minute at most. A
    // wakeup sent before the poll begins isn't lost; it makes the poll return at once.
    curl_multi_poll(m_curl, nullptr, 0, 60'000, nullptr);
  }
  // Transfers that are still running when the transport closes are removed without a call of
  // Finish().
  while (!m_downloads.empty())
    End(m_downloads.size() - 1);
}

void CurlTransport::Begin(const std::shared_ptr<HttpTransfer>& transfer)
{
  m_downloads.push_back(std::make_unique<Download>(transfer, m_certificates));
  curl_multi_add_handle(m_curl, m_downloads.back()->GetHandle());
}

void CurlTransport::End(std::size_t index)
{
  // The handle must leave the multi handle before erase() destroys the Download and cleans it up.
  curl_multi_remove_handle(m_curl, m_downloads[index]->GetHandle());
  m_downloads.erase(m_downloads.begin() + index);
  const std::lock_guard lock(m_mutex);
  --m_running;
  m_hasNews = true;
  m_changed.notify_all();
}

void CurlTransport::TakeResults()
{
  int left;
  // The message is no longer valid once its handle has been removed, so the result is read before
  // End(). Finish() also comes first so that the answer is there when End() announces news.
  while (const CURLMsg* const message = curl_multi_info_read(m_curl, &left)) {
    const auto done = std::ranges::find(m_downloads, message->easy_handle, &Download::GetHandle);
    (*done)->Finish(message->data.result);
    End(done - m_downloads.begin());
  }
}

static bool IsLoopback(const std::string& host)
{
  return host == "localhost" || host.ends_with(".localhost") || host.starts_with("127.") || host == "::1";
}

bool CurlTransport::HasNetwork(const std::string& host)
{
  // Requests to this device work without any network.
  if (IsLoopback(host))
    return true;
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0)
    return true;  // the state of the network is unknown, so requests are tried
  bool found = false;
  for (const ifaddrs* address = first; address; address = address->ifa_next) {
    const bool isOutside = (address->ifa_flags & IFF_RUNNING) && !(address->ifa_flags & IFF_LOOPBACK);
    // An interface can have no address, and then the pointer is null.
    const int family = address->ifa_addr ? address->ifa_addr->sa_family : AF_UNSPEC;
    // One running interface with an IPv4 or IPv6 address is enough; whether the host can be
    // reached isn't tested.
    found |= isOutside && (family == AF_INET || family == AF_INET6);
  }
  freeifaddrs(first);
  return found;
}

}  // namespace engine
