#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Text.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/texts/CountDownAgent.h"

namespace vessa {

// Shows the remaining time next to an animated clock. Template: ui/CountDownComp.
class CountDownComp : public Component {
public:
  using ToText = std::function<std::string(TimeSpan)>;

  // Starts the countdown. "text" formats the remaining time; the default shows the two largest units, such as
  // "2d 3h".
  void SetEndTime(DateTime end, ToText text = {});
  // Raised when the end time has passed. If the countdown is hidden at that moment, this happens when it is
  // shown again.
  Event<> onEnd;

  void OnCreated() override;
  void OnEnabled() override;

private:
  void Show(TimeSpan rest);

  Maybe<Text> m_timeTxt;  // If missing, the Text on the same object is used.
  Maybe<UISkeletalAnimPlayer> m_clock;
  ToText m_toText;
  bool m_isRunning = false;

  REFLECT_FIELDS(CountDownComp, m_timeTxt, m_clock)
};

}  // namespace vessa
