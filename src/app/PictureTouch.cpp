#include "app/PictureTouch.h"

#include "app/GameMainWindow.h"
#include "data/DataHelper.h"
#include "framework/CInput.h"

namespace vessa {

bool AcceptsPictureTouch()
{
  const auto& mainWindow = GameMainWindow::instance;
  return CInput::touchCount() <= 1 && !(mainWindow && mainWindow->IsTweeningPanel()) &&
         DataHelper::CheckAndSetClickGolalCD();
}

}  // namespace vessa
