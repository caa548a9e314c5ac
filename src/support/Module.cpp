#include "data/DataHelper.h"
#include "engine/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "support/FAQDataProxy.h"
#include "support/FeedbackMainWindow.h"
#include "support/FeedbackSecondWindow.h"
#include "support/FeedbackThirdWindow.h"
#include "support/GuideDataProxy.h"
#include "support/Panel_BillboardView.h"
#include "support/Panel_ContackUsTip.h"
#include "support/QuestionnaireWindow.h"
#include "ui/UIManager.h"

namespace vessa {

void AddWaysToBulletins();

static void RegisterHelp()
{
  DataSets<LocalData>::Fill<FAQDataProxy>(LocalData::FAQ);
  StartUp::Fill<FAQMgr>(StartUpStep::FAQMgr);
  Templates::Register<FeedbackScrollItem>();
  Templates::Register<FileItemComp>();
  Templates::Register<FileSelectComp>();
  UIManager::RegisterWindow<FeedbackMainWindow>();
  UIManager::RegisterWindow<FeedbackSecondWindow>();
  UIManager::RegisterWindow<FeedbackThirdWindow>();
  UIManager::RegisterWindow<Panel_ContackUsTip>();
  ScreenOpeners::ShowFeedback.Fill(&FeedbackMainWindow::ShowView);
}

static void RegisterBulletins()
{
  DataSets<ServerData>::Fill<NetBulletinDataProxy>(ServerData::Bulletin);
  Templates::Register<BillboardItem>();
  UIManager::RegisterWindow<Panel_BillboardView>();
  AddWaysToBulletins();
}

static void RegisterQuestionnaire()
{
  Templates::Register<QuestionnairePage>();
  Templates::Register<QuestionnaireToggle>();
  UIManager::RegisterWindow<QuestionnaireWindow>();
}

void RegisterSupport()
{
  RegisterHelp();
  RegisterBulletins();
  RegisterQuestionnaire();
  DataSets<LocalData>::Fill<GuideDataProxy>(LocalData::Guide);
  DataHelper::AddGuideStep.Fill([](const std::string& name) {
    if (GuideDataProxy* const guides = GuideDataProxy::Get())
      guides->AddGuideStep(name);
  });
  DataHelper::IsFinishedGuideStep.Fill([](const std::string& name) {
    const GuideDataProxy* const guides = GuideDataProxy::Get();
    return guides && guides->IsFinishedGuideStep(name);
  });
}

}  // namespace vessa
