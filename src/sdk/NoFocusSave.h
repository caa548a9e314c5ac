#pragma once

#include "sdk/SDKManager.h"

namespace vessa {

// As long as one of these lives, nothing is saved when the game loses the focus: the phone's keyboard takes
// it each time. A member of its window ends with it, whatever cuts it short.
class NoFocusSave {
public:
  NoFocusSave() { Mark(false); }
  ~NoFocusSave() { Mark(true); }
  NoFocusSave(const NoFocusSave&) = delete;

private:
  static void Mark(bool doSave)
  {
    if (SDKManager* const sdk = SDKManager::Instance())
      sdk->MarkIsDoFocusSave(doSave);
  }
};

}  // namespace vessa
