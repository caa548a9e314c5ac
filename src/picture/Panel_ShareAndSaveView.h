#pragma once

#include <optional>

#include "engine/scene/Group.h"
#include "engine/widgets/ColumnLayout.h"
#include "framework/ScreenOpeners.h"
#include "picture/VideoCreateComp.h"
#include "picture/WaterMarkPanel.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct PicWatermarkRemovedArgs;

// Asks whether to save or share the picture or a video of its replay, and creates the video if necessary.
// Opens over a screen that shows the picture; the picture glides from there into this window and back.
class Panel_ShareAndSaveView : public BaseWindow, public IWindowAnimation {
public:
  enum class ActionType : std::int32_t { save, share };
  struct ShareAndSaveViewData {
    std::string picName;
    bool isjigsaw = false;
    bool iswallPaper = false;
    int picCount = 1;  // number of pieces of a jigsaw
    int roomCount = 0;
    ActionType actionType{};
    std::shared_ptr<Texture> picture;  // the picture as the screen below this window shows it
    Ref<SceneObject> place;            // place of the picture on the screen below this window
  };
  static void ShowView(const ShareAndSaveViewData& viewData);

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void Adapt();
  void OnPicWatermarkRemoved(const PicWatermarkRemovedArgs& args);
  void Send(bool isVideo);

  Ref<Group> m_content;
  Ref<SceneObject> m_outPicNameRoot;
  Ref<Group> m_frame;
  Ref<FinishPicturePanel> m_finishPicPanel;
  Ref<WaterMarkPanel> m_waterMarkPanel;
  Ref<SceneObject> m_rect_bottomPanel;
  Ref<ColumnLayout> m_bottomLayout;
  Ref<LocalizationAgent> m_tip;
  Ref<Button> m_btn_close, m_btn_video, m_btn_picture;
  Ref<VideoCreateComp> m_videoCreateComp;
  ShareAndSaveViewData m_viewData;
  std::optional<PopUpPause> m_popUpPause;

  REFLECT_FIELDS_FROM(Panel_ShareAndSaveView, BaseWindow, m_content, m_outPicNameRoot, m_frame,
                      m_finishPicPanel, m_rect_bottomPanel, m_bottomLayout, m_tip, m_btn_close, m_btn_video,
                      m_btn_picture, m_videoCreateComp, m_waterMarkPanel)
};

}  // namespace vessa
