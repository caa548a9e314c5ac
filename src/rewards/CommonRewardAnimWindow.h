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

// Rewards fly one after the other, each from its own place to the counter of its kind, which grows when it
// lands. What comes while others fly joins them. Touches go on to the window below.
class CommonRewardAnimWindow : public CounterWindow {
public:
  struct RewardItemData {
    PropType ItemType{};
    int ItemGetNum = 0;
    std::optional<int> ItemFinalNum;     // what the player has then; else what he has now
    Ref<SceneObject> ShowObj;            // a copy of it flies; else the icon of its kind
    std::optional<Vec3> ShowObjInitPos;  // in the world; else the middle of the screen
    bool NeedPlayBornAnim = false;       // it appears before it flies
  };
  // The player has the rewards already. onComplete comes when all have landed and the window goes.
  static CommonRewardAnimWindow* ShowView(std::vector<RewardItemData> rewards,
                                          std::function<void()> onComplete = {});

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void Join(std::vector<RewardItemData> rewards);
  AniPropInofComp* GetCounter(PropType type) const;  // null: nothing counts it
  void ShowCounter(PropType type, const std::vector<RewardItemData>& rewards);
  void Fly(const RewardItemData& reward, float at);
  SceneObject& MakePicture(const RewardItemData& reward);
  void Land(const RewardItemData& reward);

  Ref<AniPropInofComp> m_hint, m_token, m_bucket, m_npk;
  Ref<SceneObject> m_topPanel, m_rewardItemRoot, m_rewardItemInitPos;

  std::optional<HeldProps> m_held;
  std::map<PropType, int> m_counts;  // as the counters say
  std::vector<std::function<void()>> m_onComplete;
  std::vector<Ref<SceneObject>> m_copies;
  TweenSequenceMap m_flights;
  Sequence m_closing;

  REFLECT_FIELDS_FROM(CommonRewardAnimWindow, CounterWindow, m_hint, m_token, m_bucket, m_npk, m_topPanel,
                      m_rewardItemRoot, m_rewardItemInitPos)
};

}  // namespace vessa
