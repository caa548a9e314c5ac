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

// A download, and what came of it. All who ask for the same file at the same time share one.
struct NetLoadRequest {
  NetUrl url;
  LoadPriority priority = LoadPriority::Normal;
  NetLoadType loadType = NetLoadType::Bytes;
  NetLoadTimeoutInfo timeoutInfo;  // without one, that of the queue counts
  bool canRetry = true;
  bool canAbort = true;
  bool markTextureNonReadable = true;
  bool useGZip = false;
  std::optional<HttpRequest::Fields> formParam;  // makes it a POST
  std::int64_t sizeLimit = 0;                    // of the answer, in bytes; 0: the common one
  std::string verifyId;                          // tells requests to one address apart

  std::string error;  // empty: it worked
  int responseCode = 0;
  bool isAbort = false;  // also after a time-out
  bool isTimeout = false;
  HttpHeaders responseHeaders;
  std::shared_ptr<const std::string> bytes;  // null after a failure
  std::shared_ptr<Texture> texture;
  std::shared_ptr<const Bundle> assetbundle;

  bool IsEncrypt() const { return FindHeader(responseHeaders, "is-encryption") == "true"; }
};

// The caller at index 0 does what has to be done once, such as writing the file. The id is the caller's own.
using NetLoadFinish = std::function<void(const NetLoadRequest& request, int callbackIndex, int callbackID)>;
using NetLoadProgress = std::function<void(float progress)>;

}  // namespace vessa
