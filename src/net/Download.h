#pragma once

#include <vector>

#include "engine/base/Clock.h"
#include "engine/net/HttpCall.h"
#include "net/NetLoader.h"

namespace vessa {

// A request on its way through the loader, with all who wait for it.
class Download : public NetLoadRequest {
public:
  explicit Download(NetLoadRequest request) : NetLoadRequest(std::move(request)) {}

  // A caller that waits already, with the same id, is not noted again.
  void AddCaller(NetLoader::Caller caller);
  bool HasCallers() const;  // whose owners live
  // Whether both bring the same to everybody.
  bool IsSame(const NetLoadRequest& other) const;

  // The new one's wish counts from now on.
  void SetPriority(LoadPriority wish);
  // Each caller can give up; the last one ends the download. A new one brings it back.
  void Abort();
  void AddReference();
  void ForceAbort();

  void OnStart(HttpCall call);
  // Ends the attempt where it takes too long.
  void OnTick(const NetLoadTimeoutInfo& defaultTimeout);
  NetLoadResultType Classify(const std::string& error) const;
  // Turns to the next host. False: it has been tried often enough.
  bool PrepareRetry();
  void ResetRetryCount() { m_retryCount = 0; }
  // Calls everybody.
  void Finish(std::string error);

private:
  bool IsPatienceOver() const;
  void ReportProgress(float progress) const;

  std::vector<NetLoader::Caller> m_callers;
  HttpCall m_call;
  int m_references = 1;
  int m_retryCount = 0;
  double m_startTime = 0;  // of the game clock, as is the next
  double m_lastReceiveTime = 0;
  float m_lastProgress = 0;
  double m_silentSince = Clock::GameTime();  // over all attempts
};
using DownloadPtr = std::shared_ptr<Download>;

}  // namespace vessa
