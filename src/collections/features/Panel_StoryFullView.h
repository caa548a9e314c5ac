#pragma once

#include "picture/DetailPicturePanel.h"
#include "picture/StoryPage.h"
#include "ui/screen/StoryBgComp.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Shows a finished page of a story large, with buttons to save and share it.
class Panel_StoryFullView : public BaseWindow, public IWindowAnimation {
public:
  static void ShowView(const std::string& picName, std::function<void()> onClickPic);

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  void OnInit() override { m_storyBg->Init(); }
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  struct Data {
    std::string picName;
    std::function<void()> onClickPic;
  };

  Ref<SceneObject> m_content, m_rect_picPanel, m_buttons;
  Ref<StoryBgComp> m_storyBg;
  Ref<StoryPage> m_page;
  Ref<DetailPicturePanel> m_picturePanel;
  Ref<Button> m_btn_Close, m_btn_save, m_btn_share;
  Data m_data;

  REFLECT_FIELDS_FROM(Panel_StoryFullView, BaseWindow, m_content, m_rect_picPanel, m_buttons, m_storyBg,
                      m_page, m_picturePanel, m_btn_Close, m_btn_save, m_btn_share)
};

}  // namespace vessa
