#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/net/HttpRequest.h"
#include "net/NetLoadTypes.h"
#include "net/NetUrl.h"

namespace engine {
class Bundle;
class Texture;
}  // namespace engine

namespace vessa {

// A download request and its result. Equal requests at the same time share one download.
struct NetLoadRequest {
  NetUrl url;
  LoadPriority priority = LoadPriority::Normal;
  NetLoadType loadType = NetLoadType::Bytes;
  NetLoadTimeoutInfo timeoutInfo;  // if not set, the timeout of the queue is used
  bool canRetry = true;
  bool canAbort = true;
  bool markTextureNonReadable = true;
  bool useGZip = false;
  std::optional<HttpRequest::Fields> formParam;  // if set, the request is a POST with these form fields
  std::int64_t sizeLimit = 0;                    // maximum size of the answer in bytes; 0 means the default
  std::string verifyId;                          // requests with different ids never share a download

  std::string error;  // empty after a success
  int responseCode = 0;
  bool isAbort = false;  // can also be true after a timeout
  bool isTimeout = false;
  HttpHeaders responseHeaders;
  std::shared_ptr<const std::string> bytes;  // null after a failure
  std::shared_ptr<Texture> texture;
  std::shared_ptr<const Bundle> assetbundle;

  bool IsEncrypt() const { return FindHeader(responseHeaders, "is-encryption") == "true"; }
};

// callbackIndex is the position among the callers that share the download. The caller with index 0 does what
// must happen only once, such as writing the file. callbackID is the id that the caller has passed.
using NetLoadFinish = std::function<void(const NetLoadRequest& request, int callbackIndex, int callbackID)>;
using NetLoadProgress = std::function<void(float progress)>;

}  // namespace vessa
