#pragma once

#include <optional>

#include "app/SmartPictureComp.h"
#include "rewards/signin/SignRewardItemBase.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

// Day 7 or 14 in the SignWindow: a tower with a chest that hides its reward. The reward is paid when the
// player closes the window that shows it. Won pictures then hang on the tower.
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
