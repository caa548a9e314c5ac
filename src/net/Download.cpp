/*
 * Runs one shared HTTP download from its first attempt to its result. OnStart() takes the running
 * call, OnTick() measures its progress against the time limits, and Classify() turns the error
 * text and the flags isTimeout and isAbort into a result. After a failure, PrepareRetry() clears
 * that state for a further attempt, and Finish() hands the outcome to the callers whose owners
 * still exist. References are counted separately from the list of callers.
 */
#include "net/Download.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

// Counts only repetitions, so there are up to six attempts until ResetRetryCount() allows more.
static constexpr int mostRetries = 5;

void Download::AddCaller(NetLoader::Caller caller)
{
  const bool isKnown = caller.callbackID != -1 && std::ranges::any_of(m_callers, [&](const auto& known) {
                         return known.callbackID == caller.callbackID && known.owner == caller.owner;
                       });
  if (!isKnown)
    m_callers.push_back(std::move(caller));
}

bool Download::HasCallers() const
{
  return std::ranges::any_of(m_callers, [](const auto& caller) { return bool(caller.owner); });
}

bool Download::IsSame(const NetLoadRequest& other) const
{
  return url.GetContent() == other.url.GetContent() && loadType == other.loadType &&
         canAbort == other.canAbort && verifyId == other.verifyId && formParam == other.formParam;
}

void Download::SetPriority(LoadPriority wish)
{
  priority = wish;
  m_silentSince = Clock::GameTime();
}

bool Download::IsPatienceOver() const
{
  // OnStart() leaves m_silentSince alone, so silence adds up over several attempts and also stops
  // PrepareRetry().
  return priority == LoadPriority::Awaited && Clock::GameTime() - m_silentSince > patienceOfPlayer;
}

void Download::Abort()
{
  m_references = std::max(m_references - 1, 0);
  isAbort |= m_references == 0;
}

void Download::AddReference()
{
  m_references = isAbort ? 1 : m_references + 1;
  isAbort = false;
}

void Download::ForceAbort()
{
  m_references = 0;
  isAbort = true;
  m_call.Abort();
}

void Download::OnStart(HttpCall call)
{
  m_call = std::move(call);
  m_startTime = m_lastReceiveTime = Clock::GameTime();
  m_lastProgress = 0;
}

void Download::OnTick(const NetLoadTimeoutInfo& defaultTimeout)
{
  const NetLoadTimeoutInfo& timeout = timeoutInfo.IsNone() ? defaultTimeout : timeoutInfo;
  const double now = Clock::GameTime();
  const float progress = m_call.GetProgress();
  const bool hasGrown = progress > m_lastProgress;
  m_lastProgress = progress;
  if (hasGrown)
    m_lastReceiveTime = m_silentSince = now;
  // A limit below one second counts as switched off.
  const auto isOver = [now](double start, int seconds) { return seconds >= 1 && now - start > seconds; };
  if (isOver(m_startTime, timeout.timeout_FromStartTime) ||
      isOver(m_lastReceiveTime, timeout.timeout_FromLastReceiveTime) || IsPatienceOver()) {
    isTimeout = true;
    ForceAbort();
  } else if (hasGrown) {
    ReportProgress(progress);
  }
}

NetLoadResultType Download::Classify(const std::string& error) const
{
  if (error.empty())
    return NetLoadResultType::NoError;
  // Is checked before isAbort, because OnTick() calls ForceAbort() after a timeout and both flags
  // are set then.
  if (isTimeout)
    return NetLoadResultType::Timeout;
  if (isAbort)
    return NetLoadResultType::Abort;
  return error == "No Internet Connection" ? NetLoadResultType::Error_NoNet : NetLoadResultType::Error;
}

bool Download::PrepareRetry()
{
  if (m_retryCount >= mostRetries || IsPatienceOver())
    return false;
  ++m_retryCount;
  m_references = 1;
  isAbort = isTimeout = false;
  bytes = nullptr;
  responseHeaders.clear();
  url.ChangeCDN();
  return true;
}

void Download::Finish(std::string reason)
{
  error = std::move(reason);
  // The last tick may have seen less than the full progress, so callers get a final 1 here.
  if (error.empty() && m_lastProgress < 0.999999f)
    ReportProgress(1);
  // An index instead of an iterator, since callbacks can add callers.
  for (std::size_t i = 0, index = 0; i < m_callers.size(); ++i) {
    // A copy, since a callback that adds a caller can reallocate m_callers. The index passed to
    // onFinish counts only callers that are really called: if the first of three has lost its
    // owner, the others get 0 and 1.
    const NetLoader::Caller caller = m_callers[i];
    if (caller.owner && caller.onFinish)
      Log::Guard("Error in a callback for a finished download",
                 [&] { caller.onFinish(*this, int(index++), caller.callbackID); });
  }
}

void Download::ReportProgress(float progress) const
{
  for (std::size_t i = 0; i < m_callers.size(); ++i) {
    const NetLoader::Caller caller = m_callers[i];
    if (caller.owner && caller.onProgress)
      Log::Guard("Error in a callback for the progress of a download", [&] { caller.onProgress(progress); });
  }
}

}  // namespace vessa
