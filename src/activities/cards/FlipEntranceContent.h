#pragma once

#include "activities/cards/FlipCardRecords.h"
#include "ui/texts/CountDownAgent.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Card between the gallery's pictures that opens the flip card event.
class FlipEntranceContent : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  void Refresh();
  void ShowTimeTxt(TimeSpan rest) const;
  void OnClick();

  Ref<LocalizationAgent> m_title, m_desTxt;
  Ref<Text> m_timeTxt;
  Ref<CountDownAgent> m_countDown;

  REFLECT_FIELDS(FlipEntranceContent, m_title, m_desTxt, m_timeTxt)
};

}  // namespace vessa
