#pragma once

#include <optional>

#include "picture/DetailActions.h"
#include "picture/FinishPicturePanel.h"
#include "ui/BaseWindow.h"
#include "ui/GameSoundHelp.h"
#include "ui/PiantFinishSkipTip.h"

namespace vessa {

struct PaintTextureData;

// Shows a picture that was just finished, and how it was painted. The context holds a FinishViewData.
class Panel_FinishView : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;

  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

  const FinishViewData& GetViewData() const { return m_viewData; }

private:
  void BeginReport();
  void AdjustPicSizeAndFrame();
  void PlaceOverPaintedPicture();
  void SetUpConfetti(const PaintTextureData& picture);
  void ReplayFinishPicture();
  static void PayForDayBefore();
  void SetReplaying(bool isReplaying);
  void Exit(PaintFinishViewExitArgs::ExitReason reason);
  void DoExit(PaintFinishViewExitArgs::ExitReason reason);

  Ref<SceneObject> m_rect_picPanel;
  Ref<FinishPicturePanel> m_finishPicPanel;
  Ref<SceneObject> m_otherPanel;  // all but the picture; away during a replay
  Ref<Button> m_btn_playBack, m_btn_fullView, m_btn_continue;
  Ref<ClickLikeRoot> m_likeRoot;
  Ref<Group> m_canvasGroup_bg, m_image_frame, m_canvasGroup_Btns;
  Ref<SceneObject> m_particelEft;
  Ref<PiantFinishSkipTip> m_skipTip;
  DetailActions m_actions;
  FinishViewData m_viewData;
  std::shared_ptr<Texture> m_picture;
  bool m_isWallpaperPic = false;

  REFLECT_FIELDS_FROM(Panel_FinishView, BaseWindow, m_rect_picPanel, m_finishPicPanel, m_otherPanel,
                      m_btn_playBack, m_btn_fullView, m_btn_continue, m_likeRoot, m_canvasGroup_bg,
                      m_image_frame, m_canvasGroup_Btns, m_particelEft, m_skipTip)
};

// For pictures that belong to no story.
class Panel_PaintFinish : public Panel_FinishView {
public:
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;

private:
  std::optional<WantedBgm> m_music;

  REFLECT_FIELDS_FROM(Panel_PaintFinish, Panel_FinishView)
};

}  // namespace vessa
