#include "ui/windows/UIWindowContextData.h"

namespace vessa {

void UIWindowContextData::Add(const std::string& key, std::any value)
{
  if (!key.empty())
    m_dicDatas[key] = std::move(value);
}

void UIWindowContextData::AddAction(const std::string& key, std::function<void()> callback)
{
  if (!key.empty() && callback)
    m_dicActions[key] = std::move(callback);
}

std::function<void()> UIWindowContextData::GetAction(const std::string& key) const
{
  const auto found = m_dicActions.find(key);
  return found == m_dicActions.end() ? nullptr : found->second;
}

}  // namespace vessa
