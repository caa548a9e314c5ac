#pragma once

#include <optional>

#include "engine/widgets/ColumnLayout.h"
#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "picture/DetailActions.h"
#include "picture/Panel_ShareAndSaveView.h"
#include "picture/PicturePage.h"
#include "picture/RecommendPanel.h"
#include "picture/WaterMarkPanel.h"
#include "ui/buttons/PetPlace.h"
#include "ui/guides/PiantFinishSkipTip.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

// The finish screen: shows a picture that was just finished and replays how it was painted. Context data: a
// FinishViewData.
class Panel_FinishView : public PicturePage {
public:
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;

  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;

protected:
  // Derived windows override the next functions. An override that only adds something also calls the base
  // function.
  virtual void AdjustPicSizeAndFrame();
  virtual void SetBtnStatus(const std::string& picName, bool isWallpaper);
  virtual void BaseDoEnterAniation(std::function<void()> onComplete);
  virtual void OnReadyReplay();  // hides the buttons until OnReplayFailOrFinish()
  virtual void OnReplayFailOrFinish();
  virtual void OnContinueBtnClick();
  virtual void SendDetailBtnClickMsg(DetailBtnType btnType);

  void SetLayout(const DetailViewLayoutUtil::Layout& layout);
  void ReplayFinishPicture();
  void Exit(PaintFinishViewExitArgs::ExitReason reason);

  Ref<SceneObject> m_rect_bottomPanel;
  Ref<SceneObject> m_otherPanel;  // buttons below the picture; hidden during a replay
  Ref<ColumnLayout> m_bottomLayout;
  FinishViewData m_viewData;

private:
  void BeginReport();
  void ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType actionType);
  void OnPicWatermarkRemoved(const PicWatermarkRemovedArgs& args);
  static void PayForDayBefore();
  void DoExit(PaintFinishViewExitArgs::ExitReason reason);

  Ref<WaterMarkPanel> m_waterMarkPanel;
  Ref<Button> m_btn_playBack, m_btn_fullView, m_btn_share, m_btn_save, m_btn_continue;
  Ref<ClickLikeRoot> m_likeRoot;
  Ref<PiantFinishSkipTip> m_skipTip;
  DetailActions m_actions;

  REFLECT_FIELDS_FROM(Panel_FinishView, PicturePage, m_rect_bottomPanel, m_otherPanel, m_bottomLayout,
                      m_waterMarkPanel, m_btn_playBack, m_btn_fullView, m_btn_share, m_btn_save,
                      m_btn_continue, m_likeRoot, m_skipTip)
};

// The finish screen for pictures without a story. The pet celebrates with the player, and a drawer offers
// other pictures.
class Panel_PaintFinish : public Panel_FinishView {
public:
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;

protected:
  void OnReadyReplay() override;
  void OnReplayFailOrFinish() override;

private:
  void ShowRecommendations();
  void OnClickRecommended(PictureItemClickArgs& click);
  void OnClickRecommendExit();
  void OnShareAndSaveView(bool isOpen) { m_rect_petRoot->GetObject().SetActive(!isOpen); }

  std::optional<WantedBgm> m_music;
  Ref<PetPlace> m_rect_petRoot;
  Ref<SceneObject> m_btn_pet;
  Ref<RecommendPanel> m_recommendPanel;
  bool m_hasRecommendations = false;  // whether the drawer was filled since the screen opened

  REFLECT_FIELDS_FROM(Panel_PaintFinish, Panel_FinishView, m_rect_petRoot, m_btn_pet, m_recommendPanel)
};

}  // namespace vessa
