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

// A card comes from its place to the middle, grows and turns, and goes back there. It can also lie in a gift,
// which the player opens. A touch ends each of these shows, and does nothing else.
class Panel_CardView : public BaseWindow, public IWindowAnimation {
public:
  struct OpenData {
    // What it looks like, and where it belongs: there it lies face up already, and is hidden meanwhile.
    Ref<PlayingCard> card;
    std::string button = {};  // the key of its caption; empty: only the cross
    std::string sound = {};   // as it turns
    // The skeleton in which it lies, with "star", "idle" and "fire"; empty: it comes from its place. The
    // player opens it, and can't leave before. Another one, with "Title" behind its name, holds a text: it
    // has "start-c".
    std::string gift = {};
    std::function<void()> onOpenGift = {};
    std::function<void(bool isConfirmed)> onClose = {};  // by its button or by the cross, when it has gone
  };
  static void ShowView(Ref<const Tracked> owner, OpenData data);  // the calls end with the owner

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
  void OnTouchCard(int) { Leave(true); }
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
  Ref<PlayingCard> m_card;  // the one that moves
  bool m_isConfirmed = false;
  Sequence m_show;

  REFLECT_FIELDS_FROM(Panel_CardView, BaseWindow, m_canvasGroup_bg, m_content, m_particleObj, m_buttons,
                      m_btn, m_closeBtn, m_claminBtn, m_touch, m_btnText, m_gift, m_box_Skeletal, m_title,
                      m_title_Skeletal, m_titleTxt)
};

}  // namespace vessa
