#include "app/Modules.h"

namespace vessa {

// Each function is defined in the Module.cpp of its folder. In the players' program, NoDevtools.cpp defines
// an empty RegisterDevtools().
void RegisterFramework();
void RegisterAnalytics();
void RegisterApp();
void RegisterAccount();
void RegisterAccountWindows();
void RegisterAchievements();
void RegisterActivities();
void RegisterAds();
void RegisterCards();
void RegisterCheckIn();
void RegisterCollections();
void RegisterConfig();
void RegisterData();
void RegisterDevtools();
void RegisterDice();
void RegisterDig();
void RegisterEaster();
void RegisterEgg();
void RegisterGallery();
void RegisterLoading();
void RegisterNet();
void RegisterPackages();
void RegisterPaint();
void RegisterPaintView();
void RegisterPets();
void RegisterPicture();
void RegisterRewards();
void RegisterSample();
void RegisterSdk();
void RegisterSeason();
void RegisterSettings();
void RegisterSupport();
void RegisterUi();

void RegisterModules()
{
  RegisterFramework();
  RegisterAnalytics();
  RegisterApp();
  RegisterAccount();
  RegisterAchievements();
  RegisterActivities();
  RegisterAds();
  RegisterCards();
  RegisterCollections();
  RegisterConfig();
  RegisterData();
  RegisterDevtools();
  RegisterDice();
  RegisterDig();
  RegisterEaster();
  RegisterEgg();
  RegisterGallery();
  RegisterLoading();
  RegisterNet();
  RegisterPackages();
  RegisterPaint();
  RegisterPaintView();
  RegisterPets();
  RegisterPicture();
  RegisterRewards();
  RegisterSample();
  RegisterSdk();
  RegisterSeason();
  RegisterSettings();
  RegisterCheckIn();
  RegisterAccountWindows();
  RegisterSupport();
  RegisterUi();
}

}  // namespace vessa
