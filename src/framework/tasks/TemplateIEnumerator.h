#pragma once

#include <functional>
#include <memory>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Lets a routine wait for something that answers by a call. All copies mean the same one.
//
//   const TemplateIEnumerator answer([](auto self) { Ask([self] { self.Finished(); }); });
//   co_yield answer.Wait();
class TemplateIEnumerator {
public:
  // The work is begun here; without any, it is finished at once.
  explicit TemplateIEnumerator(const std::function<void(TemplateIEnumerator)>& begin = {});

  void Finished() const { *m_isDone = true; }
  bool IsDone() const { return *m_isDone; }
  Routine Wait() const;

private:
  std::shared_ptr<bool> m_isDone = std::make_shared<bool>(false);
};

}  // namespace vessa
