#pragma once

#include <string_view>

#include "engine/base/Ref.h"
#include "framework/Engine.h"
#include "net/NetLoadRequest.h"

// Downloads: pictures, thumbnails, answers of the API server. A failed one is tried again on the next host,
// up to five times; what was not found is not asked for again on this day. Each caller hears once, in a later
// frame, unless its owner is gone by then; a download that nobody waits for any more ends. For the main
// thread.
namespace vessa::NetLoader {

// A caller that asks twice for one file with the same id is answered once; without an id, each time.
struct Caller {
  Ref<const Tracked> owner;
  NetLoadFinish onFinish;
  NetLoadProgress onProgress = {};  // 0 to 1
  int callbackID = -1;
};

// The error of an address that was not found earlier on this day.
inline constexpr std::string_view notFoundBefore = "404 before";

void Load(NetUrl url, LoadPriority priority, Caller caller, NetLoadTimeoutInfo timeoutInfo = {});
// AbortNetLoadRequest leaves it alone.
void Load_NotAbort(NetUrl url, LoadPriority priority, Caller caller);
void LoadWithoutRetry(NetUrl url, LoadPriority priority, Caller caller, NetLoadTimeoutInfo timeoutInfo = {});
// The image is decoded beside the main thread; one that is damaged counts as a failed attempt.
void LoadTexture(NetUrl url, LoadPriority priority, Caller caller, bool markTextureNonReadable = true,
                 NetLoadTimeoutInfo timeoutInfo = {});
// Opened beside the main thread; a damaged one counts as a failed attempt.
void LoadAssetbundle(NetUrl url, LoadPriority priority, bool isEncoded, Caller caller,
                     NetLoadTimeoutInfo timeoutInfo = {});
// Any other mixture.
void Load(NetLoadRequest request, Caller caller);

bool IsLoading(const NetUrl& url, NetLoadType loadType);
// Ends a running download for all who share it; one that still waits goes on until the last has given it up.
void AbortNetLoadRequest(const NetUrl& url);

}  // namespace vessa::NetLoader
