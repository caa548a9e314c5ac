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

// A present opens, and what was in it rises. When the player closes it, the new props fly to their counters.
class GetRewardWindow : public DialogWindow, public IPropStartWindow {
public:
  struct OpenData {
    std::string gift;  // the present, a template in ui/gifts/
    std::vector<RewardItem::RewardData> rewards;
    std::string title;  // a text's key; empty: the usual one
    std::string sound = "UI_Gift_Open";
    std::function<void()> onTake;  // the player closes it: for what is paid only then
    std::function<void()> onEnd;   // it goes, for whatever reason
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
