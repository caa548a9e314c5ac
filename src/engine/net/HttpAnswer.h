#pragma once

#include <cstdint>

#include "engine/net/HttpRequest.h"

namespace engine {

enum class HttpFailure : std::int32_t {
  None,
  Status,  // the server answered with status 400 or higher
  NoNetwork,
  Connection,  // server not found or refusing, connection cut, or certificate not trusted
  Timeout,
  Aborted
};

struct HttpAnswer {
  int status = 0;  // 0 if the server did not answer
  HttpHeaders headers;
  std::string body;  // decompressed
  HttpFailure failure = HttpFailure::None;
  std::string error;  // message; empty on success

  explicit operator bool() const { return failure == HttpFailure::None; }
};

}  // namespace engine
