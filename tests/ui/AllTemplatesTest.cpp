#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "sample/OpenAllPackages.h"
#include "tests/ui/WindowTest.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

// Loads the templates of the game and its packages and creates all registered windows, so new ones are tested
// automatically. Fails if other tests have run in the same process, since they register windows of their own.
// CTest starts a process for each test.
TEST(AllTemplates, LoadAndCreateTheirWindows)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1080, 2400}, Vec2Int{1536, 2048}}) {
    for (const bool dark : {false, true}) {
      Application app({.size = size});
      RegisterModules();
      OpenAllPackages();
      UIManager& manager = *UIManager::Instance();
      UISkinManager::Instance()->TryChangeSkin(dark);
      for (const char* folder : {"ui", "ui/gifts", "scenes"}) {
        for (const std::string& path : Resources::List(folder))
          EXPECT_TRUE(Templates::Load(path)) << Log::LastError();
      }
      for (const std::string& name : UIManager::GetRegisteredWindows())
        EXPECT_TRUE(manager.PreLoadWindow(name)) << name << ": " << Log::LastError();
      app.Step();
    }
  }
}
