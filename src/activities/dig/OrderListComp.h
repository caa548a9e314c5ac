#pragma once

#include <vector>

#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa::dig {

// One board in the OrderListComp, shown as locked, current or completed. Template: ui/DigStep.
class OrderListItemComp : public Component {
public:
  enum class OderStatus : std::int32_t { locked, unlock, completed };

  void SetNumber(int number);
  void SetStatus(OderStatus status);
  // Adds an animation of 0.46 s that shows the board as completed.
  void AddComplete(Sequence& sequence, float at);
  // Adds an animation of 0.5 s that shows the board as the current one.
  void AddUnlock(Sequence& sequence, float at);

private:
  Ref<SceneObject> m_lockObj, m_unlockObj, m_finishObj;
  Ref<Text> m_title, m_title_cur;

  REFLECT_FIELDS(OrderListItemComp, m_lockObj, m_unlockObj, m_finishObj, m_title, m_title_cur)
};

// Horizontal list of all boards with a progress bar. It scrolls if there are many boards.
class OrderListComp : public Component {
public:
  void SetCount(int boards);
  void Show(int level);  // shows this board as the current one, and scrolls to centre it
  // Animates the step from the board "level" to the next one.
  Sequence PlayNext(int level);

private:
  float GetProgress(int level) const;
  void SetProgress(float progress);
  float GetPositionOf(int level) const;
  void SetStatuses(int level);

  Ref<ScrollArea> m_view;
  Ref<SceneObject> m_steps, m_prgressBar, m_prgressIcon;
  bool m_lags = false;  // true: the progress bar ends at the last finished board instead of the current one
  std::vector<Ref<OrderListItemComp>> m_items;

  REFLECT_FIELDS(OrderListComp, m_view, m_steps, m_prgressBar, m_prgressIcon, m_lags)
};

}  // namespace vessa::dig
