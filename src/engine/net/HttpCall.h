#pragma once

#include <memory>

#include "engine/net/HttpAnswer.h"

namespace engine {

// A request that was sent. All copies mean the same one; letting go of them does not stop it.
class HttpCall {
public:
  struct State;

  HttpCall() = default;
  explicit HttpCall(std::shared_ptr<State> state) : m_state(std::move(state)) {}

  bool IsDone() const;
  float GetProgress() const;            // 0 to 1; without a known length it nears 1 with every piece
  const HttpAnswer& GetAnswer() const;  // empty until it is done
  void Abort();                         // answers "Aborted" in the next frame, unless it is done

private:
  std::shared_ptr<State> m_state;
};

}  // namespace engine
