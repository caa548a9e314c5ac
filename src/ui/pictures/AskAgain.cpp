#include "ui/pictures/AskAgain.h"

#include <algorithm>

#include "engine/scene/Component.h"
#include "framework/events/Network.h"

namespace vessa {

static constexpr float firstPause = 5, longestPause = 60;

void AskAgain::Plan(const Component& owner, std::function<void()> ask)
{
  if (!std::exchange(m_owner, &owner))
    GameResponse::Network::onNetworkStatusChanged.Subscribe(this, &AskAgain::OnNetworkStatusChanged);
  m_ask = std::move(ask);
  m_pause = std::clamp(m_pause * 2, firstPause, longestPause);
  m_wait.Kill();
  m_wait = Sequence(this);
  m_wait.AppendInterval(m_pause).AppendCall([this] { AskNow(); });
}

void AskAgain::BeginAnew()
{
  Stop();
  m_pause = 0;
}

void AskAgain::AskNow()
{
  m_wait.Kill();
  const auto ask = m_ask;
  if (m_owner->IsActive())
    ask();
}

void AskAgain::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status == NetworkStatus::None || !m_wait.IsActive())
    return;
  m_pause = 0;
  AskNow();
}

}  // namespace vessa
