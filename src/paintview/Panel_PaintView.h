#pragma once

#include <optional>

#include "engine/scene/Group.h"
#include "framework/events/Paint.h"
#include "paintview/BlockPanel.h"
#include "paintview/PaintViewCommonTip.h"
#include "paintview/PaintViewHost.h"
#include "paintview/PaintView_TopRightLayout.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The painting screen: back button, tools, progress and palette over the open picture. Reads
// "isInNewUserGuide" from its context data. The picture is the one that PaintController has open.
class Panel_PaintView : public BaseWindow, public IWindowAnimation, public PaintViewHost {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnUpdate() override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

  const std::string& GetPicName() const override { return m_picName; }
  bool IsInNewUserGuide() const override { return m_isInNewUserGuide; }
  void DoRemindSelBlock() override;
  void TopRightLayout(bool animation) override { m_topRight->Refresh(animation); }
  // Whether the hint button is visible. False while the "click paint" panel replaces the palette.
  bool IsHintShow() const override;
  bool IsBucketShow() const override;
  BlockPanel& GetBlockPanel() const override { return *m_blockPanel; }
  BlockItem* GetUnFinishBlockItem(int index) const override { return m_blockPanel->GetUnFinishItem(index); }
  BlockItem* GetCurSelBlockItem() const override { return m_blockPanel->GetCurSelItem(); }
  float GetBlockPanelBottomDistance() const override;
  float GetBlockPanelHeight() const override;
  float GetBottomPanelHeight() const override;

private:
  // The next functions are implemented in Panel_PaintView.cpp.
  void SubscribeToAll();
  void Adapt();
  void FillPalette();
  void ReportEntering() const;
  void CountStay();
  void SendPaintArea();

  // The next functions are implemented in Panel_PaintViewFeedback.cpp.
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnFirstPaint(const IPaintRuntimeData& data);
  void OnPaintRoomHitFailed(const PaintRoomHitFailedArgs& args);
  void OnFinishRoomGroup(const FinishRoomGroupArgs& args);
  void FinishBlockItem(BlockItem& item, bool wasOutOfView);
  void SelectNextColour(const BlockItem& finished, int index);
  void OnRoomLongPress(const RoomLongPressArgs& args);
  void OnHighlightChanged(const HighlightRoomGroupChangedArgs& args);
  void OnResetButton(const NeedShowOrHideResetViewButtonArgs& args);
  void OnFinishNewUserGuide();
  void OnSelItem(BlockItem* const& item, const bool& isManual);
  void ShowProgress(float progress, float seconds);
  void RemindToSelectLater();

  Ref<SceneObject> m_topBar;
  Ref<Group> m_topGroup;
  Ref<PaintView_TopRightLayout> m_topRight;
  Maybe<SceneObject> m_bucketTool;
  Ref<SceneObject> m_bottomPanel;
  Ref<BlockPanel> m_blockPanel;
  Ref<PaintViewCommonTip> m_commonTip;
  Ref<Button> m_btn_back;
  Ref<Button> m_btn_reset;
  Ref<Image> m_progress;
  Ref<SceneObject> m_percent, m_percentOnTablets;
  Ref<Text> m_lb_progress;
  Ref<SceneObject> m_notice;  // shown if the picture was already complete when it was opened

  std::string m_picName;
  bool m_isInNewUserGuide = false;
  bool HasPaintOneRoom = false;  // whether a room was painted since the screen opened
  // True if the player has never painted this picture and hasn't chosen a colour yet. Then reminders explain
  // what to do.
  bool m_isNeedPlayBlockAnimation = false;
  bool m_resetBtnStatus = false;
  double m_stayTime = 0;  // game time up to which the stay is counted; 0: the screen is still opening
  float m_shownProgress = 0;
  Sequence m_progressTween;
  Routine m_remindSelect;
  std::optional<WantedBgm> m_music;

  REFLECT_FIELDS_FROM(Panel_PaintView, BaseWindow, m_topBar, m_topGroup, m_topRight, m_bucketTool,
                      m_bottomPanel, m_blockPanel, m_commonTip, m_btn_back, m_btn_reset, m_progress,
                      m_percent, m_percentOnTablets, m_lb_progress, m_notice)
};

}  // namespace vessa
