#pragma once

#include <string>
#include <vector>

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

namespace vessa {

// What the sample server was asked.
struct SampleRequest {
  std::string host;  // with its port
  std::string verb;  // GET or POST
  std::string path;
  HttpRequest::Fields params;  // of the query, then of the form or the JSON object
  struct File {
    std::string field, name, type;
    std::size_t size = 0;
    std::string md5;  // its bytes would fill the memory
  };
  std::vector<File> files;
  int status = 0;  // how it was answered; 0: not at all

  explicit SampleRequest(const HttpRequest& request);

  bool Has(std::string_view param) const;
  const std::string& Get(std::string_view param) const;  // empty: it isn't there
};

}  // namespace vessa
