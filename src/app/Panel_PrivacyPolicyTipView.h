#pragma once

#include "engine/widgets/Text.h"
#include "ui/texts/ImageText.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Informs the player about new terms of use and a new privacy policy, with links to both.
class Panel_PrivacyPolicyTipView : public DialogWindow {
public:
  static BaseWindow* ShowView();
  // Sections of the help page.
  enum class FAQ_Location_Type : std::int32_t { none = 0, picture = 1, items = 2, other = 4 };
  static void OpenUrl_FAQ(FAQ_Location_Type location);

  void OnInit() override;
  void OnShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Accept(); }

private:
  void RefreshText();
  void OnHrefClick(const std::string& target);
  void Accept();

  Ref<SceneObject> m_panel, m_btn;
  Ref<LinkImageText> m_hrefTxt;
  Ref<Text> m_txt;  // the same text without links, used to measure its height
  float m_orgin_txt_height = 0;

  REFLECT_FIELDS_FROM(Panel_PrivacyPolicyTipView, DialogWindow, m_panel, m_btn, m_hrefTxt, m_txt)
};

}  // namespace vessa
