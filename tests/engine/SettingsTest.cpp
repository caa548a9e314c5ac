/*
 * Reads several command lines and checks the values, error texts and help text that result. Values
 * from the command line outlive an Application, while a value from Settings::Set() ends with the
 * Application during which it was set.
 */
#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/Device.h"
#include "engine/Log.h"
#include "engine/Settings.h"

using namespace engine;

TEST(Settings, TheCommandLineGoesBeforeTheFile)
{
  const auto read = [](std::vector<const char*> arguments) {
    // ReadArguments() expects the arguments as main() gets them and skips the first one, the
    // program's name.
    arguments.insert(arguments.begin(), "program");
    return Settings::ReadArguments(int(arguments.size()), arguments.data());
  };
  EXPECT_EQ(read({"--language", "de", "--country=CH"}), "");
  EXPECT_EQ(Device::Language(), "de");
  EXPECT_EQ(Device::Country(), "CH");
  EXPECT_EQ(read({"--languag", "de"}), "There is no option '--languag'");
  EXPECT_EQ(read({"de"}), "There is no option 'de'");
  EXPECT_NE(Settings::Describe().find("--language  "), std::string::npos);
  {
    Application app;
    Settings::Set("language", "ja");
    EXPECT_EQ(Settings::Get("language"), "ja");
  }
  EXPECT_EQ(Settings::Get("language"), "de") << "a run's own choice ends with it";
  EXPECT_EQ(Settings::Get("nonsense"), "");
  EXPECT_EQ(Log::LastError(), "There is no setting 'nonsense'");
}
