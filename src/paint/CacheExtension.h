#pragma once

#include <functional>
#include <memory>
#include <string>

#include "data/PicData.h"
#include "engine/widgets/TextureImage.h"
#include "net/NetLoadTypes.h"
#include "ui/effects/ITextureSizeAdaptor.h"

namespace vessa {

class APTextureAnimAgent;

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

struct PictureLoadContextInfo {
  PicTextureType picTexType{};  // what has come in the end
  bool needRecover = false;     // the player's painting has to be rebuilt
  bool isStandIn = false;       // the server has the painting, which couldn't be had
};

// The only way in which lists and windows put thumbnails and pictures into their elements. An element wants
// one picture at a time: a new request takes the place of the last one. No element, no effect.
namespace CacheExtension {

using OnFinish =
    std::function<void(std::shared_ptr<Texture>, const PictureLoadContextInfo&)>;  // null: failed

void LoadPicture(TextureImage* element, const PictureRequest& request, OnFinish onFinish);
// The player's painting if there is one, else the unpainted picture. The request's type doesn't count.
void LoadPictureSmart(TextureImage* element, const PictureRequest& request, OnFinish onFinish);
// With tryAdaptTextureSize a component such as UICornerRadius beside the element cuts it to fit.
void SetTexture(TextureImage* element, std::shared_ptr<Texture> texture, bool tryAdaptTextureSize = false,
                TextureSizeAdaptStyle adaptStyle = TextureSizeAdaptStyle::Center);

// Lets the thumbnail of an animated picture move for one round: its lines, or its colours.
APTextureAnimAgent* LoadAndPlayAPAnimation(TextureImage* element, const std::string& picNameID, bool isColor,
                                           std::function<void(bool hasPlayed)> onFinish = nullptr);

}  // namespace CacheExtension
}  // namespace vessa
