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
struct ClickResetEventArgs;
struct PaintAreaRectangleChanegedArgs;
class PaintCollectionCtrl;
struct PaintFinishViewExitArgs;
struct PaintHighlightTextureSelectArgs;
struct PaintViewAfterShowArgs;
struct PaintViewExitArgs;
struct UseQuickPainterArgs;

// What a touch at a pixel of the picture means.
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

// The open picture: has it made ready, restores what was painted of it, turns touches into colour, and
// notices its end. It lives on the picture's root object, beside what the painting screen puts there.
class PaintController : public SceneSingleton<PaintController> {
public:
  enum class State : std::int32_t { None, ProcessingTexture, Ready, Finished };
  enum class PaintMode : std::int32_t { Normal, PaintAllGroupOnce, PaintAllGroupAlways };

  // Opening and closing. A picture must be reset before the next one starts.
  void SetConfig(std::shared_ptr<const ImageData> data, const std::string& picNameID);
  // A picture without a file: in its colours, and its lines alone.
  void SetTex(std::shared_ptr<const Pixels> colorTex, std::shared_ptr<const Pixels> lineTex,
              const std::string& picNameID);
  // From the first stroke on. What was painted before is there until something of it is saved.
  void SetBeginsAnew(bool beginsAnew) { m_beginsAnew = beginsAnew; }
  // A picture that can't be painted leads back to None. One whose colours are damaged neither can, unless the
  // rooms' own shall serve.
  void StartPaint(std::function<void()> onFailed = nullptr, bool needsColors = false);
  const PictureDamage& GetDamage() const { return m_damage; }  // of the picture that was started last
  void Show();
  void Hide();
  void ResetPaint();
  // Gives up the painted textures for a replay, but not the picture.
  void ResetPaintEarly();
  std::shared_ptr<RenderTarget> MakePicture(Vec2Int size) const;  // of what was painted, as a still
  // The same, drawn again in each frame as long as somebody holds it and the picture lives.
  std::shared_ptr<RenderTarget> GetLivePicture(Vec2Int size);
  Vec2Int GetPageSize() const;  // of the picture on the pages that follow its end

  void SetPaintMode(PaintMode mode) { m_paintMode = mode; }
  void LockPaintRoom(int roomID) { m_onlyCanClickRoomID = roomID; }  // only this one reacts
  void UnlockPaintRoom() { m_onlyCanClickRoomID = -1; }
  void SetPaintEnable(bool enable) { m_paintEnable = enable; }
  void SetFinishTweenEnable(bool enable) { m_finishTweenEnable = enable; }  // off: the end keeps the view
  // Any room may be painted, whichever colour is selected. The record of the picture keeps it.
  void SetAutoSelectRoom(bool autoSelect);
  static bool IsAutoSelectRoom();

  State GetCurrentState() const { return m_state; }
  bool IsUseAPScene() const { return m_isUseAPScene; }  // a living picture, with or without its scene
  bool IsPaintDirty() const { return m_steps.size() > m_restoredSteps; }  // the player has painted on it
  bool HasUnsavedSteps() const { return m_steps.size() > m_savedSteps; }
  const std::string& GetCurrentPicNameID() const { return m_picNameID; }
  // Both are null unless the picture is ready or finished.
  PaintTextureData* GetCurrentPaintTextureData() const;
  PaintTextureDataPtr ShareCurrentPaintTextureData() const
  {
    return GetCurrentPaintTextureData() ? m_data : nullptr;
  }
  std::shared_ptr<PaintRuntimeData> GetCurrentRuntimeData() const;
  bool GetIsFinishAllPaint() const;
  int GetCurrentSelectedGroupID() const { return m_selectedGroupID; }  // -1: none
  void ClearSelectedGroupID() { m_selectedGroupID = -1; }
  int GetPictureNumber() const { return m_pictureNumber; }  // of this opening: late answers compare it
  const std::shared_ptr<Material>& GetPictureMaterial() const { return m_material; }
  template <class Interface>
  Interface* GetSide() const  // what the painting screen has put beside the picture
  {
    return GetObject().template Get<Interface>();
  }

  // Places, between pixels of the picture, the controller's own space, the world and the screen.
  Vec3 GridPosToLocalPos(int gx, int gy) const;
  Vec3 GridPosToWorldPos(int gx, int gy) const;
  Vec2 GridPosToScreenPos(int gx, int gy) const;
  Vec2 RoomToScreenPos(const Room& room) const;  // its middle
  Vec3 ScreenPosToWorldPos(Vec2 screenPos) const;
  float GridLengthToWorldLength(int gridLength) const;
  Vec2 GetRendererSize() const { return m_rendererSize; }
  std::array<Vec2, 4> GetScreenCorners() const;  // also of a hidden picture; from the lower left, clockwise

  // Touches
  PaintCheckResult CheckPaintPos(Vec2 screenPos) const;
  PaintCheckResult CheckPaintRoom(int gx, int gy) const;
  // The bucket and the wand. False: nothing of the colour remains.
  bool PaintRoomGroup(int groupID, bool playBucketEffect, Vec3 startWorldPos);
  bool PaintBiggestRoom(int groupID, bool animation);
  std::vector<Room*> GetRemainRoomsInGroup(int groupID) const;

  bool CanFocusRoom() const;
  bool FocusRoom(const Room& room, std::function<void(bool)> onFinish);
  void ShowHighlightRoomGroup(int groupID, bool isNewGroup);
  void HideHighlightRoomGroup();

  // Saving
  void SaveRecordData();
  void CheckSave();  // thumbnails and record, if something was painted

  void OnLateFrame() override;

protected:
  void OnInit() override;
  void OnSingletonDestroyed() override;
  bool ShouldKeepAcrossSceneLoads() const override { return false; }

private:
  struct PaintOptions {
    bool tween = false;             // spreads from the touch instead of showing at once
    bool checkRuntimeData = false;  // counts as progress
    bool callEvent = false;
    bool record = false;
  };
  static constexpr PaintOptions byPlayer{
      .tween = true, .checkRuntimeData = true, .callEvent = true, .record = true};

  // Opening (PaintController.cpp)
  void OnProcessed(PaintTextureDataPtr data);
  void SetUpMaterial();
  Routine BecomeReady(std::vector<StepInfo> restored);
  void CheckFinishPaint();
  Routine Finish();
  void SetPaintSizeType(PaintSizeType type);
  void RefreshRoomNumber();
  void WakeScene();
  void DrawLivePicture();

  // Touches (PaintControllerTouch.cpp)
  void OnPressUp(const Vec2& screenPos);
  void OnLongPress(const Vec2& screenPos);
  void OnAfterDragUpdate(const bool& dirty);
  PaintCheckResult FindMeantRoom(Vec2 screenPos) const;
  void PaintRooms(const std::vector<Room*>& rooms, const PaintCheckResult& click, PaintOptions options);
  bool CanTween() const;

  // Saving (PaintControllerSaving.cpp)
  void RestorePicSaveData(const std::vector<StepInfo>& steps);
  void Save(bool canPaintOn);
  void WriteRecord();
  void TellWork();
  void TellFinish();

  // Requests of screens (PaintControllerRequests.cpp)
  void SubscribeRequests();
  void OnClickColorBlock(const ClickColorBlockArgs& args);
  void OnClickReset(const ClickResetEventArgs& args);
  void OnUseQuickPainter(const UseQuickPainterArgs& args);
  void OnPaintViewAfterShow(const PaintViewAfterShowArgs& args);
  void OnBeforePaintViewExit(const PaintViewExitArgs& args);
  void OnBeforePaintFinishViewExit(const PaintFinishViewExitArgs& args);
  void OnHighlightTextureSelect(const PaintHighlightTextureSelectArgs& args);
  void OnPaintAreaChanged(const PaintAreaRectangleChanegedArgs& args);
  void ExitPaint();
  void BlinkHighlight();

  Ref<SceneObject> m_root;  // everything that is shown of the picture
  Ref<MeshRenderer> m_picRenderer;
  std::shared_ptr<Material> m_material;

  Ref<APAnimationController> m_scene;  // of a living picture
  std::weak_ptr<RenderTarget> m_livePicture;
  std::shared_ptr<RenderTarget> m_stillPicture;  // the same without what lives

  std::function<std::unique_ptr<TextureProcessTask>()> m_source;  // of the picture; null: there is none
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
  std::vector<StepInfo> m_steps;  // what was painted, in its order
  std::size_t m_restoredSteps = 0;
  std::size_t m_savedSteps = 0;  // number of steps in the record that was saved last
  struct Stored {
    std::size_t steps = 0;
    bool isFinished = false;
    bool operator==(const Stored&) const = default;
  };
  Stored m_stored;  // of the work, with its thumbnails

  State m_state = State::None;
  PaintMode m_paintMode = PaintMode::Normal;
  PaintSizeType m_sizeType = PaintSizeType::Square;
  Vec2 m_rendererSize{10, 10};
  int m_pictureNumber = 0;
  int m_selectedGroupID = -1;
  int m_onlyCanClickRoomID = -1;
  bool m_paintEnable = true;
  bool m_finishTweenEnable = true;
  bool m_endsAlive = false;  // as a living picture
  Routine m_ready;
  Routine m_finish;
  Sequence m_blink;

  REFLECT_FIELDS(PaintController, m_root, m_picRenderer)
};

}  // namespace vessa
