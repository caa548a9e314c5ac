#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>

#include "framework/Engine.h"

namespace vessa {

// What the caller of a show or hide hands to the window. Values come back only as the type they were stored
// as: a text is a std::string, never a literal.
class UIWindowContextData {
public:
  UIWindowContextData() = default;
  explicit UIWindowContextData(std::string name, std::any data = {})
      : name(std::move(name)), data(std::move(data))
  {
  }

  std::string name;
  std::any data;

  // An empty key is ignored.
  void Add(const std::string& key, std::any value);
  void Remove(const std::string& key) { m_dicDatas.erase(key); }
  bool ContainsKey(const std::string& key) const { return m_dicDatas.contains(key); }
  // Null: nothing of this type is stored there.
  template <class T>
  const T* Get(const std::string& key) const
  {
    const auto found = m_dicDatas.find(key);
    return found == m_dicDatas.end() ? nullptr : std::any_cast<T>(&found->second);
  }
  template <class T>
  const T* GetData() const
  {
    return std::any_cast<T>(&data);
  }
  const std::map<std::string, std::any>& GetValues() const { return m_dicDatas; }

  void AddAction(const std::string& key, std::function<void()> callback);
  void RemoveAction(const std::string& key) { m_dicActions.erase(key); }
  bool ContainsActionKey(const std::string& key) const { return m_dicActions.contains(key); }
  std::function<void()> GetAction(const std::string& key) const;  // empty: there is none

private:
  std::map<std::string, std::any> m_dicDatas;
  std::map<std::string, std::function<void()>> m_dicActions;
};

// What a window was opened with. Null: without a context, or with nothing of this type.
template <class T>
const T* OpenedWith(const UIWindowContextData* context)
{
  return context ? context->GetData<T>() : nullptr;
}
template <class T>
const T* OpenedWith(const UIWindowContextData* context, const std::string& key)
{
  return context ? context->Get<T>(key) : nullptr;
}

}  // namespace vessa
