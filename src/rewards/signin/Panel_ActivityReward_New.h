#pragma once

#include <memory>
#include <string>

#include "net/NetLoadTypes.h"
#include "rewards/IPropStartWindow.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

struct FinishLoadFacebookPicConfigArgs;
struct TempData_FacebookPicConfig;

// Dialog that opens through a link to an event and gives the player the event's pictures, hints or tokens.
// Each type of event has its own panel with one button.
class Panel_ActivityReward_New : public DialogWindow, public IPropStartWindow {
public:
  static Panel_ActivityReward_New* ShowView(const std::string& eventId);

  SceneObject* GetStartRect(PropType type) override;
  void OnFinishAni() override { Hide(); }

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  void ReleaseCover();
  void ShowPanel(SceneObject& panel);
  void ShowFailure(NetLoadResponseType result);
  void OnAnswer(NetLoadResponseType result);
  void OnAfterFinishLoadFacebookPicConfig(const FinishLoadFacebookPicConfigArgs& args);
  void ShowCover(SceneObject& panel);
  void ShowPicture();
  void ShowRewards();

  void OpenPicture();
  void OpenCollection();
  void Claim();
  void Finish();

  Ref<SceneObject> m_loadingObj, m_bonusObj, m_singlePicObj, m_featureObj, m_rewardObj, m_unknowObj,
      m_errorObj, m_protocolErrorObj, m_closeBtn;

  Ref<SceneObject> m_panel;  // panel that is currently visible
  // Owner of the requests. Destroyed when the window closes, so that later answers are ignored.
  std::unique_ptr<Tracked> m_visit;
  std::shared_ptr<TempData_FacebookPicConfig> m_event;
  // Whether the next onAfterFinishLoadFacebookPicConfig event belongs to the present request. Events of
  // requests that were sent before the window was last closed are ignored.
  bool m_isAnswered = false;

  REFLECT_FIELDS_FROM(Panel_ActivityReward_New, DialogWindow, m_loadingObj, m_bonusObj, m_singlePicObj,
                      m_featureObj, m_rewardObj, m_unknowObj, m_errorObj, m_protocolErrorObj, m_closeBtn)
};

}  // namespace vessa
