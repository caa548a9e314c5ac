#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Text.h"
#include "rewards/RewardItem.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Dialog that shows which rewards the player can earn. It has no gift and no glow, so that the rewards don't
// look like already received.
class RewardPreviewWindow : public DialogWindow {
public:
  struct OpenData {
    std::string title;  // title of the dialog, already translated
    std::vector<RewardItem::RewardData> rewards;
  };
  static void ShowView(OpenData data);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject&) override { Leave(); }
  void OnClickBgMask() override { Leave(); }
  void OnAndroidBackDown() override { Leave(); }

private:
  void Leave();

  Ref<Text> m_title;
  Ref<SceneObject> m_goReward;

  REFLECT_FIELDS_FROM(RewardPreviewWindow, DialogWindow, m_title, m_goReward)
};

}  // namespace vessa
