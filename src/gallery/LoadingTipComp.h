#pragma once

#include "engine/Button.h"
#include "engine/Group.h"
#include "ui/ScrollViewItem.h"

namespace vessa {

// Stands in for a list that is on its way. If that takes long, it says so and offers to try again.
class LoadingTipComp : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override { m_wait.Kill(); }

private:
  void Wait();
  void OnClick();

  Ref<SceneObject> m_spinner;
  Ref<Group> m_lost;
  Ref<Button> m_tryAgain;
  Sequence m_wait;

  REFLECT_FIELDS_FROM(LoadingTipComp, ScrollViewItem, m_spinner, m_lost, m_tryAgain)
};

}  // namespace vessa
