/*
 * Holds one survey answer with its report value and selected state, which a click reverses.
 */
#pragma once

#include "analytics/DialogEvents.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// A possible answer in Panel_SamplingSurveyView. Each click selects or deselects it.
class SurveyTag : public Component {
public:
  using Result = StatisticsHelper::Resut_Act_Sampling_Survey;

  // The Button must be on the same object as this component, while m_bg and m_txt are separate
  // references.
  void OnCreated() override { Subscribe(GetObject().Get<Button>()->onClick, &SurveyTag::OnClick); }
  void Show(const std::string& textKey, Result result);
  bool IsSelected() const { return m_isSelected; }
  Result GetResult() const { return m_result; }

private:
  void OnClick() { Select(!m_isSelected); }
  void Select(bool isSelected);

  Ref<Image> m_bg;
  Ref<LocalizationAgent> m_txt;
  // Passed on unchanged from Show() to GetResult(); clicks don't affect it.
  Result m_result{};
  bool m_isSelected = false;

  REFLECT_FIELDS(SurveyTag, m_bg, m_txt)
};

}  // namespace vessa
