#pragma once

#include "engine/scene/Group.h"
#include "engine/widgets/Button.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// An object that can request missing data again.
class ITryAgain {
public:
  virtual ~ITryAgain() = default;
  virtual void TryAgain() = 0;
};

// Placeholder for data that is loading, in a list or a window. If that takes long, a button appears that
// calls TryAgain() on the nearest ITryAgain above this object.
class LoadingTipComp : public ScrollViewItem {
public:
  void OnCreated() override;
  void OnEnabled() override { Wait(); }
  void OnDisabled() override { m_wait.Kill(); }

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
