#pragma once

#include "support/HelpPage.h"

namespace vessa {

// The page of the help centre with the questions of one category.
class FeedbackSecondWindow : public HelpPage {
public:
  static void ShowView(const FAQEntry& category);

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  Ref<Text> m_title;
  Ref<ReuseScrollRect> m_scrollMenu;

  REFLECT_FIELDS_FROM(FeedbackSecondWindow, HelpPage, m_title, m_scrollMenu)
};

}  // namespace vessa
