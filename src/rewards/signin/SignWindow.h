#pragma once

#include "rewards/IPropStartWindow.h"
#include "rewards/signin/SignRewardItemBase.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

namespace StatisticsHelper {
enum class Scenes_Sign : std::int32_t;
}

// Window of the daily check-in: a street on which each check-in paints a house.
class SignWindow : public DialogWindow, public IPropStartWindow {
public:
  static SignWindow* ShowView(StatisticsHelper::Scenes_Sign from);
  static void HideView();
  // Checks in for the day, unless that was already done, with this picture as the reward. If the player
  // already has the picture, he gets what else the day offers. Then shows him where to find won pictures.
  static void SignWithPicture(int dayOrder, const std::string& picName);

  SceneObject* GetStartRect(PropType type) override;

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Leave(); }
  void OnAndroidBackDown() override { Leave(); }

private:
  void Refresh();
  void Sign();
  void Leave();

  Ref<SceneObject> m_street, m_btnSign, m_btnSigned, m_closeBtn;
  std::vector<SignRewardItemBase*> m_days;  // the houses on the street, one for each day, in order

  REFLECT_FIELDS_FROM(SignWindow, DialogWindow, m_street, m_btnSign, m_btnSigned, m_closeBtn)
};

}  // namespace vessa
