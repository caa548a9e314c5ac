#include "net/NetUrl.h"

#include <vector>

#include "engine/Settings.h"
#include "framework/Engine.h"

namespace vessa {

static std::vector<std::string> GetHosts()
{
  return {Settings::Get("cdn-host"), Settings::Get("cdn-host-2")};
}

NetUrl NetUrl::OnCdn(std::string path)
{
  NetUrl url = Full(std::move(path));
  url.m_isUseCDN = true;
  return url;
}

NetUrl NetUrl::Full(std::string content)
{
  NetUrl url;
  url.m_urlContent = std::move(content);
  return url;
}

std::string NetUrl::GetCurrentUrl() const
{
  return m_isUseCDN ? "https://" + GetHosts()[m_currentCDNIndex] + m_urlContent : m_urlContent;
}

void NetUrl::ChangeCDN()
{
  if (m_isUseCDN)
    m_currentCDNIndex = (m_currentCDNIndex + 1) % int(GetHosts().size());
}

}  // namespace vessa
