#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Text.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/texts/CountDownAgent.h"

namespace vessa {

// How long something lasts, beside a clock: ui/CountDownComp.
class CountDownComp : public Component {
public:
  using ToText = std::function<std::string(TimeSpan)>;

  // "text" turns the rest into words; without one it is the two largest parts of it, as "2d 3h".
  void SetEndTime(DateTime end, ToText text = {});
  Event<> onEnd;  // once for each end that passes while it shows

  void OnCreated() override;
  void OnEnabled() override;

private:
  void Show(TimeSpan rest);

  Maybe<Text> m_timeTxt;  // without one it is the text beside this
  Maybe<UISkeletalAnimPlayer> m_clock;
  ToText m_toText;
  bool m_isRunning = false;

  REFLECT_FIELDS(CountDownComp, m_timeTxt, m_clock)
};

}  // namespace vessa
