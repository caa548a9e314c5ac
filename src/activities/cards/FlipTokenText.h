#pragma once

#include "ui/texts/LocalizationAgent.h"

namespace vessa {

struct FlipCardTokenChangedArgs;

// Shows in the text on the same object how many more cards the player can turn. An increase is animated: the
// number counts up while the text is enlarged.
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
