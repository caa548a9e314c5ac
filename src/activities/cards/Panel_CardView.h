#pragma once

#include <any>
#include <functional>
#include <string>

#include "activities/cards/PlayingCard.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/scene/Group.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Enlarges a card: it moves from its place to the middle of the screen, turns over, and moves back at the
// end. Alternatively the card lies in a gift that the player opens. A touch during an animation only skips to
// its end.
class Panel_CardView : public BaseWindow, public IWindowAnimation {
public:
  struct OpenData {
    // The card to enlarge. It must already lie face up. This window shows a copy and hides the original until
    // it closes.
    Ref<PlayingCard> card;
    std::string button = {};  // text key of the button; empty: only the close button is shown
    std::string sound = {};   // name of the sound that is played when the card turns
    // Name of the gift's skeleton, which needs the animations "star", "idle" and "fire". The player can't
    // close the window before he has opened the gift. A second skeleton, NAME + "Title", carries the title
    // and needs the animation "start-c". Empty: the card comes from its place, without a gift.
    std::string gift = {};
    std::function<void()> onOpenGift = {};
    // called after the window has closed; isConfirmed: by the button or a touch on the card
    std::function<void(bool isConfirmed)> onClose = {};
  };
  // The callbacks aren't called if the owner is null or destroyed.
  static void ShowView(Ref<const Tracked> owner, OpenData data);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnDestroyWindow() override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  Sequence& BeginShow();
  void EndShow();
  void ComeFromPlace();
  void ComeInGift();
  void OpenGift();
  void SetPlaceShown(bool isShown);
  void OnTouchCard() { Leave(true); }
  void Leave(bool isConfirmed);
  void OnStartPainting();

  Ref<Group> m_canvasGroup_bg;
  Ref<SceneObject> m_content, m_particleObj, m_buttons, m_btn, m_closeBtn, m_claminBtn, m_touch;
  Ref<LocalizationAgent> m_btnText;
  Ref<SkeletonGraphic> m_gift;
  Ref<UISkeletalAnimPlayer> m_box_Skeletal;
  Ref<SkeletonGraphic> m_title;
  Ref<UISkeletalAnimPlayer> m_title_Skeletal;
  Ref<Group> m_titleTxt;
  OpenData m_data;
  Ref<PlayingCard> m_card;  // copy of the card, which is animated
  bool m_isConfirmed = false;
  Sequence m_show;

  REFLECT_FIELDS_FROM(Panel_CardView, BaseWindow, m_canvasGroup_bg, m_content, m_particleObj, m_buttons,
                      m_btn, m_closeBtn, m_claminBtn, m_touch, m_btnText, m_gift, m_box_Skeletal, m_title,
                      m_title_Skeletal, m_titleTxt)
};

}  // namespace vessa
