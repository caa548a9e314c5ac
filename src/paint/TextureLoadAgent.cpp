#include "paint/TextureLoadAgent.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace vessa {

void TextureLoadAgent::OnCreated()
{
  Subscribe(GameResponse::Data::onPicDataRecovered, &TextureLoadAgent::OnPicDataRecovered);
}

// Loads the images again after the player's painting was rebuilt.
void TextureLoadAgent::OnPicDataRecovered(const PicDataRecoveredArgs& args)
{
  TextureImage* const element = GetObject().Get<TextureImage>();
  if (args.picNameID != m_request.picNameID || m_isLoading || !element)
    return;
  const auto show = [element](std::shared_ptr<Texture> texture, const auto&) {
    if (texture)
      CacheExtension::SetTexture(element, std::move(texture), true);
  };
  // The cache can contain an old image that was still being read when the new one was saved.
  DataCacheManager::Instance()->RemoveTextureCache(args.picNameID);
  PictureRequest request = m_request;
  if (request.type == PicTextureType::NoPaint_Low || request.type == PicTextureType::Paint_Low)
    return CacheExtension::LoadPictureSmart(element, request, show);
  request.type = PicTextureType::Paint_High;
  CacheExtension::LoadPicture(element, request, show);
}

void TextureLoadAgent::LoadPicture(const PictureRequest& request, Finish onFinish)
{
  if (request.picNameID.empty())
    return onFinish(nullptr, LoadResultType::Failed);
  if (m_isLoading && request.IsSamePicture(m_request)) {
    m_onFinish = std::move(onFinish);
    return;
  }
  m_texture = nullptr;
  m_isTaken = false;
  AbortIfNeed();
  m_request = request;
  m_onFinish = std::move(onFinish);
  m_isLoading = true;
  DataManager::LoadPicture(this, request,
                           [this, number = ++m_requestNumber](HeldTexture texture, LoadResultType result) {
                             if (m_isLoading && number == m_requestNumber)
                               OnLoaded(std::move(texture), result);
                           });
}

void TextureLoadAgent::OnLoaded(HeldTexture texture, LoadResultType result)
{
  m_isLoading = false;
  m_texture = std::move(texture);
  const Finish onFinish = std::exchange(m_onFinish, nullptr);
  // Another element with the same picture has aborted the load that both shared, for example because its page
  // was swiped away.
  if (result == LoadResultType::Failed_NetLoadingAbort || result == LoadResultType::Failed_LocalLoadingAbort)
    return LoadPicture(m_request, onFinish);
  onFinish(m_texture ? m_texture->texture : nullptr, result);
}

void TextureLoadAgent::OnSetTexture(const std::shared_ptr<Texture>& texture)
{
  if (m_texture && m_texture->texture != texture)
    m_texture = nullptr;
  AbortIfNeed();
  m_isTaken = false;
  if (texture)
    return;
  m_request = {};
  m_ask = nullptr;
}

void TextureLoadAgent::TakeAway()
{
  TextureImage* const element = GetObject().Get<TextureImage>();
  const bool isWanted = m_isTaken || m_isLoading || (element && element->GetTexture());
  std::function<void()> ask = m_ask;
  CacheExtension::SetTexture(element, nullptr);
  m_isTaken = isWanted && ask;
  m_ask = std::move(ask);
}

void TextureLoadAgent::OnEnabled()
{
  const std::function<void()> ask = m_ask;  // copied, because the call replaces m_ask
  if (std::exchange(m_isTaken, false))
    ask();
}

void TextureLoadAgent::AbortIfNeed()
{
  if (!std::exchange(m_isLoading, false))
    return;
  m_onFinish = nullptr;
  DataManager::AbortPictureLowLoading(m_request);
}

template <class Predicate>
static void TakeAwayAll(Predicate isMeant)
{
  for (TextureLoadAgent* const agent : Scenes::Root().GetAllBelow<TextureLoadAgent>()) {
    if (isMeant(agent->GetRequest()))
      agent->TakeAway();
  }
  if (DataCacheManager* const cache = DataCacheManager::Instance())
    cache->ReleaseAllUnusedTextures();
}

void DataCacheHelper::ClearPicCache_OnStartPaint()
{
  TakeAwayAll([](const PictureRequest& shown) { return shown.type != PicTextureType::NoPaint_Middle; });
}

void DataCacheHelper::ClearPicCache(const std::string& picNameID, const std::vector<PicTextureType>& tTypes)
{
  TakeAwayAll([&](const PictureRequest& shown) {
    return !picNameID.empty() && shown.picNameID == picNameID &&
           (tTypes.empty() || std::ranges::count(tTypes, shown.type) > 0);
  });
}

}  // namespace vessa
