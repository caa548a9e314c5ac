#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/kit/LastingFolder.h"

static std::string Read(const std::string& path)
{
  std::ifstream file(path);
  return {std::istreambuf_iterator(file), {}};
}

// join_json merges the texts and switches of all features. It fails if two files define the same name.
TEST(JoinJson, MergesFilesAndRejectsDuplicateNames)
{
  const engine::LastingFolder folder;
  const auto join = [&](const std::string& arguments) {
    const std::string program =
        std::filesystem::read_symlink("/proc/self/exe").parent_path() / "tools/json/join_json";
    const std::string command =
        "cd " + folder.path + " && " + program + " " + arguments + " out.json 2>complaint";
    return std::system(command.c_str()) == 0;
  };
  std::ofstream(folder.path + "/one.json") << R"({"English": {"Yes": "Yes"}, "German": {"Yes": "Ja"}})";
  std::ofstream(folder.path + "/two.json") << R"({"English": {"No": "No"}})";
  std::ofstream(folder.path + "/three.json") << R"({"German": {"Yes": "Jawohl"}})";

  EXPECT_TRUE(join("one.json two.json"));
  EXPECT_EQ(Read(folder.path + "/out.json"), R"({"English":{"Yes":"Yes","No":"No"},"German":{"Yes":"Ja"}})");
  EXPECT_TRUE(join("--below texts two.json one.json"));
  EXPECT_EQ(Read(folder.path + "/out.json"),
            R"({"English":{"No":"No"},"texts":{"English":{"Yes":"Yes"},"German":{"Yes":"Ja"}}})");

  EXPECT_FALSE(join("one.json two.json three.json"));
  EXPECT_EQ(Read(folder.path + "/complaint"), "Both one.json and three.json have the member \"Yes\"\n");
  std::ofstream(folder.path + "/two.json") << "{";
  EXPECT_FALSE(join("one.json two.json"));
}
