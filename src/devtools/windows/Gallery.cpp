#include "data/DataHelper.h"
#include "devtools/WindowSamples.h"
#include "gallery/Panel_BlockedPicture.h"
#include "gallery/Panel_LoadPictureTip.h"
#include "net/NetDataHelper.h"

namespace vessa {

static void ShowBlockedPictures()
{
  if (const auto* const names = NetDataHelper::GetNetPictureList(0); names && names->size() > 3)
    DataHelper::AddDislikePicture({names->begin(), names->begin() + 3});
  Panel_BlockedPicture::ShowView();
}

void AddGalleryWindows()
{
  WindowSamples::Add({
      {.window = "Panel_BlockedPicture", .open = &ShowBlockedPictures},
      {.window = "Panel_LoadPictureTip", .open = [] { Panel_LoadPictureTip::ShowView({"badger"}); }},
  });
}

}  // namespace vessa
