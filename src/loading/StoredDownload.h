#pragma once

#include <functional>
#include <memory>
#include <string>

#include "loading/DataManager.h"
#include "net/NetLoadRequest.h"

// Helpers shared by the DataManager functions that load picture files, thumbnails and bundles
namespace vessa {

class MD5ConfigDataProxy;

// Writes a downloaded file to disk. After a successful write, "note" records the file as up to date. "done"
// is called at the end, even if writing failed.
void StoreDownload(const std::string& path, std::shared_ptr<const std::string> bytes,
                   std::function<void(MD5ConfigDataProxy&, const std::string& bytes)> note,
                   std::function<void()> done = {});

// Converts a failed download into a result. Unless the download was aborted, logs the error with "place" in
// front.
LoadResultType ExplainFailure(const NetLoadRequest& request, const std::string& place);

}  // namespace vessa
