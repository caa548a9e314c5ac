#pragma once

#include "engine/Text.h"
#include "ui/BaseUIComponent.h"

namespace vessa {

// Stamps a few words onto something that is done. They go by themselves.
class FinishAniComp : public BaseUIComponent {
public:
  void SetBeforeAni();  // ready to begin
  Sequence PlayAni();   // two seconds

protected:
  void OnInit() override { Reset(); }

private:
  void Reset() { ShowParts(false, false); }
  void ShowParts(bool tip, bool particle);

  Ref<Text> m_tip;
  Maybe<SceneObject> m_particle;

  REFLECT_FIELDS_FROM(FinishAniComp, BaseUIComponent, m_tip, m_particle)
};

}  // namespace vessa
