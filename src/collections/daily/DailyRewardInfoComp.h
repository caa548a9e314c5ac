#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/screen/BaseUIComponent.h"
#include "ui/texts/CountDownAgent.h"

namespace vessa {

// Shows the reward for painting today's picture, on the picture's card. After the reward is paid, shows the
// time until the next picture.
class DailyRewardInfoComp : public BaseUIComponent {
public:
  void SetPicUnlockDate(DateTime date);  // date of the picture on the card; DateTime() if there is none

protected:
  void OnInit() override;

private:
  void RefreshUI();
  void OnClick();

  Ref<SceneObject> m_notFinish, m_notGet, m_got;
  std::vector<Ref<Image>> m_icons;
  Ref<Text> m_count;
  Ref<Text> m_next;
  Ref<CountDownAgent> m_countDown;
  Ref<Button> m_btn;
  DateTime m_picUnlockTime;

  REFLECT_FIELDS_FROM(DailyRewardInfoComp, BaseUIComponent, m_notFinish, m_notGet, m_got, m_icons, m_count,
                      m_next, m_countDown, m_btn)
};

}  // namespace vessa
