#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;
// Ignores upper and lower case; returns "" if the header is missing.
std::string_view FindHeader(const HttpHeaders& headers, std::string_view name);

// An HTTP request, to be sent with HttpClient::Send().
struct HttpRequest {
  std::string url;
  std::string method = "GET";
  HttpHeaders headers;
  std::string body;

  // Time limits in seconds of real time; 0 means no limit.
  double timeLimit = 0;
  double silenceLimit = 60;            // longest time without a byte sent or received, in seconds
  std::int64_t sizeLimit = 256 << 20;  // largest allowed body of the answer, in bytes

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

// Returns the host of a URL without the port, in lower case.
std::string HostOf(std::string_view url);
// UrlEncode() writes all characters except letters, digits and "-._~" as %XX. UrlDecode() also turns "+" into
// a space, as in form data.
std::string UrlEncode(std::string_view text);
std::string UrlDecode(std::string_view text);

}  // namespace engine
