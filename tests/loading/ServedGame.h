#pragma once

#include "engine/app/Application.h"
#include "engine/net/HttpClient.h"
#include "framework/StartUp.h"
#include "loading/DataManager.h"
#include "net/NetDataManager.h"
#include "sample/SampleServer.h"

namespace vessa {

void RegisterConfig();
void RegisterData();
void RegisterFramework();
void RegisterLoading();
void RegisterNet();
void RegisterSdk();

// Starts the game with a sample server and loads all data of the player and the server. No windows are
// opened.
inline void StartServedGame(Application& app, std::shared_ptr<SampleServer> server)
{
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(std::move(server)));
  for (const auto registerModule :
       {&RegisterFramework, &RegisterConfig, &RegisterNet, &RegisterSdk, &RegisterData, &RegisterLoading})
    registerModule();
  StartUp::Run();
  DataManager::Instance()->LoadData();
  app.StepUntil([] { return DataManager::Instance()->IsDone(); });
  NetDataManager::Instance()->LoadData();
  app.StepUntil([] { return NetDataManager::Instance()->IsDone(); });
}

}  // namespace vessa
