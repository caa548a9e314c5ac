#pragma once

#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Shows the questions of a survey: one line is centred, several lines are aligned to the left. An empty key
// keeps the present text.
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
