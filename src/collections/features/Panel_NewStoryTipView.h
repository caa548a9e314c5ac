#pragma once

#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/texts/ImageText.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// A new story has come: its book, and the way into it.
class Panel_NewStoryTipView : public DialogWindow {
public:
  static Panel_NewStoryTipView* ShowView(const std::string& featureId);  // null: that is no story

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  Ref<BaseNetPictureComp> m_cover;
  Ref<ImageText> m_featureName;
  Ref<SceneObject> m_btn_ok;
  std::string m_featureId;

  REFLECT_FIELDS_FROM(Panel_NewStoryTipView, DialogWindow, m_cover, m_featureName, m_btn_ok)
};

}  // namespace vessa
