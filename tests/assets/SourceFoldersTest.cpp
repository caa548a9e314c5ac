#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <vector>

namespace {

// Reads the level of each folder from src/README.md: the line "3. `ui/`: windows; `paint/`: pictures" puts
// both folders on level 3.
std::map<std::string, int> ReadLevels()
{
  std::map<std::string, int> levels;
  std::ifstream list("src/README.md");
  static const std::regex folder("`([\\w/]+)/`");
  for (std::string line; std::getline(list, line) && line != "# Shipped files";) {
    const int level = std::atoi(line.c_str());
    for (std::sregex_iterator found(line.begin(), line.end(), folder);
         level > 0 && found != std::sregex_iterator(); ++found)
      levels[found->str(1)] = level;
  }
  return levels;
}

// Returns the level of a file: that of the nearest parent folder in the list, or 0 if there is none.
int LevelOf(const std::map<std::string, int>& levels, std::filesystem::path file)
{
  while (file.has_parent_path()) {
    file = file.parent_path();
    if (const auto found = levels.find(file); found != levels.end())
      return found->second;
  }
  return 0;
}

// Returns the engine's subfolders, lowest first. Their lines in src/README.md begin like "- `base/`:".
std::vector<std::string> ReadEngineFolders()
{
  std::vector<std::string> folders;
  std::ifstream list("src/README.md");
  static const std::regex folder("`(\\w+)/`");
  for (std::string line; std::getline(list, line);) {
    for (std::sregex_iterator found(line.begin(), line.end(), folder);
         line.starts_with("- `") && found != std::sregex_iterator(); ++found)
      folders.push_back(found->str(1));
  }
  return folders;
}

// Collects the header and all headers that it includes, directly or through other headers of the game.
void Collect(const std::string& header, std::set<std::string>& headers)
{
  if (!headers.insert(header).second)
    return;
  static const std::regex include("#include [<\"](.*)[>\"].*");
  std::ifstream source("src/" + header);
  std::smatch found;
  for (std::string line; std::getline(source, line);) {
    if (std::regex_match(line, found, include))
      Collect(found[1], headers);
  }
}

}  // namespace

TEST(SourceFolders, HeadersOutsideTheEngineIncludeNoLargeLibraries)
{
  static const std::regex large("(boost|curl|GLES.|EGL|SDL2)/.*|pugixml.hpp|ft2build.h|openssl/.*");
  int checked = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    const std::string name = file.path().lexically_relative("src");
    if (file.path().extension() != ".h" || name.starts_with("engine/"))
      continue;
    std::set<std::string> headers;
    Collect(name, headers);
    for (const std::string& header : headers)
      EXPECT_FALSE(std::regex_match(header, large)) << name << " brings " << header << " along";
    ++checked;
  }
  EXPECT_GT(checked, 100);
}

TEST(SourceFolders, IncludeOnlyTheirOwnLevelOrLower)
{
  const std::map<std::string, int> levels = ReadLevels();
  static const std::regex include("#include \"(\\w+/.*)\"");
  int checked = 0;
  for (const auto& top : std::filesystem::directory_iterator("src")) {
    if (!top.is_directory())
      continue;
    const std::string folder = top.path().filename();
    ASSERT_TRUE(levels.contains(folder)) << folder << " is missing in src/README.md";
    for (const auto& file : std::filesystem::recursive_directory_iterator(top)) {
      // Module.cpp may include any level, because it connects its folder with the rest of the game.
      if (file.is_directory() || file.path().filename() == "Module.cpp")
        continue;
      const int level = LevelOf(levels, file.path().lexically_relative("src"));
      std::ifstream source(file.path());
      std::smatch found;
      for (std::string line; std::getline(source, line);) {
        if (!std::regex_match(line, found, include))
          continue;
        const int included = LevelOf(levels, found.str(1));
        ASSERT_GT(included, 0) << file.path() << ": " << line;
        EXPECT_LE(included, level) << file.path() << ": " << line;
        ++checked;
      }
    }
  }
  EXPECT_GT(checked, 100);
}

TEST(SourceFolders, EngineHeadersIncludeNoHigherSubfolders)
{
  const std::vector<std::string> folders = ReadEngineFolders();
  const auto getLevel = [&](const std::string& folder) { return std::ranges::find(folders, folder); };
  static const std::regex include("#include \"engine/(\\w+)/.*");
  int checked = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator("src/engine")) {
    if (file.path().extension() != ".h")
      continue;
    const auto level = getLevel(file.path().parent_path().filename());
    ASSERT_NE(level, folders.end()) << file.path() << " has no place in src/README.md";
    std::ifstream source(file.path());
    std::smatch found;
    for (std::string line; std::getline(source, line);) {
      if (!std::regex_match(line, found, include))
        continue;
      EXPECT_LE(getLevel(found[1]), level) << file.path() << ": " << line;
      ++checked;
    }
  }
  EXPECT_GT(checked, 100);
}
