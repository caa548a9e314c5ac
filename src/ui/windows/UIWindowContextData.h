#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>

#include "framework/Engine.h"

namespace vessa {

// Data that the caller passes to a window when it is shown or hidden. A value can only be read as the type
// that it was stored as, so texts are stored as std::string, never as literals.
class UIWindowContextData {
public:
  UIWindowContextData() = default;
  explicit UIWindowContextData(std::string name, std::any data = {})
      : name(std::move(name)), data(std::move(data))
  {
  }

  std::string name;
  std::any data;

  // Stores a value, or replaces the one that has this key. Does nothing if the key is empty.
  void Add(const std::string& key, std::any value);
  void Remove(const std::string& key) { m_dicDatas.erase(key); }
  bool ContainsKey(const std::string& key) const { return m_dicDatas.contains(key); }
  // Returns null if no value of this type is stored under the key.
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
  // Returns an empty function if the key is unknown.
  std::function<void()> GetAction(const std::string& key) const;

private:
  std::map<std::string, std::any> m_dicDatas;
  std::map<std::string, std::function<void()>> m_dicActions;
};

// Returns the data that a window was opened with. Null if there is no context, or no data of this type.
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
