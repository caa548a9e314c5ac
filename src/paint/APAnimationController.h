#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/files/Bundle.h"
#include "framework/SceneSingleton.h"
#include "paint/PaintTextureData.h"
#include "paint/RoomSets.h"

namespace engine {
class Material;
}

namespace vessa {

class APAnimPlayer_Skeletal;
class APAreaMark;
class APSceneCamera;

// Brings a picture to life. Its scene joins whenever it is there: until then, and without it, the picture is
// an ordinary one. It hangs beside the picture, on the object that is moved and zoomed.
class APAnimationController : public SceneSingleton<APAnimationController> {
public:
  // Loads the scene and finds out which rooms lie in which of its areas. Areas whose rooms are all painted by
  // then wake at once. Without a bundle it waits for that of GameAssetBackgroundLoader.
  using IsPainted = std::function<bool(int roomID)>;
  void LoadAPScene(PaintTextureDataPtr data, IsPainted isPainted,
                   std::shared_ptr<const Bundle> bundle = nullptr);
  void ReleaseAPScene();
  bool HasScene() const { return m_isReady; }
  // False: the bundle belongs to another picture.
  static bool CanUseAPScene(const Bundle& bundle, const std::string& picNameID);

  void OnPaintRoom(int roomID);  // its colour has spread
  void ResetDataToInit();        // all areas wait again
  bool IsAlive() const;          // at least one area is awake
  std::vector<APAreaMark*> GetAreas() const;

  // As long as an area is awake, the picture with this material shows it.
  void StartRendering(std::shared_ptr<Material> picture);
  void StopRendering();
  // What lives in the whole picture now, in so many pixels, premultiplied. Null: it stands still.
  std::shared_ptr<Texture> RenderWhole(Vec2Int size);

  // What one area does once, before it goes round: the longest of them.
  bool HasOneshotAnimation() const { return bool(m_targetOneshotSkeletalPlayer); }
  float GetOneshotDuration() const;  // 0: there is none
  void WaitOneshowAnimationComplete(std::function<void()> onComplete);
  void ClearOneshowAnimationCompleteCallback();

protected:
  void OnInit() override;
  void OnSingletonDestroyed() override;
  bool ShouldKeepAcrossSceneLoads() const override { return false; }

private:
  static Routine Load(APAnimationController* self);
  void Join(std::vector<std::vector<int>> rooms);
  void UpdateRendering();

  PaintTextureDataPtr m_data;
  IsPainted m_isPainted;
  std::shared_ptr<const Bundle> m_apSceneBundle;
  Routine m_load;
  Ref<SceneObject> m_sceneObj;
  std::vector<Ref<APAreaMark>> m_areas;
  std::optional<RoomSets> m_rooms;  // of the areas
  bool m_isReady = false;
  Ref<APAnimPlayer_Skeletal> m_targetOneshotSkeletalPlayer;
  Ref<APSceneCamera> m_sceneCamera;
  std::shared_ptr<Material> m_picture;  // that shows it on the screen

  REFLECT_FIELDS(APAnimationController)
};

}  // namespace vessa
