#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "ui/guides/BasicGuidePanel.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Leads the player to one button after the other. Each step waits until its button is visible, at rest and
// not covered. If the button disappears or is covered while the step is shown, the guide ends.
//
//   ButtonGuide::Show(this, "Guide_Activity_Dig_7", {{ButtonGuide::Explain, "Guide_TopArea_0", "Find these"},
//                                                    {ButtonGuide::Touch, "block_1_1", "Break a block"}});
class ButtonGuide : public BasicGuidePanel {
public:
  enum Way : std::int32_t {
    Explain,  // highlights the button; any touch continues the guide
    // highlights the button; only a touch on the button continues the guide, and the button receives it
    Touch,
    Point  // shows a hand, but no dark layer; all touches work as usual
  };
  // How the hand that points to the button moves.
  enum Move : std::int32_t {
    Tap,
    PullList,  // pulls up the list above the button
    PullUp,    // pulls up the button itself
    NudgeUp    // like PullUp, but a shorter movement, for buttons with another one close above
  };
  struct Step {
    Way way{};
    std::string button;       // name of the button's object
    std::string text;         // key of the text; empty: no text
    bool endsBeside = false;  // whether a touch beside the button also ends the guide
    Move move{};
    // If true, the hand only reaches the button's lower edge and the text stands far below, so neither covers
    // the button's caption or its neighbours.
    bool fromBelow = false;
  };

  // Shows a guide once for each key. With an empty key, the guide is shown each time. Once its owner is
  // destroyed, no further step appears. The owner may be null.
  static void Show(const Tracked* owner, const std::string& key, std::vector<Step> steps);
  static bool IsSeen(const std::string& key);
  // Stores that the player knows the button already, so that the guide won't be shown.
  static void MarkSeen(const std::string& key);
  // Ends a guide that only points with a hand. Guides hold back all pop-ups, so this makes room for something
  // that the player has asked for.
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
