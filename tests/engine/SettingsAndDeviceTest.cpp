/*
 * Checks how settings are read from the command line and how language, country and folders are
 * found through environment variables and files. Command line values outlive an Application and
 * the test that set them, so tests that depend on the system's values must empty them first.
 * Environment variables are changed only through a guard that puts the former values back.
 */
#include <gtest/gtest.h>

#include <array>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"

using namespace engine;

TEST(Settings, ReadsAndChecksTheCommandLine)
{
  const auto read = [](std::vector<const char*> arguments) {
    arguments.insert(arguments.begin(), "program");
    return Settings::ReadArguments(int(arguments.size()), arguments.data());
  };
  EXPECT_EQ(read({"--language", "de", "--country=CH"}), "");
  EXPECT_EQ(Device::Language(), "de");
  EXPECT_EQ(Device::Country(), "CH");
  EXPECT_EQ(read({"--languag", "de"}), "There is no option '--languag'");
  EXPECT_EQ(read({"de"}), "There is no option 'de'");
  EXPECT_EQ(read({"--language"}), "--language needs a value");
  // An option isn't taken as the value of the one before it. The switch in the next line needs no
  // value, so there the same order is valid.
  EXPECT_EQ(read({"--language", "--country", "CH"}), "--language needs a value");
  EXPECT_EQ(read({"--conversion-data", "--country", "CH"}), "");
  EXPECT_TRUE(Settings::IsOn("conversion-data"));
  EXPECT_EQ(read({"--photo-folder", "photos", "--album-folder=/album", "--cloud-folder="}), "");
  // A relative folder is resolved against the working directory; an absolute or an empty one stays
  // as it is.
  EXPECT_EQ(Settings::Get("photo-folder"), std::filesystem::current_path() / "photos");
  EXPECT_EQ(Settings::Get("album-folder"), "/album");
  EXPECT_EQ(Settings::Get("cloud-folder"), "");
  EXPECT_EQ(read({"--photo-folder=", "--album-folder="}), "");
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

namespace {

// Sets environment variables until the end of its scope.
struct Variables {
  explicit Variables(std::initializer_list<std::pair<const char*, const char*>> values)
  {
    for (const auto& [name, value] : values) {
      // The old value has to be copied before setenv(), which may make the pointer from getenv()
      // invalid. Name each variable only once: a second entry would record the new value and
      // restore that one last.
      const char* const before = std::getenv(name);
      former.emplace_back(name, before ? std::optional<std::string>(before) : std::nullopt);
      setenv(name, value, 1);
    }
  }
  ~Variables()
  {
    for (const auto& [name, value] : former)
      value ? setenv(name, value->c_str(), 1) : unsetenv(name);
  }
  // An empty optional means that the variable wasn't set, which differs from an empty value: it is
  // removed again. The names are kept as pointers and must outlive this object.
  std::vector<std::pair<const char*, std::optional<std::string>>> former;
};

}  // namespace

TEST(Device, TakesLanguageAndCountryFromTheSystem)
{
  // LC_ALL goes before LC_MESSAGES, and that before LANG. The first entry of LANGUAGE replaces the
  // language, and the country only if it names one: "de:en" with en_US gives de and US, "zh_TW"
  // gives zh and TW. With the locale C, LANGUAGE is ignored.
  const struct {
    const char *all, *messages, *lang, *preferred, *language, *country;
  } cases[] = {
      {"", "", "de_CH.UTF-8", "", "de", "CH"},
      {"", "fr_FR", "de_CH.UTF-8", "", "fr", "FR"},
      {"ja_JP", "fr_FR", "de_CH", "", "ja", "JP"},
      {"", "", "en_US.UTF-8", "de:en", "de", "US"},
      {"", "", "en_US.UTF-8", "zh_TW", "zh", "TW"},
      {"C", "", "de_DE", "de:en", "en", ""},
      {"", "", "C.UTF-8", "", "en", ""},
      {"", "", "", "", "en", ""},
  };
  // Empty options count as not given. Without this, values from an earlier command line would hide
  // the environment.
  Settings::ReadArguments(3, std::array{"program", "--language=", "--country="}.data());
  for (const auto& [all, messages, lang, preferred, language, country] : cases) {
    const Variables variables{
        {"LC_ALL", all}, {"LC_MESSAGES", messages}, {"LANG", lang}, {"LANGUAGE", preferred}};
    EXPECT_EQ(Device::Language() + "-" + Device::Country(), std::string(language) + "-" + country);
  }
}

TEST(Device, FindsThePicturesFolderOfTheDesktop)
{
  const LastingFolder folder;
  const std::string home = folder.path + "/home", file = folder.path + "/user-dirs.dirs";
  const Variables variables{{"HOME", home.c_str()}, {"XDG_CONFIG_HOME", folder.path.c_str()}};
  // Without an entry the folder is Pictures in the home folder. Otherwise $HOME is replaced,
  // escaped characters are resolved and a slash at the end is dropped, so "$HOME/" gives the home
  // folder itself.
  for (const auto& [entry, place] : std::map<std::string, std::string>{
           {"", home + "/Pictures"},
           {"XDG_PICTURES_DIR=\"$HOME/Bilder\"", home + "/Bilder"},
           {"XDG_PICTURES_DIR=\"/data/my \\$ \\\"pictures\\\"/\"", "/data/my $ \"pictures\""},
           {"XDG_PICTURES_DIR=\"$HOME/\"", home}}) {
    // The temporary stream closes the file at the end of this statement, so the text is complete
    // before PicturesFolder() reads it.
    std::ofstream(file) << "# comment\nXDG_MUSIC_DIR=\"$HOME/Music\"\n" << entry << "\n";
    EXPECT_EQ(Device::PicturesFolder(), place) << entry;
  }
}

TEST(Device, DataFolderIsInTheHomeFolderByDefault)
{
  const LastingFolder home;
  // A relative path such as "data" is ignored like an empty one.
  for (const char* const noPlace : {"", "data"}) {
    const Variables variables{{"HOME", home.path.c_str()}, {"XDG_DATA_HOME", noPlace}};
    EXPECT_EQ(Device::DataFolder("game"), home.path + "/.local/share/game/");
  }
}

TEST(DataFolder, IsAccessibleOnlyToItsOwner)
{
  const LastingFolder folder;
  const Application app({.dataFolder = folder.path + "/new"});
  using std::filesystem::perms;
  EXPECT_EQ(std::filesystem::status(Files::DataFolder()).permissions(), perms::owner_all);
}
