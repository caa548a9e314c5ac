#pragma once

#include "framework/events/Opening.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/screen/BaseUIComponent.h"
#include "ui/screen/FullViewTimer.h"
#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

// Opens over a thumbnail after a long press. It has a heart to like the picture and, in the gallery, a button
// to block a picture that isn't liked. Only one is open at a time.
class LongPressMaskComp : public BaseUIComponent {
public:
  using BaseUIComponent::Show;
  void Show(PicViewType viewType, const std::string& picName);
  // Hides the open mask when a list scrolls. lastPos and curPos are the last and the present position of the
  // list's content.
  static void CheckHideMaskWhenListScrolling(Vec2 lastPos, Vec2 curPos);

protected:
  void OnInit() override;
  void OnBeforeShow() override;
  void OnBeforeHide() override;

private:
  void OnContentClick() { Hide(); }
  void OnUnlikeClick();
  void OnBlockBtnClick();
  void ShowButtons();
  void PlayAni(bool like, std::function<void()> onfinish);

  Ref<Button> m_content;
  Ref<SceneObject> m_btnsRoot;
  Ref<ScaleButton> m_unlikeBtn, m_blockBtn;
  Ref<SceneObject> m_likeObj, m_unlikeObj;
  Ref<SceneObject> m_likeAni;
  Ref<UISkeletalAnimPlayer> m_skeletalPlayer;

  std::string m_picName;  // name of the picture below the mask; empty while the mask is hidden
  PicViewType m_picViewType{};
  bool m_islike = false;  // whether the player liked the picture when the mask opened
  Sequence m_tween;

  REFLECT_FIELDS_FROM(LongPressMaskComp, BaseUIComponent, m_content, m_btnsRoot, m_unlikeBtn, m_blockBtn,
                      m_likeObj, m_unlikeObj, m_likeAni, m_skeletalPlayer)
};

// Hint that teaches the long press, once, on one picture of a list. It counts as shown when it has been
// visible for a second.
class LongPressGuideComp : public BaseUIComponent {
public:
  void SetPicName(const std::string& pic, Ref<IPictureWindowAgent> window = {});
  // Hides the present hint and selects the picture that shows the next one. An empty name selects none.
  static void SetCurrentGuidePic(const std::string& picName);
  // Called after painting. Selects the picture for the hint from the player's second day on, unless he has
  // seen the hint or used a long press before.
  static void CheckToSetLongPressGuidePic(const std::string& picture);

protected:
  void OnInit() override;
  void OnAfterShow() override;
  void OnAfterHide() override;

private:
  void CheckSelf();
  void OnSeen();

  Ref<UISkeletalAnimPlayer> m_skeletalPlayer;
  std::string m_picName;
  Ref<IPictureWindowAgent> m_window;
  Ref<FullViewTimer> m_timer;

  REFLECT_FIELDS_FROM(LongPressGuideComp, BaseUIComponent, m_skeletalPlayer)
};

}  // namespace vessa
