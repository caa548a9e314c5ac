#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct NetworkStatusChangedArgs;

// When to ask again for what hasn't come: after five seconds, then ever later, a minute at most, and at once
// when the network has changed. What nobody sees isn't asked for; its owner does that when it shows. What is
// needed whether somebody looks or not waits by net/AskUntilAnswered.h.
class AskAgain : public Tracked {
public:
  void Plan(const Component& owner, std::function<void()> ask);  // after each failure
  void Stop() { m_wait.Kill(); }                                 // somebody asks now
  void BeginAnew();                                              // it has come, or something else is wanted

private:
  void AskNow();
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);

  const Component* m_owner = nullptr;
  std::function<void()> m_ask;
  float m_pause = 0;
  Sequence m_wait;
};

}  // namespace vessa
