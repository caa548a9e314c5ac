#pragma once

#include <functional>
#include <memory>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Lets a routine wait for work that reports its end by a callback. All copies share the same state.
//
//   const TemplateIEnumerator answer([](auto self) { Ask([self] { self.Finished(); }); });
//   co_yield answer.Wait();
class TemplateIEnumerator {
public:
  // Calls "begin" at once, which starts the work. If "begin" is empty, the work counts as finished.
  explicit TemplateIEnumerator(const std::function<void(TemplateIEnumerator)>& begin = {});

  void Finished() const { *m_isDone = true; }
  bool IsDone() const { return *m_isDone; }
  Routine Wait() const;

private:
  std::shared_ptr<bool> m_isDone = std::make_shared<bool>(false);
};

}  // namespace vessa
