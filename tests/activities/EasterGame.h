#pragma once

#include <gtest/gtest.h>

#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggGamePanel.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "activities/easter/EasterGameGuideCtrl.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "sample/OpenAllPackages.h"
#include "tests/data/RewardDays.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Plays the egg decorating game by touches, on the Monday of Easter week 2024.
class EasterGame {
public:
  explicit EasterGame(const RunOptions& options = {}, bool knowsAll = true)
      : m_own(std::make_unique<Application>(options)), app(*m_own)
  {
    Start(knowsAll);
  }
  explicit EasterGame(Application& app) : app(app) { Start(true); }

  void Open(int scene = 0)
  {
    EasterEggMemoryData::LoadGame(scene);
    ASSERT_TRUE(app.StepUntil([this] { return IsOpen(); }));
  }
  bool IsOpen() const
  {
    const auto* const window = UIManager::Instance()->GetWindow<EasterEggGamePanel>();
    return window && window->IsShown() && !window->IsLock();
  }
  SceneObject& Window() const { return *app.Find("EasterEggGamePanel"); }
  EasterGameRecord& Record() const { return EasterEggMemoryData::GetRecord(Panel().GetSceneIndex()); }
  EasterEggGamePanel& Panel() const { return *UIManager::Instance()->GetWindow<EasterEggGamePanel>(); }

  void OpenTab(const std::string& kind)
  {
    EXPECT_TRUE(app.Tap("EasterEggGamePanel/txt_unSelected_" + kind + "/back"));
    StepFor(app, 0.3f);
  }
  // Touches a decoration, given by its index in the open row.
  void Choose(const std::string& kind, int index)
  {
    const auto items = Window().Find("ess_" + kind)->GetAllBelow<EggSelectItem>();
    app.Tap(PlaceOnScreen(items[index]->GetObject()).Center());
  }

  MySliderScrollRectItem& Sticker(int id) const
  {
    for (MySliderScrollRectItem* const item : Window().GetAllBelow<MySliderScrollRectItem>()) {
      if (item->GetId() == id)
        return *item;
    }
    throw std::runtime_error("There is no such sticker");
  }

private:
  void Start(bool knowsAll)
  {
    RewardDays::Start(-282);
    OpenAllPackages();
    for (int step = 0; knowsAll && step < 7; ++step)
      ButtonGuide::MarkSeen(EasterGameGuideCtrl::GetKeyWithIndex(step));
  }

  std::unique_ptr<Application> m_own;

public:
  Application& app;
};

}  // namespace vessa
