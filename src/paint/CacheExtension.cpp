#include "paint/CacheExtension.h"

#include "engine/SceneObject.h"
#include "framework/RoutineRunner.h"

namespace vessa {

// Until the data store loads pictures, none is found.
void CacheExtension::LoadPicture(TextureImage* element, const PictureRequest& request, OnFinish onFinish)
{
  if (element && onFinish)
    RoutineRunner::DelayDoActionNextFrame(element, [type = request.type, onFinish = std::move(onFinish)] {
      onFinish(nullptr, {.picTexType = type});
    });
}

void CacheExtension::LoadPictureSmart(TextureImage* element, const PictureRequest& request, OnFinish onFinish)
{
  LoadPicture(element, request, std::move(onFinish));
}

void CacheExtension::SetTexture(TextureImage* element, std::shared_ptr<Texture> texture,
                                bool tryAdaptTextureSize, TextureSizeAdaptStyle adaptStyle)
{
  if (!element)
    return;
  element->SetTexture(texture);
  auto* const adaptor = tryAdaptTextureSize ? element->GetObject().Get<ITextureSizeAdaptor>() : nullptr;
  if (adaptor)
    adaptor->AdaptTextureSize(texture ? texture->GetWidth() : 100, texture ? texture->GetHeight() : 100,
                              adaptStyle);
}

}  // namespace vessa
