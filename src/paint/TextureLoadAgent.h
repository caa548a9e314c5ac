#pragma once

#include "data/DataManager.h"
#include "framework/events/Data.h"
#include "paint/CacheExtension.h"

namespace vessa {

// Stands beside an element that shows a picture. Lists give their elements one picture after the other while
// textures come late: it takes only the one that was asked for last, and keeps it in the cache as long as the
// element shows it.
class TextureLoadAgent : public Component {
public:
  using Finish = std::function<void(std::shared_ptr<Texture>, LoadResultType)>;

  // The same request again, while it is under way, only changes who is told.
  void LoadPicture(const PictureRequest& request, Finish onFinish);
  // The element shows this now.
  void OnSetTexture(const std::shared_ptr<Texture>& texture);
  const PictureRequest& GetRequest() const { return m_request; }  // the last one
  bool IsLoading() const { return m_isLoading; }

  void OnCreated() override;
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

  REFLECT_FIELDS(TextureLoadAgent)
};

// Frees the thumbnails of lists, which load them again when they are shown next.
namespace DataCacheHelper {

void ClearPicCache_OnStartPaint();
void ClearPicCache(const std::string& picNameID);

}  // namespace DataCacheHelper

}  // namespace vessa
