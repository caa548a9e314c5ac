#pragma once

#include "rewards/IPropStartWindow.h"
#include "rewards/signin/SignRewardItemBase.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

struct SignDataChangedArgs;

namespace StatisticsHelper {
enum class Scenes_Sign : std::int32_t;
}

// The check-in: a street that the player paints, a house a day.
class SignWindow : public DialogWindow, public IPropStartWindow {
public:
  static SignWindow* ShowView(StatisticsHelper::Scenes_Sign from);
  static void HideView();
  // Signs with this one of the pictures, if the player still lacks it, and leads him to it.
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
  void OnSignDataChanged(const SignDataChangedArgs&) { Refresh(); }
  void Sign();
  void Leave();

  Ref<SceneObject> m_street, m_btnSign, m_btnSigned, m_closeBtn;
  std::vector<SignRewardItemBase*> m_days;  // in their order

  REFLECT_FIELDS_FROM(SignWindow, DialogWindow, m_street, m_btnSign, m_btnSigned, m_closeBtn)
};

}  // namespace vessa
