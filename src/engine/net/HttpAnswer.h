#pragma once

#include <cstdint>

#include "engine/net/HttpRequest.h"

namespace engine {

enum class HttpFailure : std::int32_t {
  None,
  Status,  // the server answered with 400 or more
  NoNetwork,
  Connection,  // not found, refused, cut, or not to be trusted
  Timeout,
  Aborted
};

struct HttpAnswer {
  int status = 0;  // 0: the server did not answer
  HttpHeaders headers;
  std::string body;  // unpacked
  HttpFailure failure = HttpFailure::None;
  std::string error;  // empty: it worked

  explicit operator bool() const { return failure == HttpFailure::None; }
};

}  // namespace engine
