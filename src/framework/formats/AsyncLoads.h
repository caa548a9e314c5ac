#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/drawing/Resources.h"
#include "engine/net/HttpCall.h"
#include "framework/formats/HttpText.h"
#include "framework/formats/JsonHelper.h"

// Loads that answer once, in a later frame, unless their owner is gone by then. A failed one answers with
// nothing.
namespace vessa::AsyncTaskHelper {

void LoadWeb_Get(Ref<const Tracked> owner, const std::string& url, std::function<void(std::string)> callback,
                 float timeout);
void LoadWeb_Post(Ref<const Tracked> owner, const std::string& url, const HttpRequest::Fields& form,
                  std::function<void(std::string)> callback);

// The answer is JSON.
template <class T>
void LoadWeb_Get(Ref<const Tracked> owner, const std::string& url,
                 std::function<void(std::optional<T>)> callback, float timeout)
{
  LoadWeb_Get(
      std::move(owner), url, [callback](const std::string& text) { callback(JsonHelper::ToObject<T>(text)); },
      timeout);
}
template <class T>
void LoadWeb_Post(Ref<const Tracked> owner, const std::string& url, const HttpRequest::Fields& form,
                  std::function<void(std::optional<T>)> callback)
{
  LoadWeb_Post(std::move(owner), url, form,
               [callback](const std::string& text) { callback(JsonHelper::ToObject<T>(text)); });
}

// Without a time limit, but the caller can abort them.
HttpCall LoadWeb_Get(Ref<const Tracked> owner, const std::string& url,
                     std::function<void(std::string)> callback);
HttpCall LoadWebPicture(Ref<const Tracked> owner, const std::string& url,
                        std::function<void(std::shared_ptr<Texture>)> callback);

// Shipped files, by their paths without extension.
inline void LoadStreamingAsset(Ref<const Tracked> owner, const std::string& path,
                               std::function<void(std::optional<std::string>)> finalAct)
{
  Resources::LoadBytes(std::move(owner), path, std::move(finalAct));
}
inline void LoadRes_Resources(Ref<const Tracked> owner, const std::string& path,
                              std::function<void(std::shared_ptr<Texture>)> callback)
{
  Resources::LoadTexture(std::move(owner), path, std::move(callback));
}

}  // namespace vessa::AsyncTaskHelper
