#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace vessa {

// Plain objects for reuse. Who pops one owns it, and pushes it back when done. For the main thread.
template <class T>
class CSObjectPool {
public:
  using Callback = std::function<void(T&)>;

  explicit CSObjectPool(Callback onPop = {}, Callback onPush = {})
      : m_OnPop(std::move(onPop)), m_OnPush(std::move(onPush))
  {
  }

  std::unique_ptr<T> Pop()
  {
    std::unique_ptr<T> object;
    if (m_ObjStack.empty()) {
      object = std::make_unique<T>();
    } else {
      object = std::move(m_ObjStack.back());
      m_ObjStack.pop_back();
    }
    if (m_OnPop)
      m_OnPop(*object);
    return object;
  }

  void Push(std::unique_ptr<T> object)
  {
    if (!object)
      return;
    if (m_OnPush)
      m_OnPush(*object);
    m_ObjStack.push_back(std::move(object));
  }

private:
  std::vector<std::unique_ptr<T>> m_ObjStack;
  Callback m_OnPop, m_OnPush;
};

template <class T>
using TemplateClassPool = CSObjectPool<T>;

}  // namespace vessa
