#pragma once

#include <string>
#include <vector>

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

namespace vessa {

// A parsed request to the sample server.
struct SampleRequest {
  std::string host;  // host name with its port
  std::string verb;  // GET or POST
  std::string path;
  HttpRequest::Fields params;  // parameters of the URL, followed by those of the form or JSON body
  struct File {
    std::string field, name, type;
    std::size_t size = 0;
    std::string md5;  // checksum of the contents, which aren't kept to save memory
  };
  std::vector<File> files;
  int status = 0;  // HTTP status of the answer; 0 if there was none

  explicit SampleRequest(const HttpRequest& request);

  bool Has(std::string_view param) const;
  const std::string& Get(std::string_view param) const;  // empty if the parameter is missing
};

}  // namespace vessa
