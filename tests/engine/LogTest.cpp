#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"

using namespace engine;

TEST(Log, ListenersGetMessagesHiddenFromTheOutput)
{
  Application app;
  struct Listener : Tracked {
    std::vector<std::string> lines;
    void OnLine(LogLevel level, const std::string& text)
    {
      lines.push_back(std::to_string(int(level)) + text);
      Log::Info("heard");
    }
  } listener;
  Log::onLine.Subscribe(&listener, &Listener::OnLine);
  Log::SetOutput(LogLevel::Error);
  testing::internal::CaptureStderr();
  Log::Info("a");
  Pool::Run([] { Log::Warning("b"); });
  app.Step();
  Log::Error("c");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "error: c\n");
  Log::SetOutput(LogLevel::Info);
  EXPECT_EQ(listener.lines, (std::vector<std::string>{"0a", "1b", "2c"}));
  EXPECT_EQ(Log::LastError(), "c");
}

// Messages can quote downloaded documents, whose control characters must not reach the terminal.
TEST(Log, ReplacesTerminalControlCharacters)
{
  testing::internal::CaptureStderr();
  Log::Error(
      "a\x1b[2Jb\x7f \xc2\x9b"
      "1mc é\n");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "error: a?[2Jb? ?1mc é\n\n");
}
