#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "ui/guides/BasicGuidePanel.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Leads the player to buttons. Each step waits until its button is there, at rest and within reach; when that
// changes, the guide ends.
//
//   ButtonGuide::Show(this, "Guide_Activity_Dig_7", {{ButtonGuide::Explain, "Guide_TopArea_0", "Find these"},
//                                                    {ButtonGuide::Touch, "block_1_1", "Break a block"}});
class ButtonGuide : public BasicGuidePanel {
public:
  enum Way : std::int32_t {
    Explain,  // the button shines, and any touch leads on
    Touch,    // the button shines, and only a touch on it leads on; the button gets that touch
    Point     // a hand, and nothing dark; all touches count as always
  };
  // What the hand does.
  enum Move : std::int32_t {
    Tap,
    PullList,  // it pulls up what lies above the button
    PullUp,    // it pulls up the thing itself
    NudgeUp    // the same, no further than needed: another button stands close above
  };
  struct Step {
    Way way{};
    std::string button;       // the name of its object
    std::string text;         // a key; may be empty
    bool endsBeside = false;  // a touch beside the button ends the guide too
    Move move{};
    bool fromBelow = false;  // the hand only reaches its lower edge, and the text stands well below that: so
                             // both leave the button's caption and its neighbours alone
  };

  // Once for each key; an empty one counts anew each time. It ends with its owner.
  static void Show(const Tracked* owner, const std::string& key, std::vector<Step> steps);
  static bool IsSeen(const std::string& key);
  static void MarkSeen(const std::string& key);  // the player knows it already
  // A hand that points makes room for what the player has asked for, as it holds back all pop-ups.
  static void GiveWay();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnLateUpdate() override;

protected:
  void SetStages() override;

private:
  enum class Outcome : std::int32_t { None, Next, End };
  static Routine Lead(std::string key, std::vector<Step> steps);
  void Leave(Outcome outcome);
  void OnTouch(bool onTarget);
  void OnTouchButton() { Leave(Outcome::Next); }
  void PlaceParts();

  Ref<SceneObject> m_tip, m_hand;
  Ref<LocalizationAgent> m_text;
  Step m_wanted;
  Ref<SceneObject> m_target;
  Ref<Button> m_touched;
  Outcome m_outcome{};
  std::optional<PopUpPause> m_popUpPause;

  REFLECT_FIELDS_FROM(ButtonGuide, BasicGuidePanel, m_tip, m_hand, m_text)
};

}  // namespace vessa
