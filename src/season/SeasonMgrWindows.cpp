#include <algorithm>

#include "activities/common/GiveBackPictures.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "analytics/ActivityEvents.h"
#include "app/PopUITaskMananger.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "framework/GameStatus.h"
#include "packages/ResourceManager.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonLoadingWindow.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/AwaitedWindow.h"
#include "ui/windows/UIManager.h"

// How the player gets into the garden and leaves it: the window with its pictures, and the notice that a
// flower can grow.
namespace vessa {

void SeasonMgr::GiveBackPictures()
{
  m_release.Stop();
  m_release = vessa::GiveBackPictures({mainPackage, commonPackage}).Start(this);
}

void SeasonMgr::OnStartPainting()
{
  if (m_stage != Stage::Open && m_stage != Stage::Closing)
    return;
  for (const char* const package : {mainPackage, commonPackage})
    UIManager::Instance()->DestroyWindowsOf(package);
  GiveBackPictures();
}

void SeasonMgr::EnterSeason()
{
  if (!CanShowEntrance())
    return;
  // The notice about the garden isn't needed any more, because the player has opened the garden himself.
  PopUITaskMananger::Instance()->RemoveWindow(PopWindowScene::Main, Panel_ActivityInfo::className);
  if (SeasonProxy::GetRecord().firstOpenTimeStamp == 0) {
    const Files::Together together;
    SeasonProxy::Get()->OnFirstPlayNewSeason();
    CheckSeasonState();
  }
  OpenMainWindow();
}

void SeasonMgr::OpenMainWindow()
{
  m_release.Stop();
  if (m_opening.IsDone())
    m_opening = Open(this).Start(this);
}

void SeasonMgr::LoadTemplates(std::vector<std::string> names, std::function<void()> onFinish)
{
  if (names.empty())
    return onFinish();
  const std::string next = names.back();
  names.pop_back();
  Game::ResourceManager::Instance()->LoadAsync<Template>(
      this, next, mainPackage, [=, this](const auto&) { LoadTemplates(names, onFinish); });
}

// Opens the garden window when its templates are loaded, unless the player has gone elsewhere by then. If the
// loading takes longer than 0.3 s, a loading window appears. Closing that window cancels the opening and
// unloads the pictures.
Routine SeasonMgr::Open(SeasonMgr* self)
{
  constexpr double patience = 0.3;
  UIManager& windows = *UIManager::Instance();
  const AwaitedWindow asked;
  std::vector<std::string> names{"SeasonMainWindow"};
  for (const SeasonFlowerSaveData& flower : SeasonFlowers::GetSeasonFlowerCanShowUIDataList())
    names.push_back("ui/" + GetSeasonFlowerConfig(flower.Id)->ResPath);
  const auto isLoaded = std::make_shared<bool>(false);
  self->LoadTemplates(names, [self, isLoaded] {
    *isLoaded = true;
    if (self->m_opening.IsDone())
      self->GiveBackPictures();
  });
  const double end = Clock::RealTime() + patience;
  co_yield Until{[&isLoaded, end] { return *isLoaded || Clock::RealTime() >= end; }};
  if (!*isLoaded) {
    windows.ShowWindow<SeasonLoadingWindow>();
    // The loading window can't be hidden during its opening animation.
    co_yield Until{[&isLoaded, &windows] {
      return !windows.IsWindowShown<SeasonLoadingWindow>() ||
             (*isLoaded && !windows.GetWindow<SeasonLoadingWindow>()->IsLock());
    }};
    if (!windows.IsWindowShown<SeasonLoadingWindow>())
      co_return self->GiveBackPictures();
    windows.HideWindow<SeasonLoadingWindow>();
  }
  if (self->CanShowEntrance() && !GameStatus::isInPainting && !asked.IsCovered())
    windows.ShowWindow("SeasonMainWindow");
  else
    self->GiveBackPictures();
}

// Returns whether to show the notice that a flower can grow. It appears at most once in three days.
bool SeasonMgr::IsNoticeDue() const
{
  constexpr int threeDays = 3 * 86'400;
  return CanShowEntrance() &&
         DataHelper::GetTimeStamp() >= SeasonProxy::GetRecord().noticeWindowShowTimeStamp + threeDays &&
         std::ranges::any_of(SeasonFlowers::GetSeasonFlowerCanShowUIDataList(),
                             [](const SeasonFlowerSaveData& flower) {
                               return SeasonProxy::Get()->IsFlowerUpgradeCostEnough(flower.Id);
                             });
}

void SeasonMgr::CheckToShowNoticeWindow()
{
  const auto useUp = [this] {
    CanShowNoticeGuide = true;
    SeasonProxy::Get()->RecordNotice();
    StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::cultivate_pop);
  };
  PopUITaskMananger::Instance()->QueueWhenDue({.window = std::string(Panel_ActivityInfo::className),
                                               .isDue = [this] { return IsNoticeDue(); },
                                               .useUp = useUp,
                                               .show = [this] { return ShowNoticeWindow(); }});
}

BaseWindow* SeasonMgr::ShowNoticeWindow()
{
  const auto onClose = [this](Panel_ActivityInfo::LeftBy how) {
    using enum StatisticsHelper::ActionSeason;
    m_isNoticeShown = false;
    if (how == Panel_ActivityInfo::LeftBy::Itself)
      return;
    const bool isWanted = how == Panel_ActivityInfo::LeftBy::Button;
    StatisticsHelper::Send_Act_Season(isWanted ? cultivate_pop_clk : cultivate_pop_close);
    if (isWanted)
      EnterSeason();
  };
  m_isNoticeShown = true;
  Panel_ActivityInfo::ShowView(
      this, {.content = "SeasonNoticeContent", .button = "To the garden", .onClose = onClose});
  return UIManager::Instance()->GetWindow<Panel_ActivityInfo>();
}

void SeasonMgr::PlaySound(const std::string& name)
{
  GameSoundHelp::PlaySound2D(name);
}

}  // namespace vessa
