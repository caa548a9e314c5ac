#pragma once

#include "app/Modules.h"
#include "data/DailyReward.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/net/HttpClient.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Paint.h"
#include "framework/time/TimeCenter.h"
#include "framework/time/TimeManager.h"
#include "framework/time/TimeOffsets.h"
#include "loading/DataManager.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetDataManager.h"
#include "net/ServerRecords.h"
#include "paint/PaintRuntimeData.h"
#include "tests/data/KnownPictures.h"

namespace vessa {

// Starts the game on a given day, counted from 1 January 2025, with the time confirmed by the server. Each
// day of that year has a picture named "dayN".
struct RewardDays {
  static DateTime GetDate(int day) { return DateTime(2025, 1, 1).AddDays(day); }
  static std::string GetPicture(int day) { return "day" + std::to_string(day); }

  static void Start(int day)
  {
    HttpClient::SetOffline(true);
    TimeOffsets::Follow();
    RegisterModules();
    StartUp::Run();
    DataManager::Instance()->LoadData();
    Application::Current()->StepUntil([] { return DataManager::Instance()->IsDone(); });
    NetDataManager::Instance()->LoadData();
    Application::Current()->StepUntil([] { return NetDataManager::Instance()->IsDone(); });
    std::vector<TempData_DailyPicture> pictures(366);
    for (int i = 0; i < int(pictures.size()); ++i) {
      pictures[i].picName = GetPicture(i);
      pictures[i].picUnlockDate = GetDate(i);
    }
    NetDailyDataProxy::Get()->AddPreloadPicture(pictures);
    const auto serverTime = std::uint64_t(Clock::DeviceTime());
    TimeCenter::Instance()->UpdateTime(serverTime);
    SetTime(GetDate(day).AddHours(12));
    TimeManager::Instance()->UpdateTime(serverTime);
    GameResponse::Common::onDataInitFinish.Raise({});
  }
  // Moves the clock, which triggers the midnight event if a new day begins.
  static void SetTime(DateTime time) { TimeManager::Instance()->SetTime(time); }

  static void Begin(const std::string& picture)
  {
    GameResponse::Paint::onPaintInitFinish.Raise(
        {.picNameID = picture, .runtimeData = std::make_shared<PaintRuntimeData>()});
  }
  static void Finish(const std::string& picture)
  {
    GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picture, .isFinishPaint = true});
    GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = picture});
  }
};

}  // namespace vessa
