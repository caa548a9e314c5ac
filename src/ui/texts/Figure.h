#pragma once

#include "engine/widgets/Text.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Shows a number and, in a separate text, the words that belong to it: "1", "Day with Vessa".
class Figure : public Component {
public:
  void Show(const std::string& number)
  {
    m_figure->SetText(number);
    m_label->SetText(std::string(m_label->GetTextKey()), {number});
  }

private:
  Ref<Text> m_figure;
  Ref<LocalizationAgent> m_label;

  REFLECT_FIELDS(Figure, m_figure, m_label)
};

}  // namespace vessa
