#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "framework/events/Painting.h"
#include "paint/PictureSide.h"

namespace vessa {

class PaintController;
struct ClickHelpGameArgs;
struct DragCtrlChangedArgs;
struct PaintInitFinishArgs;
struct PaintRoomArgs;
struct SelectedRoomGroupArgs;

enum class PaintHintAvailableState : std::int32_t { CannotHint, CanHint, AlreadyHint };

// Finds an unpainted room of the selected colour and moves the view there. The same hint can be repeated for
// free until the player paints, moves the picture or chooses another colour.
class PaintHint : public Component, public IPaintHint {
public:
  PaintHintAvailableState GetCanHintState() const;
  // Whether the view can move now and the colour has an unpainted room.
  bool CanHint(int groupID) const;
  // Returns the smallest unpainted room of the colour, if possible one on the screen. Null: none is left.
  Room* FindHintRoom(int groupID) const;

  int GetUseHintCount() const override { return m_usedHintCount; }
  int GetUseBucketCount() const override { return m_usedBucketCount; }
  void PlayHintEffectOnLastHintRoom();

  void OnCreated() override;

private:
  void OnClickHelpGame(const ClickHelpGameArgs& args);
  void OnUseBucket();
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnSelectedRoomGroup(const SelectedRoomGroupArgs& args);
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnDragCtrlChanged(const DragCtrlChangedArgs& args);
  PaintController& GetController() const;
  void PlayEffect(int roomID);
  void Forget() { m_lastHintRoomID = -1; }

  int m_lastHintRoomID = -1;  // room of the last hint; -1: no hint can be repeated
  // Numbers of hints and buckets used on this picture, including earlier sessions.
  int m_usedHintCount = 0;
  int m_usedBucketCount = 0;

  REFLECT_FIELDS(PaintHint)
};

}  // namespace vessa
