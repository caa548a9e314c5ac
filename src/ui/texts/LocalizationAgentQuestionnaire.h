#pragma once

#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// For the questions of a survey: short ones stand in the middle, those of several lines begin at the left. An
// empty one changes nothing.
class LocalizationAgentQuestionnaire : public LocalizationAgent {
public:
  using LocalizationAgent::SetText;
  void SetText(const std::string& prefix, const std::string& textKey, const std::string& suffix,
               std::vector<std::string> args = {}) override;

protected:
  std::string Compose(const std::string& localized) const override;

  REFLECT_FIELDS_FROM(LocalizationAgentQuestionnaire, LocalizationAgent)
};

}  // namespace vessa
