#include <algorithm>
#include <stdexcept>

#include "activities/cards/FlipCardActivityProxy.h"
#include "data/GlobalData.h"
#include "devtools/DebugOptions.h"

namespace vessa {

// Opens the flip card event. It needs a minimum number of active days, which is set first.
static void OpenFlipCards()
{
  constexpr int days = 6;
  FlipCardActivityProxy* const cards = FlipCardActivityProxy::Get();
  if (!cards)
    throw std::runtime_error("The player's cards aren't loaded yet");
  GlobalData::activeDayCount = std::max<int>(GlobalData::activeDayCount, days);
  cards->TotalCheck();
}

void AddCardOptions()
{
  DebugOptions::Add(
      {{DebugCategory::Base, 25, "FlipCards", "打开翻牌活动", DebugOption::Button{&OpenFlipCards}}});
}

}  // namespace vessa
