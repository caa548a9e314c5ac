#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace vessa {

// Pool of plain objects (no scene objects) for reuse. Pop() gives an object to the caller, who returns it
// with Push(). Main thread only.
template <class T>
class CSObjectPool {
public:
  using Callback = std::function<void(T&)>;

  explicit CSObjectPool(Callback onPop = {}, Callback onPush = {})
      : m_onPop(std::move(onPop)), m_onPush(std::move(onPush))
  {
  }

  std::unique_ptr<T> Pop()
  {
    std::unique_ptr<T> object;
    if (m_objStack.empty()) {
      object = std::make_unique<T>();
    } else {
      object = std::move(m_objStack.back());
      m_objStack.pop_back();
    }
    if (m_onPop)
      m_onPop(*object);
    return object;
  }

  void Push(std::unique_ptr<T> object)
  {
    if (!object)
      return;
    if (m_onPush)
      m_onPush(*object);
    m_objStack.push_back(std::move(object));
  }

private:
  std::vector<std::unique_ptr<T>> m_objStack;
  Callback m_onPop, m_onPush;
};

template <class T>
using TemplateClassPool = CSObjectPool<T>;

}  // namespace vessa
