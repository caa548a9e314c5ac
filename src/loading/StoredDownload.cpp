#include "loading/StoredDownload.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "loading/MD5ConfigDataProxy.h"

namespace vessa {

void StoreDownload(const std::string& path, std::shared_ptr<const std::string> bytes,
                   std::function<void(MD5ConfigDataProxy&, const std::string& bytes)> note,
                   std::function<void()> done)
{
  MD5ConfigDataProxy* const manifest = MD5ConfigDataProxy::Get();
  if (path.empty() || !manifest) {
    if (done)
      done();
    return;
  }
  Files::Save(
      manifest, path, [bytes] { return *bytes; }, Files::Previous::Drop,
      [manifest, bytes, note = std::move(note), done = std::move(done)](bool isHeld) {
        if (isHeld)
          note(*manifest, *bytes);
        if (done)
          done();
      });
}

LoadResultType ExplainFailure(const NetLoadRequest& request, const std::string& place)
{
  if (request.isAbort && !request.isTimeout)
    return LoadResultType::Failed_NetLoadingAbort;
  Log::Warning(
      Format("DataManager: {0}, url = {1}, error = {2}", place, request.url.GetCurrentUrl(), request.error));
  return request.isTimeout ? LoadResultType::Failed_NetLoadingTimeout : LoadResultType::Failed;
}

}  // namespace vessa
