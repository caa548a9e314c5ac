#pragma once

#include <functional>
#include <memory>
#include <string>

#include "data/DataManager.h"
#include "net/NetLoadRequest.h"

// What the loads of picture files and of thumbnails have in common.
namespace vessa {

class MD5ConfigDataProxy;

// Keeps a downloaded file. Only once it is written, the manifest may call it current. "done" comes after
// that, or when it couldn't be written.
void StoreDownload(const std::string& path, std::shared_ptr<const std::string> bytes,
                   std::function<void(MD5ConfigDataProxy&, const std::string& bytes)> note,
                   std::function<void()> done = {});

// Why a download has brought nothing. What nobody has aborted is logged behind "place".
LoadResultType ExplainFailure(const NetLoadRequest& request, const std::string& place);

}  // namespace vessa
