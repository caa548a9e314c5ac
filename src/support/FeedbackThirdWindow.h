#pragma once

#include <variant>

#include "engine/widgets/ScrollArea.h"
#include "support/HelpPage.h"

namespace vessa {

// The page of the help centre with an answer, which consists of texts and pictures.
class FeedbackThirdWindow : public HelpPage {
public:
  static void ShowView(const FAQEntry& answer);
  // Splits an answer into texts and the numbers of pictures: "A<img_2>B" gives "A", 2 and "B".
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
