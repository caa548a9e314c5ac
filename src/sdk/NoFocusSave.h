#pragma once

#include "sdk/SDKManager.h"

namespace vessa {

// While an object of this class exists, the game isn't saved when it loses the focus. Windows with a text
// field have one as a member, because the phone's keyboard takes the focus each time.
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
