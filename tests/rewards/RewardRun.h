#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "loading/DataManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Runs the game with a new player's data, without a server and a main window.
struct RewardRun {
  explicit RewardRun(const RunOptions& options = {}) : app(options)
  {
    HttpClient::SetOffline(true);
    RegisterModules();
    UIManager::Instance();
    StartUp::Run();
    GlobalData::OfThisRun().isNewUser = true;
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    GameResponse::Common::onDataInitFinish.Raise({});
  }
  void Wait(float seconds) { StepFor(app, seconds); }

  // Returns the counts of hints, tokens and buckets, in this order.
  static std::vector<int> Count(int (*count)(PropType))
  {
    return {count(PropType::Hint), count(PropType::VideoToken), count(PropType::Bucket)};
  }
  static std::vector<int> GetCounts() { return Count(&DataHelper::GetPropCount); }
  static std::vector<int> GetShown() { return Count(&DataHelper::GetPropCount_Show); }

  Application app;
};

}  // namespace vessa
