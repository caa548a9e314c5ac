#include "engine/net/HttpRequest.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Codec.h"

namespace engine {

static char ToLower(char letter)
{
  return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter;
}

std::string_view FindHeader(const HttpHeaders& headers, std::string_view name)
{
  for (const auto& [key, value] : headers) {
    if (std::ranges::equal(key, name, {}, ToLower, ToLower))
      return value;
  }
  return {};
}

HttpRequest HttpRequest::Get(std::string url)
{
  return {.url = std::move(url)};
}

static HttpRequest Post(std::string url, std::string type, std::string body)
{
  return {.url = std::move(url),
          .method = "POST",
          .headers = {{"Content-Type", std::move(type)}},
          .body = std::move(body)};
}

HttpRequest HttpRequest::PostForm(std::string url, const Fields& fields)
{
  std::string body;
  for (const auto& [name, value] : fields)
    body += (body.empty() ? "" : "&") + UrlEncode(name) + "=" + UrlEncode(value);
  return Post(std::move(url), "application/x-www-form-urlencoded", std::move(body));
}

// Returns a name in quotes, as multipart bodies need it. Quotes and line breaks in the name are escaped.
static std::string InQuotes(std::string_view text)
{
  std::string quoted = "\"";
  for (const char letter : text) {
    if (letter == '"')
      quoted += "%22";
    else if (letter == '\r')
      quoted += "%0D";
    else if (letter == '\n')
      quoted += "%0A";
    else
      quoted += letter;
  }
  return quoted + "\"";
}

HttpRequest HttpRequest::PostMultipart(std::string url, const Fields& fields, const std::vector<File>& files)
{
  std::vector<std::string> parts;
  for (const auto& [name, value] : fields)
    parts.push_back("Content-Disposition: form-data; name=" + InQuotes(name) + "\r\n\r\n" + value);
  for (const File& file : files) {
    parts.push_back("Content-Disposition: form-data; name=" + InQuotes(file.field) + "; filename=" +
                    InQuotes(file.name) + "\r\nContent-Type: " + file.type + "\r\n\r\n" + file.bytes);
  }
  // The boundary contains a hash of all parts, so no part can contain the boundary.
  std::string digests;
  for (const std::string& part : parts)
    digests += Md5::Digest(part);
  const std::string boundary = "part-" + Md5::Hex(digests);
  std::string body;
  for (const std::string& part : parts)
    body += "--" + boundary + "\r\n" + part + "\r\n";
  return Post(std::move(url), "multipart/form-data; boundary=" + boundary, body + "--" + boundary + "--\r\n");
}

HttpRequest HttpRequest::PostJson(std::string url, std::string json)
{
  return Post(std::move(url), "application/json", std::move(json));
}

std::string HostOf(std::string_view url)
{
  const std::size_t scheme = url.find("://");
  url.remove_prefix(scheme < url.find('/') ? scheme + 3 : 0);
  url = url.substr(0, url.find_first_of("/?#"));
  url.remove_prefix(url.rfind('@') + 1);
  const bool isInBrackets = url.starts_with('[');  // an IPv6 address, which contains colons itself
  url = isInBrackets ? url.substr(1, url.find(']') - 1) : url.substr(0, url.find(':'));
  std::string host(url);
  std::ranges::transform(host, host.begin(), ToLower);
  return host;
}

std::string UrlEncode(std::string_view text)
{
  constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  std::string encoded;
  for (const char letter : text) {
    if (plain.find(letter) != plain.npos)
      encoded += letter;
    else
      encoded += {'%', "0123456789ABCDEF"[std::uint8_t(letter) >> 4], "0123456789ABCDEF"[letter & 15]};
  }
  return encoded;
}

std::string UrlDecode(std::string_view text)
{
  std::string decoded;
  for (std::size_t i = 0; i < text.size(); ++i) {
    unsigned code = 0;
    const char* const digits = text.data() + i + 1;
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2) {
      decoded += char(code);
      i += 2;
    } else {
      decoded += text[i] == '+' ? ' ' : text[i];
    }
  }
  return decoded;
}

}  // namespace engine
