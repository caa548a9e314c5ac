#pragma once

#include "ui/texts/LocalizationAgent.h"

namespace vessa {

struct FlipCardTokenChangedArgs;

// Beside a text: how many cards the player can still turn. It grows while it counts up.
class FlipTokenText : public Component {
public:
  void SetActivity(int activityId);

  void OnCreated() override;
  void OnEnabled() override;

private:
  void Show(int count);
  void OnTokenChanged(const FlipCardTokenChangedArgs& args);

  int m_activityId = -1;
  Sequence m_counting;

  REFLECT_FIELDS(FlipTokenText)
};

}  // namespace vessa
