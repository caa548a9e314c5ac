#pragma once

#include "engine/widgets/Text.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Stamps a few words onto something that is finished. The words disappear by themselves.
class FinishAniComp : public BaseUIComponent {
public:
  void SetBeforeAni();  // shows the first moment of the animation, in which the words are still transparent
  Sequence PlayAni();   // plays the animation, which takes two seconds

protected:
  void OnInit() override { Reset(); }

private:
  enum class Parts : std::int32_t { None, Words, WordsAndSparks };

  void Reset() { ShowParts(Parts::None); }
  void ShowParts(Parts parts);

  Ref<Text> m_tip;
  Maybe<SceneObject> m_particle;

  REFLECT_FIELDS_FROM(FinishAniComp, BaseUIComponent, m_tip, m_particle)
};

}  // namespace vessa
