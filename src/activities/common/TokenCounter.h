#pragma once

#include <functional>

#include "activities/common/ActivityMemoryData.h"
#include "engine/animation/StatePlayer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Shows how many tokens of an event the player has, with a button to get more. Template: ui/TokenCounter.
class TokenCounter : public Component {
public:
  // Shows the result of getCount now and after each Store() of the event. While Panel_GetTokens is open the
  // number doesn't change; the earned tokens fly in when the sheet has closed.
  void Follow(ActivityMemoryData& data, std::function<int()> getCount);
  int CountOwned() const { return m_getCount ? m_getCount() : 0; }

  // Shows this number; above 999 as "999+", unless the template sets isWhole. Stops a running FlyIn()
  // animation.
  void SetCount(int count);
  // Plays an animation in which the gained number, such as "+3", flies into the counter. The counter changes
  // when the animation arrives.
  void FlyIn(int gained);
  void SetRedTip(bool isShown) { m_redTip->SetActive(isShown); }
  void SetCanAdd(bool canAdd) { m_addProp_btn->GetObject().SetActive(canAdd); }
  SceneObject& GetIcon() const { return *m_icon; }

  Event<> onAdd;  // raised when the player touches the plus button

  void OnCreated() override;

private:
  void Refresh();
  void OnClickAdd() { onAdd.Raise(); }

  Ref<SceneObject> m_icon, m_redTip;
  Ref<Text> m_propCount, m_gain;
  Ref<Button> m_addProp_btn;
  bool m_isWhole = false;
  Ref<ActivityMemoryData> m_data;
  std::function<int()> m_getCount;
  int m_count = 0;
  int m_next = 0;  // number to show when the FlyIn() animation arrives
  Sequence m_landing;

  REFLECT_FIELDS(TokenCounter, m_icon, m_redTip, m_propCount, m_gain, m_addProp_btn, m_isWhole)
};

}  // namespace vessa
