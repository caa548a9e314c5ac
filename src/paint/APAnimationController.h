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

// Animates the open picture with a scene from the picture's bundle. The scene may finish loading at any time;
// until then, or without a bundle, the picture stays still. Lives on a child of the picture's object, so that
// it moves and zooms with the picture.
class APAnimationController : public SceneSingleton<APAnimationController> {
public:
  using IsPainted = std::function<bool(int roomID)>;
  // Loads the scene and finds the rooms that lie in each of its areas. Areas whose rooms are all painted
  // start to play at once. If bundle is null, waits until GameAssetBackgroundLoader has loaded it.
  void LoadAPScene(PaintTextureDataPtr data, IsPainted isPainted,
                   std::shared_ptr<const Bundle> bundle = nullptr);
  void ReleaseAPScene();
  bool HasScene() const { return m_isReady; }
  // Returns false if the bundle belongs to another picture.
  static bool CanUseAPScene(const Bundle& bundle, const std::string& picNameID);

  void OnPaintRoom(int roomID);  // called when the colour has filled the room
  void ResetDataToInit();        // hides all areas until their rooms are painted again
  bool IsAlive() const;          // whether at least one area is playing
  std::vector<APAreaMark*> GetAreas() const;

  // Draws the playing areas into the picture that uses this material, in each frame.
  void StartRendering(std::shared_ptr<Material> picture);
  void StopRendering();
  // Draws all playing areas at the given size in pixels, with premultiplied alpha. Returns null if no area is
  // playing.
  std::shared_ptr<Texture> RenderWhole(Vec2Int size);

  // The one-shot animation plays once when its area appears, before the area's loop. If a scene has several,
  // the longest one counts.
  bool HasOneshotAnimation() const { return bool(m_targetOneshotSkeletalPlayer); }
  float GetOneshotDuration() const;  // in seconds; 0 if there is no one-shot animation
  void WaitOneshowAnimationComplete(std::function<void()> onComplete);
  void ClearOneshowAnimationCompleteCallback();

protected:
  void OnInit() override;
  void OnSingletonDestroyed() override;
  bool ShouldKeepAcrossSceneLoads() const override { return false; }

private:
  static Routine Load(APAnimationController* self);
  // Takes over the loaded scene and fits it to the picture. Returns the outlines of its areas, whose
  // coordinates go from 0 to 1 across the picture.
  std::vector<std::vector<Vec2>> Place(SceneObject& scene, std::shared_ptr<Texture> lines);
  void Join(std::vector<std::vector<int>> rooms);
  void UpdateRendering();

  PaintTextureDataPtr m_data;
  IsPainted m_isPainted;
  std::shared_ptr<const Bundle> m_apSceneBundle;
  Routine m_load;
  Ref<SceneObject> m_sceneObj;
  std::vector<Ref<APAreaMark>> m_areas;
  std::optional<RoomSets> m_rooms;  // rooms of each area, in the order of m_areas
  bool m_isReady = false;
  Ref<APAnimPlayer_Skeletal> m_targetOneshotSkeletalPlayer;
  Ref<APSceneCamera> m_sceneCamera;
  std::shared_ptr<Material> m_picture;  // material of the picture into which the scene is drawn; null: none

  REFLECT_FIELDS(APAnimationController)
};

}  // namespace vessa
