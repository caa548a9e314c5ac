#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "data/HeldProps.h"
#include "data/Props.h"
#include "rewards/AniPropInofComp.h"
#include "rewards/CounterWindow.h"
#include "ui/screen/TweenSequenceMap.h"

namespace vessa {

// Lets rewards fly one after the other, each from its own position to the counter of its type, whose number
// then increases. Rewards that are added during the animation join it. Touches reach the window below.
class CommonRewardAnimWindow : public CounterWindow {
public:
  struct RewardItemData {
    PropType ItemType{};
    int ItemGetNum = 0;
    // Number on the counter after this reward; default: the number before it plus ItemGetNum.
    std::optional<int> ItemFinalNum;
    Ref<SceneObject> ShowObj;            // object whose copy flies; default: the icon of the type
    std::optional<Vec3> ShowObjInitPos;  // start in world coordinates; default: the middle of the screen
    bool NeedPlayBornAnim = false;       // true: the icon fades in before it flies
  };
  // Only shows the rewards; the player must already have them. onComplete is called when the window closes,
  // usually after the last reward has arrived.
  static CommonRewardAnimWindow* ShowView(std::vector<RewardItemData> rewards,
                                          std::function<void()> onComplete = {});

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void Join(std::vector<RewardItemData> rewards);
  AniPropInofComp* GetCounter(PropType type) const;  // null if there is no counter for this type
  void ShowCounter(PropType type, const std::vector<RewardItemData>& rewards);
  void Fly(const RewardItemData& reward, float at);
  SceneObject& MakePicture(const RewardItemData& reward);
  void Land(const RewardItemData& reward);

  Ref<AniPropInofComp> m_hint, m_token, m_bucket, m_npk;
  Ref<SceneObject> m_topPanel, m_rewardItemRoot, m_rewardItemInitPos;

  std::optional<HeldProps> m_held;
  std::map<PropType, int> m_counts;  // numbers shown on the counters
  std::vector<std::function<void()>> m_onComplete;
  std::vector<Ref<SceneObject>> m_copies;
  TweenSequenceMap m_flights;
  Sequence m_closing;

  REFLECT_FIELDS_FROM(CommonRewardAnimWindow, CounterWindow, m_hint, m_token, m_bucket, m_npk, m_topPanel,
                      m_rewardItemRoot, m_rewardItemInitPos)
};

}  // namespace vessa
