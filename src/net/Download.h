#pragma once

#include <vector>

#include "engine/base/Clock.h"
#include "engine/net/HttpCall.h"
#include "net/NetLoader.h"

namespace vessa {

// A request in the download queue or in progress, with all callers that share it. NetLoader.cpp uses it.
class Download : public NetLoadRequest {
public:
  explicit Download(NetLoadRequest request) : NetLoadRequest(std::move(request)) {}

  // A caller with the same owner and id is added only once, unless the id is -1.
  void AddCaller(NetLoader::Caller caller);
  bool HasCallers() const;  // whether the owner of any caller still exists
  // Whether one download can serve both requests.
  bool IsSame(const NetLoadRequest& other) const;

  // Also restarts the time limit that LoadPriority::Awaited has.
  void SetPriority(LoadPriority wish);
  // Each request for the same download holds a reference. Abort() gives up one, and the last one aborts the
  // download. AddReference() also revives an aborted download.
  void Abort();
  void AddReference();
  void ForceAbort();

  void OnStart(HttpCall call);
  // Called every frame: aborts the attempt after a timeout, and reports progress.
  void OnTick(const NetLoadTimeoutInfo& defaultTimeout);
  NetLoadResultType Classify(const std::string& error) const;
  // Resets the state and selects the next CDN host. Returns false if no further attempt is allowed.
  bool PrepareRetry();
  void ResetRetryCount() { m_retryCount = 0; }
  // Reports the result to all callers.
  void Finish(std::string error);

private:
  bool IsPatienceOver() const;
  void ReportProgress(float progress) const;

  std::vector<NetLoader::Caller> m_callers;
  HttpCall m_call;
  int m_references = 1;
  int m_retryCount = 0;
  double m_startTime = 0;  // Clock::GameTime() at the start of the attempt
  double m_lastReceiveTime = 0;
  float m_lastProgress = 0;
  // game time when data last arrived, over all attempts, or when the priority was last set
  double m_silentSince = Clock::GameTime();
};
using DownloadPtr = std::shared_ptr<Download>;

}  // namespace vessa
