#pragma once

#include <string_view>

#include "engine/base/Ref.h"
#include "framework/Engine.h"
#include "net/NetLoadRequest.h"

// Downloads pictures, thumbnails, answers of the API server and other files. A failed download is repeated up
// to five times, on the next host if there are several. Files that weren't found (404) aren't requested again
// on the same day. Each caller is called back once, in a later frame, unless its owner has been destroyed. A
// download without remaining owners is aborted. Use it on the main thread only.
namespace vessa::NetLoader {

// If an owner requests the same file twice with the same callbackID, it is called back once. With -1 it is
// called back each time.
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
