#include "app/Modules.h"

namespace vessa {

// Each stands in the Module.cpp of its folder.
void RegisterFramework();
void RegisterAnalytics();
void RegisterApp();
void RegisterCollections();
void RegisterConfig();
void RegisterData();
void RegisterDevtools();
void RegisterGallery();
void RegisterNet();
void RegisterPaint();
void RegisterPaintView();
void RegisterPicture();
void RegisterRewards();
void RegisterSample();
void RegisterSdk();
void RegisterSettings();
void RegisterSupport();
void RegisterUi();

void RegisterModules()
{
  RegisterFramework();
  RegisterAnalytics();
  RegisterApp();
  RegisterCollections();
  RegisterConfig();
  RegisterData();
  RegisterDevtools();
  RegisterGallery();
  RegisterNet();
  RegisterPaint();
  RegisterPaintView();
  RegisterPicture();
  RegisterRewards();
  RegisterSample();
  RegisterSdk();
  RegisterSettings();
  RegisterSupport();
  RegisterUi();
}

}  // namespace vessa
