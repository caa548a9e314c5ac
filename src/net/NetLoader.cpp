#include "net/NetLoader.h"

#include <algorithm>
#include <array>
#include <unordered_set>

#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/base/Routine.h"
#include "engine/files/Bundle.h"
#include "engine/net/HttpClient.h"
#include "engine/pictures/Pixels.h"
#include "framework/Thumbnails.h"
#include "framework/events/Common.h"
#include "loading/DataDecodeAgent.h"
#include "net/WaitingDownloads.h"

namespace vessa {

namespace {

constexpr NetLoadTimeoutInfo idle7 = NetLoadTimeoutInfo::FromLastReceiveTime(7);

// Starts the downloads of one queue, at most "workers" at the same time.
struct Processor {
  DownloadQueue queue;
  int workers;
  NetLoadTimeoutInfo defaultTimeout;
  int running = 0;
};

// Implements the functions of NetLoader. It exists once per run.
class Loader : public Tracked {
public:
  Loader() { GameResponse::Common::onEnterTomorrow.Subscribe(this, &Loader::OnNewDay); }
  void Load(NetLoadRequest request, NetLoader::Caller caller);
  bool IsLoading(const NetUrl& url, NetLoadType loadType) const;
  void Abort(const NetUrl& url);

private:
  // A download attempt in progress.
  struct Attempt {
    DownloadPtr download;
    Processor* processor;  // null if the download didn't wait in a queue
    NetLoadTimeoutInfo defaultTimeout;
    bool isTransferred = false;  // true when all data has arrived and only decoding is left
  };
  using AttemptPtr = std::shared_ptr<Attempt>;

  void OnNewDay() { m_missing.clear(); }
  DownloadPtr FindToShare(const NetLoadRequest& request, bool& isRunning) const;
  void Hurry(const DownloadPtr& download, bool isRunning);
  void Add(const DownloadPtr& download);
  static Routine StepEachFrame(Loader* self);
  void Step();
  void Start(const DownloadPtr& download, Processor* processor, NetLoadTimeoutInfo defaultTimeout);
  std::string FindObstacle(const Download& download) const;
  void TakeAnswer(const AttemptPtr& attempt, HttpAnswer& answer);
  void Decode(const AttemptPtr& attempt);
  void End(const AttemptPtr& attempt, std::string error);
  bool Retry(const DownloadPtr& download);

  std::array<Processor, 8> m_processors{{
      {DownloadQueue::Normal, 5, {10, 5}},
      {DownloadQueue::Independent, 2, idle7},
      {DownloadQueue::Independent2, 2, idle7},
      {DownloadQueue::Independent3, 3, idle7},
      {DownloadQueue::Background, 1, idle7},
      {DownloadQueue::Background2, 1, NetLoadTimeoutInfo::FromLastReceiveTime(10)},
      {DownloadQueue::Retry, 2, NetLoadTimeoutInfo::FromStartTime(10)},
      {DownloadQueue::Config, 5, {}},
  }};
  WaitingDownloads m_waiting;
  std::vector<AttemptPtr> m_running;
  std::unordered_set<std::string> m_missing;  // addresses that answered 404 today
  Routine m_steps;
};
PerRun<Loader> loader;

HttpRequest MakeHttpRequest(const Download& download)
{
  const std::string url = download.url.GetCurrentUrl();
  HttpRequest request =
      download.formParam ? HttpRequest::PostForm(url, *download.formParam) : HttpRequest::Get(url);
  if (download.useGZip)
    request.headers.emplace_back("User-Agent", "gzip");
  if (download.sizeLimit > 0)
    request.sizeLimit = download.sizeLimit;
  return request;
}

// Decoded content of a download, created on a background thread.
struct Content {
  std::optional<Pixels> pixels;
  std::shared_ptr<const Bundle> assetbundle;
};

DownloadPtr Loader::FindToShare(const NetLoadRequest& request, bool& isRunning) const
{
  const auto isSame = [&](const Download& download) { return download.IsSame(request); };
  for (const AttemptPtr& attempt : m_running) {
    if (!attempt->download->isAbort && isSame(*attempt->download)) {
      isRunning = true;
      return attempt->download;
    }
  }
  return m_waiting.Find(QueueOf(request.priority), request.url.GetContent(), isSame);
}

void Loader::Load(NetLoadRequest request, NetLoader::Caller caller)
{
  if (!request.url)
    return;
  bool isRunning = false;
  if (const DownloadPtr shared = FindToShare(request, isRunning)) {
    shared->AddReference();
    shared->AddCaller(std::move(caller));
    if (isRunning)
      shared->ResetRetryCount();
    if (request.priority == LoadPriority::Awaited)
      Hurry(shared, isRunning);
    return;
  }
  const DownloadPtr failed =
      m_waiting.Find(DownloadQueue::Retry, request.url.GetContent(),
                     [&](const Download& download) { return download.IsSame(request); });
  if (failed) {
    m_waiting.Remove(*failed);
    failed->SetPriority(request.priority);
    failed->ResetRetryCount();
    failed->AddReference();
    failed->AddCaller(std::move(caller));
    Add(failed);
    return;
  }
  const auto download = std::make_shared<Download>(std::move(request));
  download->AddCaller(std::move(caller));
  Add(download);
}

// Gives a download the priority Awaited, because the player now needs it. A waiting download starts at once.
void Loader::Hurry(const DownloadPtr& download, bool isRunning)
{
  download->SetPriority(LoadPriority::Awaited);
  if (isRunning)
    return;
  m_waiting.Remove(*download);
  Add(download);
}

void Loader::Add(const DownloadPtr& download)
{
  if (download->priority == LoadPriority::Immediate)
    Start(download, nullptr, idle7);
  else if (download->priority == LoadPriority::Immediate2)
    Start(download, nullptr, {});
  else if (download->priority == LoadPriority::Awaited)
    // Gives up a silent CDN host after 7 seconds, so that there is time to try the next host.
    Start(download, nullptr, download->url.IsUseCDN() ? idle7 : NetLoadTimeoutInfo());
  else
    m_waiting.Add(QueueOf(download->priority), download);
  if (m_steps.IsDone())
    m_steps = StepEachFrame(this).Start(this);
}

// Checks the running downloads at the end of each frame, and starts waiting ones, the most urgent first.
Routine Loader::StepEachFrame(Loader* self)
{
  while (!self->m_running.empty() || !self->m_waiting.IsEmpty()) {
    co_yield EndOfFrame{};
    self->Step();
    co_yield Frames{1};
  }
}

void Loader::Step()
{
  const auto running = m_running;
  for (const AttemptPtr& attempt : running) {
    if (!attempt->download->HasCallers())
      attempt->download->ForceAbort();
    if (!attempt->isTransferred)
      attempt->download->OnTick(attempt->defaultTimeout);
  }
  for (Processor& processor : m_processors) {
    while (processor.running < processor.workers) {
      const DownloadPtr next = m_waiting.TakeFirst(processor.queue);
      if (!next)
        break;
      Start(next, &processor, processor.defaultTimeout);
    }
  }
}

void Loader::Start(const DownloadPtr& download, Processor* processor, NetLoadTimeoutInfo defaultTimeout)
{
  if (!download->HasCallers())
    return;
  if (const std::string reason = FindObstacle(*download); !reason.empty()) {
    PostToMain(this, [download, reason] { download->Finish(reason); });
    return;
  }
  const auto attempt = std::make_shared<Attempt>(download, processor, defaultTimeout);
  if (processor)
    ++processor->running;
  m_running.push_back(attempt);
  const auto take = [this, weak = std::weak_ptr(attempt)](HttpAnswer& answer) {
    if (const AttemptPtr attempt = weak.lock())
      TakeAnswer(attempt, answer);
  };
  download->OnStart(HttpClient::Send(this, MakeHttpRequest(*download), take));
}

// Returns why a download needn't be sent, or an empty text.
std::string Loader::FindObstacle(const Download& download) const
{
  if (download.isAbort)
    return "abortInQueue";
  if (m_missing.contains(download.url.GetContent()))
    return std::string(NetLoader::notFoundBefore);
  return "";
}

void Loader::TakeAnswer(const AttemptPtr& attempt, HttpAnswer& answer)
{
  Download& download = *attempt->download;
  download.responseCode = answer.status;
  download.isTimeout |= answer.failure == HttpFailure::Timeout;
  if (!answer || download.isAbort) {
    End(attempt, answer ? "Request aborted" : answer.error);
    return;
  }
  download.responseHeaders = answer.headers;
  download.bytes = std::make_shared<const std::string>(std::move(answer.body));
  attempt->isTransferred = true;
  if (download.loadType == NetLoadType::Bytes)
    End(attempt, "");
  else
    Decode(attempt);
}

void Loader::Decode(const AttemptPtr& attempt)
{
  static constexpr int longestSide = 4096;  // in pixels; larger images are rejected
  const auto read = [bytes = attempt->download->bytes, type = attempt->download->loadType]() -> Content {
    if (type == NetLoadType::Texture)
      return {.pixels = DecodeImage(*bytes, PixelFormat::Rgba8, longestSide)};
    return {.assetbundle = DataDecodeAgent::OpenBundle(*bytes, type == NetLoadType::Assetbundle_encoded)};
  };
  Pool::Run(this, read, [this, attempt](Content content) {
    Download& download = *attempt->download;
    if (download.isAbort)
      return End(attempt, "Request aborted");
    if (download.loadType != NetLoadType::Texture) {
      download.assetbundle = std::move(content.assetbundle);
      return End(attempt, download.assetbundle ? "" : "AssetBundle Create Failed!");
    }
    if (content.pixels) {
      TextureOptions options = thumbnailOptions;
      options.keepPixels = !download.markTextureNonReadable;
      download.texture = std::make_shared<Texture>(std::move(*content.pixels), options);
    }
    End(attempt, download.texture ? "" : "The image is damaged");
  });
}

void Loader::End(const AttemptPtr& attempt, std::string error)
{
  const DownloadPtr download = attempt->download;
  std::erase(m_running, attempt);
  if (attempt->processor)
    --attempt->processor->running;
  if (download->responseCode == 404)
    m_missing.insert(download->url.GetContent());
  if (!error.empty())
    download->bytes = nullptr;
  const NetLoadResultType result = download->Classify(error);
  const bool canRetry = result == NetLoadResultType::Error || result == NetLoadResultType::Timeout;
  if (!canRetry || !download->canRetry || !Retry(download))
    download->Finish(std::move(error));
}

bool Loader::Retry(const DownloadPtr& download)
{
  if (m_missing.contains(download->url.GetContent()) || !download->PrepareRetry())
    return false;
  const DownloadQueue own = QueueOf(download->priority);
  if (download->priority == LoadPriority::Awaited)
    Add(download);
  else
    m_waiting.Add(own == DownloadQueue::Normal ? DownloadQueue::Retry : own, download);
  return true;
}

bool Loader::IsLoading(const NetUrl& url, NetLoadType loadType) const
{
  const auto isWanted = [&](const Download& download) {
    return download.loadType == loadType && !download.isAbort;
  };
  if (std::ranges::any_of(m_running, [&](const AttemptPtr& attempt) {
        return attempt->download->url.GetContent() == url.GetContent() && isWanted(*attempt->download);
      }))
    return true;
  return std::ranges::any_of(m_processors, [&](const Processor& processor) {
    return processor.queue != DownloadQueue::Retry &&
           m_waiting.Find(processor.queue, url.GetContent(), isWanted);
  });
}

void Loader::Abort(const NetUrl& url)
{
  const auto canAbort = [](const Download& download) { return download.canAbort; };
  const auto running = std::ranges::find_if(m_running, [&](const AttemptPtr& attempt) {
    return attempt->download->url.GetContent() == url.GetContent() && canAbort(*attempt->download);
  });
  if (running != m_running.end())
    (*running)->download->ForceAbort();
  for (const Processor& processor : m_processors) {
    if (const DownloadPtr waiting = m_waiting.Find(processor.queue, url.GetContent(), canAbort))
      waiting->Abort();
  }
}

}  // namespace

void NetLoader::Load(NetLoadRequest request, Caller caller)
{
  loader->Load(std::move(request), std::move(caller));
}

void NetLoader::Load(NetUrl url, LoadPriority priority, Caller caller, NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url), .priority = priority, .timeoutInfo = timeoutInfo}, std::move(caller));
}

void NetLoader::Load_NotAbort(NetUrl url, LoadPriority priority, Caller caller)
{
  Load({.url = std::move(url), .priority = priority, .canAbort = false}, std::move(caller));
}

void NetLoader::LoadWithoutRetry(NetUrl url, LoadPriority priority, Caller caller,
                                 NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url), .priority = priority, .timeoutInfo = timeoutInfo, .canRetry = false},
       std::move(caller));
}

void NetLoader::LoadTexture(NetUrl url, LoadPriority priority, Caller caller, bool markTextureNonReadable,
                            NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url),
        .priority = priority,
        .loadType = NetLoadType::Texture,
        .timeoutInfo = timeoutInfo,
        .markTextureNonReadable = markTextureNonReadable},
       std::move(caller));
}

void NetLoader::LoadAssetbundle(NetUrl url, LoadPriority priority, bool isEncoded, Caller caller,
                                NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url),
        .priority = priority,
        .loadType = isEncoded ? NetLoadType::Assetbundle_encoded : NetLoadType::Assetbundle,
        .timeoutInfo = timeoutInfo},
       std::move(caller));
}

bool NetLoader::IsLoading(const NetUrl& url, NetLoadType loadType)
{
  return loader->IsLoading(url, loadType);
}

void NetLoader::AbortNetLoadRequest(const NetUrl& url)
{
  loader->Abort(url);
}

}  // namespace vessa
