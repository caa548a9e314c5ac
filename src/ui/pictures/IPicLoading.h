#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Placeholder that shows that a picture is loading. onFinish is called when the placeholder is fully shown or
// hidden.
class IPicLoading {
public:
  virtual ~IPicLoading() = default;
  virtual void ShowLoading(bool ani, std::function<void()> onFinish = {}) = 0;
  virtual void HideLoading(bool ani, std::function<void()> onFinish = {}) = 0;

  // Shows or hides a placeholder. An object without an IPicLoading component is just switched on or off.
  static void SetShown(SceneObject* object, bool show, bool ani)
  {
    IPicLoading* const loading = object ? object->Get<IPicLoading>() : nullptr;
    if (loading && show)
      loading->ShowLoading(ani);
    else if (loading)
      loading->HideLoading(ani);
    else if (object)
      object->SetActive(show);
  }
};

}  // namespace vessa
