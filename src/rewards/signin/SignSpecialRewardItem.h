#pragma once

#include <optional>

#include "rewards/signin/SignRewardItemBase.h"
#include "ui/BasePictureComp_New.h"
#include "ui/Panel_TopMaskWindow.h"
#include "ui/UISkeletalAnimPlayer.h"

namespace vessa {

// Day 7 and day 14: a tower with a chest. The chest opens, a window shows what was in it, and the day is
// signed when the player closes that. The pictures that he has won there hang on the tower.
class SignSpecialRewardItem : public SignRewardItemBase {
public:
  void OnCreated() override;
  void Refresh(const SignDayConfig& day, const RoundData& round) override;
  void GetReward(int dayOrder, const SignDayRewardData& reward) override;
  void Clear() override;

private:
  void ShowRewardWindow(int dayOrder, const SignDayRewardData& reward);
  void PaintFirst() { Paint(0); }
  void PaintSecond() { Paint(1); }
  void Paint(std::size_t picture) const;

  Ref<SceneObject> m_goReward, m_goIdle, m_goPicture;
  Ref<UISkeletalAnimPlayer> m_skeletal;
  Ref<BasePictureComp_New> m_first, m_second;

  std::vector<std::string> m_pics;  // that hang there
  std::optional<TopMask> m_mask;
  Sequence m_opening;

  REFLECT_FIELDS_FROM(SignSpecialRewardItem, SignRewardItemBase, m_goReward, m_goIdle, m_goPicture,
                      m_skeletal, m_first, m_second)
};

}  // namespace vessa
