#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;
std::string_view FindHeader(const HttpHeaders& headers, std::string_view name);  // in any case; empty: none

struct HttpRequest {
  std::string url;
  std::string method = "GET";
  HttpHeaders headers;
  std::string body;

  // In seconds of the real clock; 0: no limit.
  double timeLimit = 0;
  double silenceLimit = 60;            // without a byte that comes or goes
  std::int64_t sizeLimit = 256 << 20;  // of the answer's body, in bytes

  using Fields = std::vector<std::pair<std::string, std::string>>;
  struct File {
    std::string field, name, bytes;
    std::string type = "application/octet-stream";
  };
  static HttpRequest Get(std::string url);
  static HttpRequest PostForm(std::string url, const Fields& fields);
  static HttpRequest PostMultipart(std::string url, const Fields& fields, const std::vector<File>& files);
  static HttpRequest PostJson(std::string url, std::string json);
};

// The host without its port, in lower case.
std::string HostOf(std::string_view url);
// Everything but letters, digits and "-._~" as %XX; back again, a + is a space, as forms write it.
std::string UrlEncode(std::string_view text);
std::string UrlDecode(std::string_view text);

}  // namespace engine
