#include "ui/buttons/ButtonManager.h"

#include "engine/base/Clock.h"
#include "ui/buttons/ScaleButton.h"

namespace vessa {

void ButtonManager::AddClickInterval(Button& button, float interval)
{
  button.BlockFor(interval);
}

void ButtonManager::AddLongPressItem(ScaleButton& button, float time)
{
  RemoveLongPressItem(button);
  m_longPressBtnList.push_back({.btn = &button, .interval = time});
}

void ButtonManager::RemoveLongPressItem(ScaleButton& button)
{
  std::erase_if(m_longPressBtnList,
                [&](const PressBtnItem& item) { return !item.btn || item.btn.Get() == &button; });
}

void ButtonManager::OnFrame()
{
  std::vector<Ref<ScaleButton>> due;
  for (PressBtnItem& item : m_longPressBtnList) {
    item.timer += Clock::RealFrameTime();
    if (item.timer >= item.interval)
      due.push_back(item.btn);
  }
  for (const Ref<ScaleButton>& button : due) {
    if (!button)
      continue;
    RemoveLongPressItem(*button);
    button->OnTriggerLongPress();
  }
}

}  // namespace vessa
