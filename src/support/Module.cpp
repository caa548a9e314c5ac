#include "data/DataHelper.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Templates.h"
#include "framework/Ask.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "support/FAQDataProxy.h"
#include "support/FeedbackMainWindow.h"
#include "support/FeedbackSecondWindow.h"
#include "support/FeedbackThirdWindow.h"
#include "support/GuideDataProxy.h"
#include "support/Panel_BillboardView.h"
#include "support/Panel_ContackUsTip.h"
#include "support/QuestionnaireWindow.h"
#include "support/TimedGuides.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void AddWaysToBulletins();

// Creates TimedGuides as soon as the player's data is loaded.
struct GuideStarter : Tracked {
  void OnDataInitFinish() { TimedGuides::Instance(); }
};
static PerRun<GuideStarter> starter;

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

static void RegisterGuides()
{
  UIManager::RegisterWindow<Guide_ClickPaint>();
  UIManager::RegisterWindow<Guide_GalleryDragUp>();
  UIManager::RegisterWindow<Guide_PetClothing>();
  UIManager::RegisterWindow<Panel_Guide_ForuCatalog>();
  GameResponse::Common::onDataInitFinish.Subscribe(&*starter, &GuideStarter::OnDataInitFinish);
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
  RegisterGuides();
  RegisterQuestionnaire();
  DataSets<LocalData>::Fill<GuideDataProxy>(LocalData::Guide);
  DataHelper::AddGuideStep.Fill([](const std::string& name) {
    if (GuideDataProxy* const guides = GuideDataProxy::Get())
      guides->AddGuideStep(name);
  });
  DataHelper::IsFinishedGuideStep.Fill(
      [](const std::string& name) { return Ask(&GuideDataProxy::IsFinishedGuideStep, name); });
}

}  // namespace vessa
