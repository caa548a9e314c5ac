#pragma once

#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "picture/DetailActions.h"
#include "picture/DetailPicturePanel.h"
#include "picture/Panel_ShareAndSaveView.h"
#include "picture/PicPaintDateComponent.h"
#include "picture/RepairMask.h"
#include "picture/WaterMarkPanel.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Shows one of the player's pictures large, with a replay and buttons to share, save, restart or delete it.
// Handles likes and the replay itself; other buttons are reported to UILogicController. Context data:
// "picName" and "viewType" (a PicViewType).
class Panel_PaintDetail : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnUpdate() override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { ClickClose(); }
  void OnAndroidBackDown() override { ClickClose(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void ShowButtons();
  void Adapt();
  void Replay();
  void ShowOthers(bool areShown);
  void ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType actionType);
  void Recover();
  void OnPicWatermarkRemoved(const PicWatermarkRemovedArgs& args);
  void ClickClose();
  void Confirm(const std::string& title, DetailBtnType type);

  Ref<SceneObject> m_content, m_rect_topPanel, m_rect_picPanel, m_rect_bottomPanel;
  Ref<DetailPicturePanel> m_picturePanel;
  Ref<WaterMarkPanel> m_waterMarkPanel;
  Ref<PicPaintDateComponent> m_date;
  // date and buttons below the picture; hidden during a replay
  Ref<SceneObject> m_otherPanel;
  Ref<SceneObject> m_waiting;
  Ref<Button> m_btn_close, m_btn_playback, m_btn_fullView, m_btn_share, m_btn_save, m_btn_enter, m_btn_replay,
      m_btn_delete;
  Ref<ClickLikeRoot> m_likeRoot;

  DetailActions m_actions;
  std::string m_picName;
  PicViewType m_picViewType{};
  bool m_isFinish = false;
  bool m_isNeedRecoverPic = false;  // whether the thumbnails must be drawn again before a replay
  bool m_isWallpaperPic = false;
  bool m_showsOthers = false;
  int m_roomCount = 0;      // number of rooms in the picture, for usage reports; 0: not known yet
  float m_waitingTime = 0;  // seconds since the replay started to load
  std::optional<RepairMask> m_repairMask;

  REFLECT_FIELDS_FROM(Panel_PaintDetail, BaseWindow, m_content, m_rect_topPanel, m_rect_picPanel,
                      m_rect_bottomPanel, m_picturePanel, m_waterMarkPanel, m_otherPanel, m_waiting,
                      m_btn_close, m_btn_playback, m_btn_fullView, m_btn_share, m_btn_save, m_btn_enter,
                      m_btn_replay, m_btn_delete, m_likeRoot, m_date)
};

}  // namespace vessa
