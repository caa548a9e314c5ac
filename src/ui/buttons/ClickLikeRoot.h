#pragma once

#include "engine/widgets/Text.h"
#include "sdk/CallbackSlot.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

// Like button. A click only calls btnHandler with the present state. The handler decides what happens and
// calls SetPraise().
class ClickLikeRoot : public Component {
public:
  void SetPraise(bool isPraise, bool isAni);
  void Show() { GetObject().SetActive(true); }
  void Hide() { GetObject().SetActive(false); }

  CallbackSlot<bool> btnHandler;

  void OnCreated() override;

protected:
  virtual void SetLikeTxt(bool praise);
  virtual void SetLikeDisplay(bool praise, bool effect);
  virtual void OnAfterBtnClick() {}

private:
  void OnBtnClick();

  Ref<ScaleButton> m_btn;
  Maybe<Text> m_lb_count;
  Maybe<SceneObject> m_likeObj, m_disLikeObj;
  Maybe<UISkeletalAnimPlayer> m_EffectObj;
  bool m_isPraise = false;

  REFLECT_FIELDS(ClickLikeRoot, m_btn, m_lb_count, m_likeObj, m_disLikeObj, m_EffectObj)
};

}  // namespace vessa
