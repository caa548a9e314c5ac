#pragma once

#include "engine/scene/LayoutItem.h"
#include "engine/scene/SceneObject.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Base class for controls that fold out below a row of the settings. Their height grows from 0, and the row's
// arrow turns. The layout around them moves the other rows.
class FoldOutComp : public BaseUIComponent, public IUIComponentAnimation {
public:
  void Toggle() { SetActive(!m_isOpen, true); }
  bool IsOpen() const { return m_isOpen; }  // also true while the controls are folding out

  void EnterAnimation(std::function<void()> onFinish) override;
  void ExitAnimation(std::function<void()> onFinish) override;

protected:
  void OnBeforeShow() override;
  void OnAfterShow() override;
  void OnBeforeHide() override;
  void OnAfterHide() override;

  virtual float GetContentHeight() = 0;
  float GetHeight() const { return GetItem().GetPreferredSize().y; }
  void SetHeight(float height) { GetItem().SetPreferredSize({-1, height}); }
  Motion HeightTo(float height);
  // Ends the running animation and calls its callbacks, but keeps the present height and the arrow's present
  // rotation.
  void Interrupt();

  Sequence m_seq;

private:
  LayoutItem& GetItem() const { return *GetObject().Get<LayoutItem>(); }

  Ref<SceneObject> m_arrow;
  bool m_isOpen = true;

  REFLECT_FIELDS_FROM(FoldOutComp, BaseUIComponent, m_arrow)
};

}  // namespace vessa
