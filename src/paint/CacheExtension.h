#pragma once

#include <functional>
#include <memory>
#include <string>

#include "data/PicData.h"
#include "engine/widgets/TextureImage.h"
#include "net/NetLoadTypes.h"
#include "paint/ITextureSizeAdaptor.h"

namespace vessa {

class APTextureAnimAgent;

// Says which image of a picture to load, and how urgently.
struct PictureRequest {
  std::string picNameID;
  PicTextureType type = PicTextureType::NoPaint_Low;
  PicAspectType aspect = PicAspectType::Normal;
  PicSourceType source = PicSourceType::Default;
  LoadPriority priority = LoadPriority::Normal;
  bool recoverFromNetIfNotExist = false;

  bool IsSamePicture(const PictureRequest& other) const
  {
    return picNameID == other.picNameID && type == other.type && aspect == other.aspect &&
           source == other.source;
  }
};

// Describes the texture that was loaded for a PictureRequest.
struct PictureLoadContextInfo {
  PicTextureType picTexType{};  // type of the loaded texture; can differ from the request
  bool needRecover = false;     // true if a thumbnail of the finished painting is missing on the disk
  bool isStandIn = false;       // true: the unpainted picture replaces a finished one that wasn't downloaded
};

// Loads thumbnails and pictures for UI elements. The Load functions pass the texture to onFinish, which can
// show it with SetTexture(). An element has one request at a time: a new request replaces the last one. If
// the element is null, nothing happens.
namespace CacheExtension {

using OnFinish =
    std::function<void(std::shared_ptr<Texture>, const PictureLoadContextInfo&)>;  // null texture: failed

void LoadPicture(TextureImage* element, const PictureRequest& request, OnFinish onFinish);
// Loads the player's painting, or the unpainted picture if there is no painting or it can't be loaded.
// Ignores request.type.
void LoadPictureSmart(TextureImage* element, const PictureRequest& request, OnFinish onFinish);
// tryAdaptTextureSize: whether a component on the element, such as UICornerRadius, crops the texture to fit.
void SetTexture(TextureImage* element, std::shared_ptr<Texture> texture, bool tryAdaptTextureSize = false,
                TextureSizeAdaptStyle adaptStyle = TextureSizeAdaptStyle::Center);

// Plays the animated thumbnail of a picture once. isColor: the painted version; otherwise its lines only.
APTextureAnimAgent* LoadAndPlayAPAnimation(TextureImage* element, const std::string& picNameID, bool isColor,
                                           std::function<void(bool hasPlayed)> onFinish = nullptr);

}  // namespace CacheExtension
}  // namespace vessa
