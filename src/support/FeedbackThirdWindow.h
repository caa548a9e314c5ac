#pragma once

#include <variant>

#include "engine/widgets/ScrollArea.h"
#include "support/HelpPage.h"

namespace vessa {

// An answer: texts and pictures below one another.
class FeedbackThirdWindow : public HelpPage {
public:
  static void ShowView(const FAQEntry& answer);
  // "A<img_2>B" is the text A, the picture 2 and the text B.
  static std::vector<std::variant<std::string, int>> SlicedFAQString(std::string_view text);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void AddText(const std::string& text);
  void AddPicture(const std::string& file);
  void Clear();

  Ref<Text> m_mainTitle, m_subTitle;
  Ref<ScrollArea> m_rtScroll;
  Ref<SceneObject> m_trObjRoot, m_goTextTemplate, m_goImageTemplate;

  REFLECT_FIELDS_FROM(FeedbackThirdWindow, HelpPage, m_mainTitle, m_subTitle, m_rtScroll, m_trObjRoot,
                      m_goTextTemplate, m_goImageTemplate)
};

}  // namespace vessa
