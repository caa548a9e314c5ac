#pragma once

#include <memory>

#include "engine/net/HttpAnswer.h"

namespace engine {

// Handle for a request that HttpClient has sent. All copies refer to the same request. Destroying them
// doesn't stop the request.
class HttpCall {
public:
  struct State;

  HttpCall() = default;
  explicit HttpCall(std::shared_ptr<State> state) : m_state(std::move(state)) {}

  bool IsDone() const;
  float GetProgress() const;  // progress from 0 to 1; an estimate if the length of the answer is unknown
  const HttpAnswer& GetAnswer() const;  // returns an empty answer until the request is done
  void Abort();  // ends an unfinished request in the next frame, with HttpFailure::Aborted

private:
  std::shared_ptr<State> m_state;
};

}  // namespace engine
