#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/PictureSaveData.h"
#include "engine/animation/MeshRenderer.h"
#include "engine/drawing/RenderTarget.h"
#include "framework/SceneSingleton.h"
#include "framework/events/Finish.h"
#include "framework/events/Painting.h"
#include "paint/PaintProcessor.h"
#include "paint/PaintRoomAnimation.h"
#include "paint/PaintRuntimeData.h"
#include "paint/PaintTextureData.h"
#include "paint/PictureSide.h"
#include "paint/TextureProcessTask.h"

namespace engine {
class Camera;
}

namespace vessa {

class APAnimationController;
struct ClickColorBlockArgs;
struct PaintAreaRectangleChanegedArgs;
class PaintCollectionCtrl;
struct PaintHighlightTextureSelectArgs;
struct PaintViewExitArgs;
struct UseQuickPainterArgs;

// What a touch on the picture hits, and whether it can paint there.
struct PaintCheckResult {
  enum class Result : std::int32_t {
    NotHit,
    NoSelectedGroup,
    NotFindRoom,
    AlreadyPaint,
    WrongColor,
    Success
  };

  Room* room = nullptr;
  int gx = -1, gy = -1;
  Result result = Result::NotHit;

  bool IsCorrect(bool successOnly) const
  {
    return result == Result::Success || (!successOnly && result == Result::AlreadyPaint);
  }
};

// Controls the open picture: loads it, restores earlier progress, paints its rooms (regions) on touches and
// detects when all are painted. Lives on the picture's root object, together with components of the painting
// screen (see PictureSide.h).
class PaintController : public SceneSingleton<PaintController> {
public:
  enum class State : std::int32_t { None, ProcessingTexture, Ready, Finished };
  enum class PaintMode : std::int32_t { Normal, PaintAllGroupOnce, PaintAllGroupAlways };

  // Sets the picture that the next StartPaint() opens. If a picture is open, call ResetPaint() first.
  void SetConfig(std::shared_ptr<const ImageData> data, const std::string& picNameID);
  // Like SetConfig(), for a picture without a file: takes an image in colours and an image of its lines.
  void SetTex(std::shared_ptr<const Pixels> colorTex, std::shared_ptr<const Pixels> lineTex,
              const std::string& picNameID);
  // Sets whether the picture opens unpainted. The strokes of earlier visits then stay on the disk until the
  // next save or until the picture is closed.
  void SetBeginsAnew(bool beginsAnew) { m_beginsAnew = beginsAnew; }
  // Starts to load the picture. If it can't be painted, calls onFailed and returns to State::None.
  // needsColors: whether damaged original colours count as a failure; otherwise flat colours replace them.
  void StartPaint(std::function<void()> onFailed = nullptr, bool needsColors = false);
  const PictureDamage& GetDamage() const { return m_damage; }  // damage of the picture that was started last
  void Show();
  void Hide();
  void ResetPaint();
  // Frees the painted textures before a replay. The picture stays open.
  void ResetPaintEarly();
  std::shared_ptr<RenderTarget> MakePicture(Vec2Int size) const;  // draws the painting without animations
  // Draws the painting with its animations, again in each frame while the caller keeps the returned target.
  std::shared_ptr<RenderTarget> GetLivePicture(Vec2Int size);
  // Returns the size in pixels at which the finished painting is shown after the painting screen.
  Vec2Int GetPageSize() const;

  void SetPaintMode(PaintMode mode) { m_paintMode = mode; }
  // Ignores touches on other rooms, except while any room can be painted, see SetAutoSelectRoom().
  void LockPaintRoom(int roomID) { m_onlyCanClickRoomID = roomID; }
  void UnlockPaintRoom() { m_onlyCanClickRoomID = -1; }
  void SetPaintEnable(bool enable) { m_paintEnable = enable; }
  // Whether the view returns to the whole picture when an animated picture is finished. ResetPaint() restores
  // the default, true.
  void SetFinishTweenEnable(bool enable) { m_finishTweenEnable = enable; }
  // Sets whether any room can be painted, whatever colour is selected. Works only for pictures with a
  // ClickPaintRecord.
  void SetAutoSelectRoom(bool autoSelect);
  static bool IsAutoSelectRoom();

  State GetCurrentState() const { return m_state; }
  // whether the open picture is an animated one; also true if its scene isn't loaded
  bool IsUseAPScene() const { return m_isUseAPScene; }
  // whether the player has painted something since the picture was opened
  bool IsPaintDirty() const { return m_steps.size() > m_restoredSteps; }
  bool HasUnsavedSteps() const { return m_steps.size() > m_savedSteps; }
  const std::string& GetCurrentPicNameID() const { return m_picNameID; }
  // This function and the next two return null unless the picture is ready or finished.
  PaintTextureData* GetCurrentPaintTextureData() const;
  PaintTextureDataPtr ShareCurrentPaintTextureData() const
  {
    return GetCurrentPaintTextureData() ? m_data : nullptr;
  }
  std::shared_ptr<PaintRuntimeData> GetCurrentRuntimeData() const;
  bool GetIsFinishAllPaint() const;
  int GetCurrentSelectedGroupID() const { return m_selectedGroupID; }  // -1: no colour is selected
  void ClearSelectedGroupID() { m_selectedGroupID = -1; }
  // Changes whenever a picture is opened or closed. Callbacks compare it to detect that their picture is
  // gone.
  int GetPictureNumber() const { return m_pictureNumber; }
  const std::shared_ptr<Material>& GetPictureMaterial() const { return m_material; }
  template <class Interface>
  Interface* GetSide() const  // Returns a component of the painting screen, or null.
  {
    return GetObject().template Get<Interface>();
  }

  // Conversions between pixels of the picture ("grid"), local space of this object, world and screen.
  Vec3 GridPosToLocalPos(int gx, int gy) const;
  Vec3 GridPosToWorldPos(int gx, int gy) const;
  Vec2 GridPosToScreenPos(int gx, int gy) const;
  Vec2 RoomToScreenPos(const Room& room) const;  // position of the room's number
  Vec3 ScreenPosToWorldPos(Vec2 screenPos) const;
  float GridLengthToWorldLength(int gridLength) const;
  Vec2 GetRendererSize() const { return m_rendererSize; }
  // Corners of the picture, clockwise from the lower left. Works for a hidden picture, too.
  std::array<Vec2, 4> GetScreenCorners() const;

  PaintCheckResult CheckPaintPos(Vec2 screenPos) const;
  PaintCheckResult CheckPaintRoom(int gx, int gy) const;
  // PaintRoomGroup() paints all remaining rooms of a colour, PaintBiggestRoom() only the largest. Both return
  // false if nothing can be painted now.
  bool PaintRoomGroup(int groupID, bool playBucketEffect, Vec3 startWorldPos);
  bool PaintBiggestRoom(int groupID, bool animation);
  std::vector<Room*> GetRemainRoomsInGroup(int groupID) const;

  bool CanFocusRoom() const;
  bool FocusRoom(const Room& room, std::function<void(bool)> onFinish);
  void ShowHighlightRoomGroup(int groupID, bool isNewGroup);
  void HideHighlightRoomGroup();

  void SaveRecordData();
  void CheckSave();  // saves the painting and its thumbnails if it has changed

  void OnLateFrame() override;

protected:
  void OnInit() override;
  void OnSingletonDestroyed() override;
  bool ShouldKeepAcrossSceneLoads() const override { return false; }

private:
  struct PaintOptions {
    bool tween = false;             // whether the colour spreads from the touch; false: fills at once
    bool checkRuntimeData = false;  // whether the rooms count as progress
    bool callEvent = false;
    bool record = false;
  };
  static constexpr PaintOptions byPlayer{
      .tween = true, .checkRuntimeData = true, .callEvent = true, .record = true};

  // The next functions are implemented in PaintController.cpp.
  void OnProcessed(PaintTextureDataPtr data);
  void SetUpMaterial();
  Routine BecomeReady(std::vector<StepInfo> restored);
  void CheckFinishPaint();
  Routine Finish();
  void SetPaintSizeType(PaintSizeType type);
  void RefreshRoomNumber();
  void WakeScene();
  void DrawLivePicture();

  // The next functions are implemented in PaintControllerTouch.cpp.
  void OnPressUp(const Vec2& screenPos);
  void OnLongPress(const Vec2& screenPos);
  void OnAfterDragUpdate(const bool& dirty);
  PaintCheckResult FindMeantRoom(Vec2 screenPos) const;
  void PaintRooms(const std::vector<Room*>& rooms, const PaintCheckResult& click, PaintOptions options);
  bool CanTween() const;

  // The next functions are implemented in PaintControllerSaving.cpp.
  void RestorePicSaveData(const std::vector<StepInfo>& steps);
  void Save(bool canPaintOn);
  void WriteRecord();
  void TellWork();
  void TellFinish();

  // The next functions are implemented in PaintControllerRequests.cpp.
  void SubscribeRequests();
  void OnClickColorBlock(const ClickColorBlockArgs& args);
  void OnClickReset();
  void OnUseQuickPainter(const UseQuickPainterArgs& args);
  void OnBeforePaintViewExit(const PaintViewExitArgs& args);
  void OnHighlightTextureSelect(const PaintHighlightTextureSelectArgs& args);
  void OnPaintAreaChanged(const PaintAreaRectangleChanegedArgs& args);
  void ExitPaint();
  void BlinkHighlight();  // in PaintControllerTouch.cpp; makes the rooms of the selected colour blink

  Ref<SceneObject> m_root;  // parent of all visible parts of the picture
  Ref<MeshRenderer> m_picRenderer;
  std::shared_ptr<Material> m_material;

  Ref<APAnimationController> m_scene;  // scene of an animated picture
  std::weak_ptr<RenderTarget> m_livePicture;
  std::shared_ptr<RenderTarget> m_stillPicture;  // the painting without animations, drawn below the scene

  // creates the loading task; null: no picture is set
  std::function<std::unique_ptr<TextureProcessTask>()> m_source;
  std::string m_picNameID;
  bool m_isUseAPScene = false;
  bool m_beginsAnew = false;
  std::unique_ptr<TextureProcessTask> m_task;
  std::function<void()> m_onFailed;
  PictureDamage m_damage;
  PaintTextureDataPtr m_data;
  PaintProcessor m_processor;
  Ref<PaintRoomAnimation> m_fillAnimation;
  Ref<PaintCollectionCtrl> m_paintCollectionCtrl;
  std::shared_ptr<PaintRuntimeData> m_runtimeData = std::make_shared<PaintRuntimeData>();
  std::vector<StepInfo> m_steps;  // painted rooms, in painting order
  std::size_t m_restoredSteps = 0;
  std::size_t m_savedSteps = 0;  // number of steps in the record that was saved last
  struct Stored {
    std::size_t steps = 0;
    bool isFinished = false;
    bool operator==(const Stored&) const = default;
  };
  Stored m_stored;  // state at the last Save() or when opened; Save() does nothing if it hasn't changed

  State m_state = State::None;
  PaintMode m_paintMode = PaintMode::Normal;
  PaintSizeType m_sizeType = PaintSizeType::Square;
  Vec2 m_rendererSize{10, 10};
  int m_pictureNumber = 0;
  int m_selectedGroupID = -1;
  int m_onlyCanClickRoomID = -1;
  bool m_paintEnable = true;
  bool m_finishTweenEnable = true;
  bool m_endsAlive = false;  // whether the finished picture is shown with animations
  Routine m_ready;
  Routine m_finish;
  Sequence m_blink;

  REFLECT_FIELDS(PaintController, m_root, m_picRenderer)
};

}  // namespace vessa
