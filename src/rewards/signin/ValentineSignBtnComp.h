#pragma once

#include "activities/common/CountDownComp.h"
#include "rewards/signin/ValentineSignDataProxy.h"

namespace vessa {

// Countdown to the end of the Valentine event, on the button that opens the event.
class ValentineSignBtnComp : public Component {
public:
  void OnFirstFrame() override { m_caption->SetEndTime(ValentineSignDataProxy::GetEnd()); }

private:
  Ref<CountDownComp> m_caption;

  REFLECT_FIELDS(ValentineSignBtnComp, m_caption)
};

}  // namespace vessa
