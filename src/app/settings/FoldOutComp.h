#pragma once

#include "engine/scene/LayoutItem.h"
#include "engine/scene/SceneObject.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// What folds out below a line of the settings: its height grows from nothing, and the line's arrow turns
// over. A layout around it moves the rest.
class FoldOutComp : public BaseUIComponent, public IUIComponentAnimation {
public:
  void Toggle() { SetActive(!m_isOpen, true); }
  bool IsOpen() const { return m_isOpen; }  // or on its way there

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
  // Ends what runs, with its calls, and leaves everything where it was on its way.
  void Interrupt();

  Sequence m_seq;

private:
  LayoutItem& GetItem() const { return *GetObject().Get<LayoutItem>(); }

  Ref<SceneObject> m_arrow;
  bool m_isOpen = true;

  REFLECT_FIELDS_FROM(FoldOutComp, BaseUIComponent, m_arrow)
};

}  // namespace vessa
