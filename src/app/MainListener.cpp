#include "app/MainListener.h"

#include "app/InnerLinkHelper.h"
#include "data/GlobalData.h"
#include "engine/app/Application.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void MainListener::OnInit()
{
  SDKManager& sdk = *SDKManager::Instance();
  sdk.onRecieveMsgFromFb.Subscribe(this, &MainListener::OnReceiveEvent);
  sdk.onTurnFromFirebaseNotication.Subscribe(this, &MainListener::OnTurnFromNotification);
  sdk.onRecieveMsgFromAds.Subscribe(this, &MainListener::OnRecieveMsgFromAds);
  UIBridge::onEnterGameView.Subscribe(this, &MainListener::OnEnterGameView);
  GameResponse::Common::onDataInitFinish.Subscribe(this, &MainListener::OnDataInitFinish);
  UIManager::Instance()->TopWindowChanged.Subscribe(this, &MainListener::OnTopWindowChanged);
}

void MainListener::OnDataInitFinish()
{
  GlobalData::OfThisRun().dataInitFinished = true;
  const Vec2 screen = Application::GetScreenSize(), canvas = UIManager::Instance()->GetCanvasActiveSize();
  Log::Info(Format("Screen: {0} {1}, Canvas {2} {3}", screen.x, screen.y, canvas.x, canvas.y));
}

void MainListener::ShowActivityRewardWindow(const std::string& activityId, const std::string& activityType)
{
  OnReceiveEvent({.EventID = activityId, .EventType = activityType});
}

void MainListener::OnReceiveEvent(const SDKFbReturnMsg& message)
{
  const std::string& id = message.EventID;
  Log::Info((m_isEnterMainWindow ? "收到Fb活动, eventId = " : "收到Fb活动,UI未加载完，缓存 eventId = ") + id);
  if (!m_isEnterMainWindow)
    m_eventId = id;
  else if (!id.empty())
    OpenEvent(id);
}

void MainListener::OnTurnFromNotification(const SDKFirebaseNotificationMsg& message)
{
  Log::Info("__OnTurnFromFirebaseNotication");
  OpenLink({message.jumpUrl, InnerLinkSourceType::notification});
}

void MainListener::OnRecieveMsgFromAds(const SDKAdsReturnMsg& message)
{
  OpenLink({message.ActionName, InnerLinkSourceType::deeplink});
}

void MainListener::OpenLink(const Link& link)
{
  if (!m_isEnterMainWindow)
    m_jump = link;
  else
    InnerLinkHelper::Open(link.text, link.source);
}

void MainListener::OnEnterGameView()
{
  m_isEnterMainWindow = true;
  if (const std::string id = std::exchange(m_eventId, ""); !id.empty())
    OpenEvent(id);
  OpenLink(std::exchange(m_jump, {}));
}

void MainListener::OnTopWindowChanged()
{
  UIBridge::onTopWindowChanged.Raise();
}

}  // namespace vessa
