#pragma once

#include <optional>

#include "app/SmartPictureComp.h"
#include "rewards/signin/SignRewardItemBase.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

// Day 7 and day 14: a tower with a chest, which tells nothing before. The chest opens, a window shows what
// was in it, and the day is signed when the player closes that. The pictures that he has won there hang on
// the tower.
class SignSpecialRewardItem : public SignRewardItemBase {
public:
  void OnCreated() override;
  void Refresh(const SignDayConfig& day, const RoundData& round) override;
  void GetReward(int dayOrder, const PlayerRewards& reward) override;
  void Clear() override;

private:
  static void ShowPicture(SmartPictureComp& frame, const std::string& picName);
  void ShowRewardWindow(int dayOrder, const PlayerRewards& reward);
  void PaintFirst() { Paint(*m_first); }
  void PaintSecond() { Paint(*m_second); }
  static void Paint(const SmartPictureComp& frame);

  Ref<SceneObject> m_goIdle, m_goPicture;
  Ref<UISkeletalAnimPlayer> m_skeletal;
  Ref<SmartPictureComp> m_first, m_second;

  std::optional<TopMask> m_mask;
  Sequence m_opening;

  REFLECT_FIELDS_FROM(SignSpecialRewardItem, SignRewardItemBase, m_goIdle, m_goPicture, m_skeletal, m_first,
                      m_second)
};

}  // namespace vessa
