#include "paint/CacheExtension.h"

#include "data/DataHelper.h"
#include "engine/scene/SceneObject.h"
#include "paint/APTextureAnimAgent.h"
#include "paint/TextureLoadAgent.h"

namespace vessa {

static PictureLoadContextInfo Describe(const PictureRequest& request)
{
  return {.picTexType = request.type, .needRecover = DataHelper::IsPicShouldRecover(request.picNameID)};
}

void CacheExtension::LoadPicture(TextureImage* element, const PictureRequest& request, OnFinish onFinish)
{
  if (!element || !onFinish)
    return;
  auto& agent = element->GetObject().GetOrAdd<TextureLoadAgent>();
  agent.SetAsk([=] { LoadPicture(element, request, onFinish); });
  agent.LoadPicture(request, [request, onFinish](std::shared_ptr<Texture> texture, LoadResultType) {
    onFinish(std::move(texture), Describe(request));
  });
}

void CacheExtension::LoadPictureSmart(TextureImage* element, const PictureRequest& request, OnFinish onFinish)
{
  if (!element || !onFinish)
    return;
  const std::string& name = request.picNameID;
  PictureRequest painted = request;
  painted.type = PicTextureType::Paint_Low;
  painted.aspect = ToAspect(DataHelper::IsWallpaperPic(name));
  painted.recoverFromNetIfNotExist &= DataHelper::IsPictureHasFinished(name);
  PictureRequest unpainted = request;
  unpainted.type = PicTextureType::NoPaint_Low;
  unpainted.recoverFromNetIfNotExist = false;
  auto& agent = element->GetObject().GetOrAdd<TextureLoadAgent>();
  const auto takeLines = [painted, unpainted, onFinish](std::shared_ptr<Texture> texture, LoadResultType) {
    PictureLoadContextInfo info = Describe(unpainted);
    info.isStandIn = painted.recoverFromNetIfNotExist;
    onFinish(std::move(texture), info);
  };
  const auto take = [&agent, painted, unpainted, takeLines, onFinish](std::shared_ptr<Texture> texture,
                                                                      LoadResultType) {
    if (texture)
      onFinish(std::move(texture), Describe(painted));
    else
      agent.LoadPicture(unpainted, takeLines);
  };
  agent.SetAsk([=] { LoadPictureSmart(element, request, onFinish); });
  agent.LoadPicture(painted, take);
}

void CacheExtension::SetTexture(TextureImage* element, std::shared_ptr<Texture> texture,
                                bool tryAdaptTextureSize, TextureSizeAdaptStyle adaptStyle)
{
  if (!element)
    return;
  if (auto* const moving = element->GetObject().Get<APTextureAnimAgent>())
    moving->StopAndRelease();
  if (auto* const agent = element->GetObject().Get<TextureLoadAgent>())
    agent->OnSetTexture(texture);
  element->SetTexture(texture);
  auto* const adaptor = tryAdaptTextureSize ? element->GetObject().Get<ITextureSizeAdaptor>() : nullptr;
  if (adaptor)
    adaptor->AdaptTextureSize(texture ? texture->GetWidth() : 100, texture ? texture->GetHeight() : 100,
                              adaptStyle);
}

APTextureAnimAgent* CacheExtension::LoadAndPlayAPAnimation(TextureImage* element,
                                                           const std::string& picNameID, bool isColor,
                                                           std::function<void(bool)> onFinish)
{
  if (!element)
    return nullptr;
  auto& agent = element->GetObject().GetOrAdd<APTextureAnimAgent>();
  agent.LoadAndPlayAnim(picNameID, isColor, std::move(onFinish));
  return &agent;
}

}  // namespace vessa
