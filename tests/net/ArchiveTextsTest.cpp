#include <gtest/gtest.h>

#include <thread>

#include "net/ArchiveTexts.h"

using namespace vessa;

static std::string Write(const std::function<void(std::string&)>& writer)
{
  std::string json;
  writer(json);
  return json;
}

// A writer keeps the texts as they were when it was created, so that another thread can write them while the
// main thread changes the originals.
TEST(ArchiveTexts, WriterIgnoresLaterChanges)
{
  ArchiveTexts texts;
  EXPECT_EQ(Write(texts.GetWriter()), "");
  std::string expected;
  for (int i = 0; i < 1000; ++i) {
    texts.Put(i, std::to_string(i));
    expected += (i > 0 ? "," : "") + std::to_string(i);
  }
  std::string written;
  std::thread thread([&written, writer = texts.GetWriter()] { written = Write(writer); });
  for (int i = 0; i < 1001; ++i)
    texts.Put(i, "x");
  thread.join();
  EXPECT_EQ(written, expected);
  EXPECT_EQ(Write(texts.GetWriter()).size(), 2001u);
}
