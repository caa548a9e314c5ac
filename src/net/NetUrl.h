#pragma once

#include <string>

namespace vessa {

// Where a file or an answer can be had. Files of the CDN are named by their path only: each further attempt
// asks the next host. An empty address means that there is none.
class NetUrl {
public:
  NetUrl() = default;
  static NetUrl OnCdn(std::string path);  // begins with a slash
  static NetUrl Full(std::string url);
  // "https://" and the host. Only a server on this machine, such as 127.0.0.1:8080, may do without.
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
