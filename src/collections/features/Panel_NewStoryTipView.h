#pragma once

#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/texts/ImageText.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Announces a new story, with its cover and a button to open it.
class Panel_NewStoryTipView : public DialogWindow {
public:
  // null if the ID isn't that of a story
  static Panel_NewStoryTipView* ShowView(const std::string& featureId);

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
