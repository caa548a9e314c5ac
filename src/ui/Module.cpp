#include "engine/Templates.h"
#include "framework/StartUp.h"
#include "ui/FrameAnimationPlayer.h"
#include "ui/GameSoundHelp.h"
#include "ui/GridView.h"
#include "ui/LocalizationAgent.h"
#include "ui/PageView.h"
#include "ui/Panel_CommonDownPopView.h"
#include "ui/Panel_CommonTipView.h"
#include "ui/Panel_MessageBox.h"
#include "ui/Panel_TopMaskWindow.h"
#include "ui/ScaleButton.h"
#include "ui/TopTipWindow.h"
#include "ui/TopTipsController.h"
#include "ui/UICamera.h"
#include "ui/UIEventListener.h"
#include "ui/UIFadeComp.h"
#include "ui/UIManager.h"
#include "ui/UISkinAgent.h"

namespace vessa {

template <class... Classes>
static void RegisterClasses()
{
  (Templates::Register<Classes>(), ...);
}

template <class... Windows>
static void RegisterWindows()
{
  (UIManager::RegisterWindow<Windows>(), ...);
}

void RegisterUi()
{
  RegisterClasses<FrameAnimationPlayer, GridView, LocalizationAgent, PageView, PageViewItem, ScaleButton,
                  ScrollView, ScrollViewItem, TopTipsController, UICamera, UIClickListener, UIEventListener,
                  UIFadeComp, UIPressListener, UISkinAgent, UISkinAgent_Active, UISkinAgent_CameraBgColor,
                  UISkinAgent_Image>();
  StartUp::Fill<UISkinManager>(StartUpStep::UISkinManager);
  RegisterWindows<Panel_CommonDownPopView, Panel_CommonTipView, Panel_MessageBox, Panel_TopMaskWindow,
                  TopTipWindow>();
  StartUp::Fill<GameSoundHelp>(StartUpStep::GameSoundHelp);
}

}  // namespace vessa
