#pragma once

#include <functional>

#include "activities/common/ActivityMemoryData.h"
#include "engine/animation/StatePlayer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// What the player can spend in an event, and the way to more: ui/TokenCounter.
class TokenCounter : public Component {
public:
  // From now on it shows how much the player has, also after each Store(). What a sheet of ways to earn
  // brings flies in when that has gone.
  void Follow(ActivityMemoryData& data, std::function<int()> getCount);
  int CountOwned() const { return m_getCount ? m_getCount() : 0; }

  // Shows "999+" above 999, unless its template wants the whole number. What still flies is home with this.
  void SetCount(int count);
  // "+3" appears and flies in, and only then the counter grows by it.
  void FlyIn(int gained);
  void SetRedTip(bool isShown) { m_redTip->SetActive(isShown); }
  void SetCanAdd(bool canAdd) { m_addProp_btn->GetObject().SetActive(canAdd); }
  SceneObject& GetIcon() const { return *m_icon; }

  Event<> onAdd;  // the player wants more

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
  int m_next = 0;  // when what flies has landed
  Sequence m_landing;

  REFLECT_FIELDS(TokenCounter, m_icon, m_redTip, m_propCount, m_gain, m_addProp_btn, m_isWhole)
};

}  // namespace vessa
