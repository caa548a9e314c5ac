#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/HeldProps.h"
#include "rewards/IPropStartWindow.h"
#include "rewards/RewardItem.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shows a gift that opens, with the rewards that rise out of it. When the player closes the window, new
// hints, tokens and buckets fly to their counters.
class GetRewardWindow : public DialogWindow, public IPropStartWindow {
public:
  struct OpenData {
    std::string gift;  // name of the gift's template in ui/gifts/; empty: the default one
    std::vector<RewardItem::RewardData> rewards;
    std::string title;  // text key or translated text; empty: the default title
    std::string sound = "UI_Gift_Open";
    // Called when the player closes the window. Use it for rewards that are paid only then.
    std::function<void()> onTake;
    std::function<void()> onEnd;  // called when the window closes for any reason
  };
  static GetRewardWindow* ShowView(OpenData data);

  SceneObject* GetStartRect(PropType type) override;
  void OnStartAni(PropType type) override;

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject&) override { Take(); }
  void OnClickBgMask() override { Take(); }
  void OnAndroidBackDown() override { Take(); }
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

protected:
  void Take();

private:
  void ShowReward(const RewardItem::RewardData& data, int index);

  Ref<SceneObject> m_giftRoot, m_goReward;
  Ref<LocalizationAgent> m_title;

  OpenData m_data;
  bool m_isTaken = false;
  std::optional<HeldProps> m_held;
  Sequence m_closing;

  REFLECT_FIELDS_FROM(GetRewardWindow, DialogWindow, m_giftRoot, m_goReward, m_title)
};

}  // namespace vessa
