#include "ui/windows/TopTipWindow.h"

#include "config/Texts.h"
#include "engine/base/Clock.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Network.h"
#include "framework/tools/GameUtil.h"
#include "net/ServerRecords.h"

namespace vessa {

static constexpr double checkTime = 6;
static constexpr double shortestTip = 1.5;

void TopTipWindow::OnInitProperty(UIWindowProperty& property)
{
  property.allowBecomeTopWindow = false;
}

void TopTipWindow::OnInit()
{
  m_instance = this;
  m_topTipC->OnInit();
  m_topTipC->GetObject().SetActive(false);
  m_protectedTime = Clock::GameTime();
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadNetPictureDataList,
            &TopTipWindow::CloseIfTypeEqualNetError);
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadDailyPictureList, &TopTipWindow::OnLoadDailyPictures);
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadEventConfig, &TopTipWindow::CloseIfTypeEqualNetError);
  Subscribe(GameResponse::Network::onNetworkStatusChanged, &TopTipWindow::OnNetworkStatusChanged);
}

Event<float>& TopTipWindow::GetValueChange()
{
  return m_topTipC->m_actionOnTopTipsValueChange;
}

TopTipWindow::Request TopTipWindow::WatchRequest(const std::string& record)
{
  if (!m_instance)
    return nullptr;
  const int number = ++m_instance->m_lastRequest;
  m_instance->m_running.emplace(number, Clock::GameTime());
  m_instance->CheckSlowConnectTimer(record);
  return {m_instance.Get(), [window = m_instance, number](const void*) {
            if (window)
              window->EndRequest(number);
          }};
}

void TopTipWindow::EndRequest(int number)
{
  m_running.erase(number);
  if (!GameUtil::IsNetworkAvailable())
    return OnlyCheckNet();
  if (m_running.empty())
    return CloseTopTips();
  const bool isTold = !m_slowConnectTimerSwitch;
  WatchOldest();
  if (isTold && Clock::GameTime() - m_timer <= checkTime)
    CallClose();
}

void TopTipWindow::WatchOldest()
{
  m_slowConnectTimerSwitch = true;
  m_timer = m_running.empty() ? Clock::GameTime() : m_running.begin()->second;
}

void TopTipWindow::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None && m_currentType == TopTipWindowType::NetError)
    CallClose();
}

void TopTipWindow::CheckSlowConnectTimer(const std::string& recordStr)
{
  m_record = recordStr;
  if (!GameUtil::IsNetworkAvailable())
    return OnlyCheckNet();
  WatchOldest();
}

void TopTipWindow::OnlyCheckNet()
{
  if (GameUtil::IsNetworkAvailable())
    return;
  m_slowConnectTimerSwitch = false;  // the text for a slow connection would replace this one
  CallOpen(DataHelper::GetLocalizationText("Network error"), TopTipWindowType::NetError);
  if (!IsOpen())  // too soon after the last banner
    After(1, [this] { OnlyCheckNet(); });
}

void TopTipWindow::CallOpen(const std::string& text, TopTipWindowType type, bool openLoadingObj,
                            bool ignoreCD)
{
  m_currentType = type;
  m_topTipC->OpenTopTips(text, ignoreCD);
  if (type == TopTipWindowType::Tips)
    m_protectedTime = Clock::GameTime() + shortestTip;
  if (m_loadingObj)
    m_loadingObj->SetActive(openLoadingObj);
}

void TopTipWindow::CloseTopTips()
{
  m_slowConnectTimerSwitch = false;
  CallClose();
}

void TopTipWindow::CallClose()
{
  m_autoClose = true;
}

void TopTipWindow::CloseImmediately()
{
  m_topTipC->CloseTopTipsImmediately();
  m_autoClose = false;
}

void TopTipWindow::CloseIfTypeEqualNetError()
{
  if (m_currentType != TopTipWindowType::Tips)
    CloseImmediately();
}

void TopTipWindow::OnLoadDailyPictures(const FinishLoadDailyPictureListArgs& args)
{
  if (!args.picList.empty())  // the event is also raised after a failure, with an empty list
    CloseIfTypeEqualNetError();
}

void TopTipWindow::OnBeforeHide(UIWindowContextData*)
{
  m_topTipC->CloseTopTipsImmediately();
}

void TopTipWindow::OnUpdate()
{
  const double now = Clock::GameTime();
  if (m_slowConnectTimerSwitch && now - m_timer > checkTime) {
    CallOpen(DataHelper::GetLocalizationText("Slow connection"), TopTipWindowType::SlowConnect);
    m_slowConnectTimerSwitch = !IsOpen();
  }
  if (m_autoClose && now > m_protectedTime) {
    m_topTipC->CloseTopTips();
    m_autoClose = false;
  }
}

}  // namespace vessa
