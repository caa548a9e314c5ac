#pragma once

#include <string_view>

#include "engine/base/Ref.h"
#include "framework/Engine.h"
#include "net/NetLoadRequest.h"

// Downloads pictures, thumbnails, answers of the API server and other files. A failed download is repeated up
// to five times, on the next host if there are several. Addresses that weren't found (404) are requested
// again only on the next day or in the next run. Each caller is called back once, in a later frame, unless
// its owner is null or destroyed, or the address is empty. A download without remaining owners is aborted.
// Use it on the main thread only.
namespace vessa::NetLoader {

// Callbacks for a download. If an owner requests the same file again with the same callbackID before the
// download ends, only its first callbacks are called. With -1, all of them are called.
struct Caller {
  Ref<const Tracked> owner;
  NetLoadFinish onFinish;
  NetLoadProgress onProgress = {};  // called with values from 0 to 1
  int callbackID = -1;
};

// Error text for an address that answered 404 earlier on the same day.
inline constexpr std::string_view notFoundBefore = "404 before";

void Load(NetUrl url, LoadPriority priority, Caller caller, NetLoadTimeoutInfo timeoutInfo = {});
// AbortNetLoadRequest() doesn't stop this download.
void Load_NotAbort(NetUrl url, LoadPriority priority, Caller caller);
void LoadWithoutRetry(NetUrl url, LoadPriority priority, Caller caller, NetLoadTimeoutInfo timeoutInfo = {});
// Decodes the image on a background thread. A damaged image counts as a failed attempt.
void LoadTexture(NetUrl url, LoadPriority priority, Caller caller, bool markTextureNonReadable = true,
                 NetLoadTimeoutInfo timeoutInfo = {});
// Opens the bundle on a background thread. A damaged bundle counts as a failed attempt.
void LoadAssetbundle(NetUrl url, LoadPriority priority, bool isEncoded, Caller caller,
                     NetLoadTimeoutInfo timeoutInfo = {});
// Loads with any other combination of options.
void Load(NetLoadRequest request, Caller caller);

bool IsLoading(const NetUrl& url, NetLoadType loadType);
// Aborts a running download for all callers that share it. A waiting download is aborted only when each of
// its callers has aborted it.
void AbortNetLoadRequest(const NetUrl& url);

}  // namespace vessa::NetLoader
