#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct NetworkStatusChangedArgs;

// Schedules retries for a request that has failed: first after 5 seconds, then with growing pauses of up to a
// minute, and at once when the device gets another network connection. Nothing is requested while the owner
// is hidden; the owner itself requests again when it is shown. For requests that must not depend on a visible
// owner there is net/AskUntilAnswered.h.
class AskAgain : public Tracked {
public:
  // Schedules the next try. The owner calls this after each failure.
  void Plan(const Component& owner, std::function<void()> ask);
  void Stop() { m_wait.Kill(); }  // cancels the scheduled try, because a request is being made
  void BeginAnew();  // cancels the scheduled try and resets the pause, after a success or for a new request

private:
  void AskNow();
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);

  const Component* m_owner = nullptr;
  std::function<void()> m_ask;
  float m_pause = 0;
  Sequence m_wait;
};

}  // namespace vessa
