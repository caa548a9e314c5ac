#pragma once

#include <cstdint>

#include "engine/net/HttpRequest.h"

namespace engine {

enum class HttpFailure : std::int32_t {
  None,
  Status,  // the server answered with status 400 or higher
  NoNetwork,
  Connection,  // server not found or refusing, connection cut, certificate not trusted, or answer too large
  Timeout,
  Aborted
};

// Result of an HTTP request. Converts to true if the request has succeeded.
struct HttpAnswer {
  int status = 0;  // HTTP status; 0 if the server did not answer
  HttpHeaders headers;
  std::string body;  // body after decompression
  HttpFailure failure = HttpFailure::None;
  std::string error;  // error message; empty on success

  explicit operator bool() const { return failure == HttpFailure::None; }
};

}  // namespace engine
