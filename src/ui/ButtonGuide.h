#pragma once

#include <string>
#include <vector>

#include "ui/BasicGuidePanel.h"

namespace vessa {

// Leads the player to buttons. Each step waits until its button is there and at rest; when that goes, the
// guide ends.
//
//   ButtonGuide::Show(this, "Guide_Activity_Dig_7", {{ButtonGuide::Explain, "Guide_TopArea_0", "Find these"},
//                                                    {ButtonGuide::Touch, "block_guide_1_1", "Break a
//                                                    block"}});
class ButtonGuide : public BasicGuidePanel {
public:
  enum Way : std::int32_t {
    Explain,  // the button shines, and any touch leads on
    Touch,    // the button shines, and only a touch on it leads on; the button gets that touch
    Point     // a hand, and nothing dark; all touches count as always
  };
  struct Step {
    Way way{};
    std::string button;       // the name of its object
    std::string text;         // a key; may be empty
    bool endsBeside = false;  // a touch beside the button ends the guide too
  };

  // Once for each key; an empty one counts anew each time. It ends with its owner.
  static void Show(const Component* owner, const std::string& key, std::vector<Step> steps);
  static bool IsSeen(const std::string& key);
  static void MarkSeen(const std::string& key);  // the player knows it already

protected:
  void SetStages() override {}

private:
  REFLECT_FIELDS_FROM(ButtonGuide, BasicGuidePanel)
};

}  // namespace vessa
