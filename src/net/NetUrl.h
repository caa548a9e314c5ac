#pragma once

#include <string>

namespace vessa {

// Address of a file or of an API method. For files on the CDN only the path is stored, and each new attempt
// uses the next host. An empty address means that there is no file.
class NetUrl {
public:
  NetUrl() = default;
  static NetUrl OnCdn(std::string path);  // "path" begins with a slash
  static NetUrl Full(std::string url);
  // Adds "https://" to a host name, or "http://" to a local server with a port, such as 127.0.0.1:8080.
  static std::string WithScheme(const std::string& host);

  explicit operator bool() const { return !m_urlContent.empty(); }
  const std::string& GetContent() const { return m_urlContent; }
  bool IsUseCDN() const { return m_isUseCDN; }
  std::string GetCurrentUrl() const;
  void ChangeCDN() { ++m_attempt; }

private:
  std::string m_urlContent;
  bool m_isUseCDN = false;
  unsigned m_attempt = 0;
};

}  // namespace vessa
