#include "net/NetLoader.h"

#include "engine/PostToMain.h"

namespace vessa {

void NetLoader::Load(NetLoadRequest request, Caller caller)
{
  if (!request.url || !caller.onFinish)
    return;
  request.error = "No Internet Connection";
  PostToMain(caller.owner,
             [request = std::move(request), caller] { caller.onFinish(request, 0, caller.callbackID); });
}

void NetLoader::Load(NetUrl url, LoadPriority priority, Caller caller, NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url), .priority = priority, .timeoutInfo = timeoutInfo}, std::move(caller));
}

void NetLoader::Load_NotAbort(NetUrl url, LoadPriority priority, Caller caller)
{
  Load({.url = std::move(url), .priority = priority, .canAbort = false}, std::move(caller));
}

void NetLoader::LoadWithoutRetry(NetUrl url, LoadPriority priority, Caller caller,
                                 NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url), .priority = priority, .timeoutInfo = timeoutInfo, .canRetry = false},
       std::move(caller));
}

void NetLoader::LoadTexture(NetUrl url, LoadPriority priority, Caller caller, bool markTextureNonReadable,
                            NetLoadTimeoutInfo timeoutInfo)
{
  Load({.url = std::move(url),
        .priority = priority,
        .loadType = NetLoadType::Texture,
        .timeoutInfo = timeoutInfo,
        .markTextureNonReadable = markTextureNonReadable},
       std::move(caller));
}

bool NetLoader::IsLoading(const NetUrl&, NetLoadType)
{
  return false;
}

void NetLoader::AbortNetLoadRequest(const NetUrl&) {}

}  // namespace vessa
