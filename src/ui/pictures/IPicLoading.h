#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// What shows that a picture is on its way. onFinish is called once it has come or gone.
class IPicLoading {
public:
  virtual ~IPicLoading() = default;
  virtual void ShowLoading(bool ani, std::function<void()> onFinish = {}) = 0;
  virtual void HideLoading(bool ani, std::function<void()> onFinish = {}) = 0;

  // For an object that may have such a component; one without is just switched on and off.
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
