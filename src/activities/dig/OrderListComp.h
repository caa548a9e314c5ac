#pragma once

#include <vector>

#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa::dig {

// A board in the strip of all: ui/DigStep.
class OrderListItemComp : public Component {
public:
  enum class OderStatus : std::int32_t { locked, unlock, completed };

  void SetNumber(int number);
  void SetStatus(OderStatus status);
  void AddComplete(Sequence& sequence, float at);  // until 0.46 s later
  void AddUnlock(Sequence& sequence, float at);    // until 0.5 s later

private:
  Ref<SceneObject> m_lockObj, m_unlockObj, m_finishObj;
  Ref<Text> m_title, m_title_cur;

  REFLECT_FIELDS(OrderListItemComp, m_lockObj, m_unlockObj, m_finishObj, m_title, m_title_cur)
};

// The strip of all boards, with the way that is done. It scrolls where they are many.
class OrderListComp : public Component {
public:
  void SetCount(int boards);
  void Show(int level);  // and brings it into the middle
  // From one board to the next.
  Sequence PlayNext(int level);

private:
  float GetProgress(int level) const;
  void SetProgress(float progress);
  float GetPositionOf(int level) const;
  void SetStatuses(int level);

  Ref<ScrollArea> m_view;
  Ref<SceneObject> m_steps, m_prgressBar, m_prgressIcon;
  bool m_lags = false;  // the way is one board behind, and full only after the last
  std::vector<Ref<OrderListItemComp>> m_items;

  REFLECT_FIELDS(OrderListComp, m_view, m_steps, m_prgressBar, m_prgressIcon, m_lags)
};

}  // namespace vessa::dig
