#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/drawing/Resources.h"
#include "engine/net/HttpCall.h"
#include "framework/formats/HttpText.h"
#include "framework/formats/JsonHelper.h"

// Loads whose callback is called once, in a later frame, unless the owner is null or destroyed before. A
// failed load passes an empty value.
namespace vessa::AsyncTaskHelper {

void LoadWeb_Get(Ref<const Tracked> owner, const std::string& url, std::function<void(std::string)> callback,
                 float timeout);
void LoadWeb_Post(Ref<const Tracked> owner, const std::string& url, const HttpRequest::Fields& form,
                  std::function<void(std::string)> callback);

// Send the request and parse the answer as JSON.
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

// Requests without a time limit. They are only given up after 60 seconds without data, or aborted through the
// returned HttpCall.
HttpCall LoadWeb_Get(Ref<const Tracked> owner, const std::string& url,
                     std::function<void(std::string)> callback);
HttpCall LoadWebPicture(Ref<const Tracked> owner, const std::string& url,
                        std::function<void(std::shared_ptr<Texture>)> callback);

// Load shipped files. The path needs the file extension in LoadStreamingAsset(), but not in
// LoadRes_Resources().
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
