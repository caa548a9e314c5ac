/*
 * Starts three applications in turn on the same folder, to check that saved preferences outlast a
 * restart and that the previous copy replaces a damaged file.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"

using namespace engine;

TEST(Preferences, SavedValuesSurviveARestartAndADamagedFile)
{
  const std::string folder = std::filesystem::temp_directory_path() / "preferences-test";
  std::filesystem::remove_all(folder);
  {
    Application app({.dataFolder = folder});
    Preferences::Set("count", 3);
    Preferences::Set("share", 0.1f);
    Preferences::Set("gone", 1);
    Preferences::Delete("gone");
    Preferences::Save();
    // Set after the save, so the next application must still find 3.
    Preferences::Set("count", 4);
  }
  {
    Application app({.dataFolder = folder});
    EXPECT_EQ(Preferences::Get("count"), 3);
    EXPECT_EQ(float(Preferences::Get("share")), 0.1f);
    EXPECT_EQ(Preferences::Get("gone", -1), -1);
    EXPECT_FALSE(Preferences::Has("gone"));
    Preferences::Set("count", 5);
    Preferences::Save();
    Files::WaitForAll();
    // Waits first, since a save still under way could replace the shortened file. The 5 is lost
    // with it, and the copy from the first application has 3.
    std::filesystem::resize_file(folder + "/preferences.json", 5);
  }
  {
    Application app({.dataFolder = folder});
    EXPECT_EQ(Preferences::Get("count"), 3) << "the previous copy is still good";
    Preferences::DeleteAll();
    EXPECT_FALSE(Preferences::Has("count"));
  }
  std::filesystem::remove_all(folder);
}
