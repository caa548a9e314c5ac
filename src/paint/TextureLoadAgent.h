#pragma once

#include "framework/events/Data.h"
#include "loading/DataManager.h"
#include "paint/CacheExtension.h"

namespace vessa {

// Loads the picture of a TextureImage on the same object. Lists reuse their elements while textures are
// loading, so only the last request counts. Keeps the texture in the cache while the element shows it. After
// TakeAway() the texture is loaded again when the element is next enabled.
class TextureLoadAgent : public Component {
public:
  using Finish = std::function<void(std::shared_ptr<Texture>, LoadResultType)>;

  // Aborts the previous request and loads a picture. If the same request is already running, only replaces
  // its callback.
  void LoadPicture(const PictureRequest& request, Finish onFinish);
  // Sets the function that repeats the request after TakeAway(). Cleared when the element shows no picture.
  void SetAsk(std::function<void()> ask) { m_ask = std::move(ask); }
  void TakeAway();
  // Must be called with the texture that the element shows now, or null.
  void OnSetTexture(const std::shared_ptr<Texture>& texture);
  const PictureRequest& GetRequest() const { return m_request; }  // empty after OnSetTexture(null)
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

// Frees the pictures that lists and windows show, before the player paints. Each UI element loads its picture
// again when it is next enabled.
void ClearPicCache_OnStartPaint();
// Removes a picture's textures from all UI elements that show them. Each UI element loads its texture again
// when it is next enabled. tTypes: only these types of textures; empty: all.
void ClearPicCache(const std::string& picNameID, const std::vector<PicTextureType>& tTypes = {});

}  // namespace DataCacheHelper

}  // namespace vessa
