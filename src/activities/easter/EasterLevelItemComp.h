#pragma once

#include "activities/easter/EggPicture.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/widgets/Button.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// One scene of the Easter event, shown as a window of a house with closed or open shutters. Template:
// ui/EasterLevelItem.
class EasterLevelItemComp : public Component {
public:
  // "egg" is the egg that the player has decorated; null if there is none.
  void SetData(const EasterActivityLevelData& level, const EasterGameRecord* egg);
  // Plays the opening of the shutters. Call SetData() with the unlocked level before, because the scene is
  // visible behind them.
  void PlayUnlockAnim();
  void ShowTime();  // updates the remaining time until the scene unlocks
  EasterActivityLevelStatus GetStatus() const { return m_level.status; }

  Event<int> onTouch;  // raised when the scene is touched; argument: ID of the scene, 1 to 4

  void OnCreated() override;

private:
  void Refresh();
  void OnClick() { onTouch.Raise(m_level.id); }

  Ref<Button> m_btn;
  Ref<EggPicture> m_rawImage;
  Ref<SceneObject> m_imageComp, m_lockedObj, m_adTag, m_canUnLockedObj, m_unlockedObj, m_newTag, m_blossoms;
  Ref<SceneObject> m_light;
  Ref<UISkeletalAnimPlayer> m_skeletalPlayer, m_skeletalPlayer_light;
  Ref<ImgEgg_AlphaCut> m_paleEgg;
  Ref<LocalizationAgent> m_timeText;
  EasterActivityLevelData m_level;
  Sequence m_opening;

  REFLECT_FIELDS(EasterLevelItemComp, m_btn, m_rawImage, m_imageComp, m_lockedObj, m_adTag, m_canUnLockedObj,
                 m_unlockedObj, m_newTag, m_blossoms, m_light, m_skeletalPlayer, m_skeletalPlayer_light,
                 m_paleEgg, m_timeText)
};

// A gift that the player gets for opening a scene. Template: ui/EasterGiftItem.
class EasterGiftItemComp : public Component {
public:
  void SetData(const EasterActivityGiftInfo& gift);

  void OnCreated() override;

private:
  void OnClick();

  Ref<Button> m_btn;
  Ref<SceneObject> m_gotObj;
  Ref<UISkeletalAnimPlayer> m_gift;
  EasterActivityGiftInfo m_info;

  REFLECT_FIELDS(EasterGiftItemComp, m_btn, m_gotObj, m_gift)
};

}  // namespace vessa
