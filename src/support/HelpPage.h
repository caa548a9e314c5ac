#pragma once

#include "app/settings/SettingsPage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "support/FAQMgr.h"
#include "ui/lists/ReuseScrollRect.h"

namespace vessa {

// Base class for the pages of the help centre.
class HelpPage : public SettingsPage {
public:
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;

  REFLECT_FIELDS_FROM(HelpPage, SettingsPage)
};

// A row in a list of the help centre: a category with its icon and number of questions, or a question.
class FeedbackScrollItem : public ReuseScrollRectItem {
public:
  struct ShowData {
    FAQEntry LevelData;
    std::function<void()> BtnClick;
  };
  // Replaces the rows of the list and scrolls to its top.
  static void Fill(ReuseScrollRect& list, const std::vector<ShowData>& lines);
  static ShowData ForCategory(const FAQEntry& category);
  static ShowData ForQuestion(const FAQEntry& question);

  void OnInit() override;
  void OnRefresh(int index, const std::any& data) override;

private:
  void OnClick();

  Ref<Text> m_textTitle, m_textTitleNormal, m_count;
  Ref<Image> m_picture;
  Ref<Button> m_button;
  std::function<void()> m_onClick;

  REFLECT_FIELDS_FROM(FeedbackScrollItem, ReuseScrollRectItem, m_textTitle, m_textTitleNormal, m_count,
                      m_picture, m_button)
};

}  // namespace vessa
