#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace {

// Tests cmake/make-assets with a small script as the maker.
class MakeAssets : public testing::Test {
protected:
  void SetUp() override
  {
    char name[] = "/tmp/make-assets-XXXXXX";
    m_folder = mkdtemp(name);
    Write("input", "one");
    Write("hash", "first maker");
    // The script logs each run and writes its output in two steps.
    Write("maker", "#!/bin/sh\necho x >>\"$1\"\nprintf half >\"$3\"\neval \"$STOP\"\ncat \"$2\" >>\"$3\"\n");
    fs::permissions(m_folder / "maker", fs::perms::owner_all);
  }
  void TearDown() override { fs::remove_all(m_folder); }

  void Write(const std::string& name, const std::string& text) { std::ofstream(m_folder / name) << text; }

  std::string Read(const std::string& name)
  {
    std::ifstream file(m_folder / name);
    return std::string(std::istreambuf_iterator<char>(file), {});
  }

  bool Make(const std::string& assets = "made", const std::string& stop = "")
  {
    const std::string folder = m_folder.string() + "/";
    const std::string command = "STOP='" + stop + "' cmake/make-assets " + folder + "cache " + folder +
                                "hash " + folder + assets + " " + folder + "maker " + folder +
                                "runs : " + folder + "input : art/output 2>/dev/null";
    return std::system(command.c_str()) == 0;
  }

  int CountRuns() { return Read("runs").size() / 2; }

  fs::path m_folder;
};

}  // namespace

TEST_F(MakeAssets, RunsTheMakerOnlyIfInputOrMakerChanged)
{
  EXPECT_TRUE(Make());
  EXPECT_EQ(Read("made/art/output"), "halfone");
  EXPECT_TRUE(Make("another/tree"));
  EXPECT_EQ(Read("another/tree/art/output"), "halfone");
  EXPECT_EQ(CountRuns(), 1);

  Write("input", "two");
  EXPECT_TRUE(Make());
  EXPECT_EQ(Read("made/art/output"), "halftwo");
  Write("hash", "second maker");
  EXPECT_TRUE(Make());
  EXPECT_EQ(CountRuns(), 3);
}

TEST_F(MakeAssets, KeepsTheOldFileWhenTheMakerStopsHalfWay)
{
  EXPECT_TRUE(Make());
  Write("input", "two");
  for (const char* stop : {"exit 1", "kill -9 $$", "kill -9 $PPID $$"}) {
    EXPECT_FALSE(Make("made", stop)) << stop;
    EXPECT_EQ(Read("made/art/output"), "halfone") << stop;
  }
  EXPECT_TRUE(Make());
  EXPECT_EQ(Read("made/art/output"), "halftwo");
}
