/*
 * Fills a survey answer and colours it by its state; Show() deselects it, so a reused tag starts
 * unselected.
 */
#include "app/SurveyTag.h"

namespace vessa {

void SurveyTag::Show(const std::string& textKey, Result result)
{
  m_txt->SetText(textKey);
  m_result = result;
  Select(false);
  GetObject().SetActive(true);
}

void SurveyTag::Select(bool isSelected)
{
  m_isSelected = isSelected;
  m_bg->SetStyleColor(isSelected ? "text" : "raised");
  m_txt->GetObject().Get<Text>()->SetStyleColor(isSelected ? "background" : "text");
}

}  // namespace vessa
