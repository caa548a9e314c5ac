#pragma once

#include "data/DataManager.h"
#include "framework/events/Data.h"
#include "paint/CacheExtension.h"

namespace vessa {

// Stands beside an element that shows a picture. Lists give their elements one picture after the other while
// textures come late: it takes only the one that was asked for last, and keeps it in the cache as long as the
// element shows it. What was taken from it comes back when the element is next in view.
class TextureLoadAgent : public Component {
public:
  using Finish = std::function<void(std::shared_ptr<Texture>, LoadResultType)>;

  // The same request again, while it is under way, only changes who is told.
  void LoadPicture(const PictureRequest& request, Finish onFinish);
  // Does the same once more. A later one takes its place, and an element without a picture needs none.
  void SetAsk(std::function<void()> ask) { m_ask = std::move(ask); }
  void TakeAway();
  // The element shows this now.
  void OnSetTexture(const std::shared_ptr<Texture>& texture);
  const PictureRequest& GetRequest() const { return m_request; }  // the last one
  bool IsLoading() const { return m_isLoading; }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override { AbortIfNeed(); }

private:
  void OnLoaded(HeldTexture texture, LoadResultType result);
  void AbortIfNeed();
  void OnPicDataRecovered(const PicDataRecoveredArgs& args);

  PictureRequest m_request;
  int m_requestNumber = 0;
  bool m_isLoading = false;
  Finish m_onFinish;
  HeldTexture m_texture;
  std::function<void()> m_ask;
  bool m_isTaken = false;

  REFLECT_FIELDS(TextureLoadAgent)
};

namespace DataCacheHelper {

// Both free pictures of lists, which come back with them.
void ClearPicCache_OnStartPaint();
void ClearPicCache(const std::string& picNameID, const std::vector<PicTextureType>& tTypes = {});  // {}: all

}  // namespace DataCacheHelper

}  // namespace vessa
