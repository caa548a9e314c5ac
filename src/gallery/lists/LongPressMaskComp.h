#pragma once

#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/screen/BaseUIComponent.h"
#include "ui/screen/FullViewTimer.h"
#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

// Opens over a thumbnail after a long press: a heart, and a button that blocks the picture. One at a time.
class LongPressMaskComp : public BaseUIComponent {
public:
  using BaseUIComponent::Show;
  void Show(PicViewType viewType, const std::string& picName);
  // For each list that scrolls, with its content's positions.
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

  std::string m_picName;  // while it is open
  PicViewType m_picViewType{};
  bool m_islike = false;  // when it opened
  Sequence m_tween;

  REFLECT_FIELDS_FROM(LongPressMaskComp, BaseUIComponent, m_content, m_btnsRoot, m_unlikeBtn, m_blockBtn,
                      m_likeObj, m_unlikeObj, m_likeAni, m_skeletalPlayer)
};

// Teaches the long press, once, on one picture of the gallery. It counts when the picture has been in view
// with it.
class LongPressGuideComp : public BaseUIComponent {
public:
  void SetPicName(const std::string& pic, Ref<IPictureWindowAgent> window = {});
  // Hides the hint that is shown. An empty name: no other picture shows it either.
  static void SetCurrentGuidePic(const std::string& picName);
  // After a painting; the picture shows the hint if the player doesn't know the gesture yet.
  static void CheckToSetLongPressGuidePic(const std::string& picture);

protected:
  void OnInit() override;
  void OnAfterShow() override;
  void OnAfterHide() override;

private:
  void CheckSelf();
  void OnGuidePicChanged(const LongPressGuidePicChangedArgs&) { CheckSelf(); }
  void OnSeen(const std::size_t&);

  Ref<UISkeletalAnimPlayer> m_skeletalPlayer;
  std::string m_picName;
  Ref<IPictureWindowAgent> m_window;
  Ref<FullViewTimer> m_timer;

  REFLECT_FIELDS_FROM(LongPressGuideComp, BaseUIComponent, m_skeletalPlayer)
};

}  // namespace vessa
