#include <gtest/gtest.h>

#include <algorithm>
#include <thread>

#include "analytics/ExceptionHunter.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "tests/analytics/Reports.h"

using namespace vessa;
using namespace vessa::GameException;

TEST(ExceptionInfoTest, SplitsErrorsIntoNameReasonAndStack)
{
  using enum LogType;
  struct Case {
    LogType type;
    const char* condition;
    const char* name;
    const char* reason;
    const char* stack;
  };
  for (const Case& one : std::initializer_list<Case>{
           {Error, "no colon", "EngineError", "no colon", "s"},
           {Assert, "Assert: x", "EngineAssert", "Assert: x", "s"},
           {Exception, "IOException:  disk\nfull ", "IOException", "disk\nfull", "s"},
           {Exception, "My Exception: disk", "EngineException", "My Exception: disk", "s"},
           {Exception, "a:b:Exception", "a:b", "Exception", "s"},
           {Exception, "Error: disk", "EngineException", "Error: disk", "s"},
           {Exception, "Exception:", "Exception", "Exception:", "s"},
           {Error, "Unhandled Exception: System.IO.IOException: Disk full at A.B () at C.D ()", "IOException",
            "Disk full", "s\nA.B ()\nC.D ()"},
           {Error, "Unhandled Exception: X: y at A.B () [0x00000] in <filename unknown>:0", "X", "y",
            "s\nA.B ()"},
           {Error, "Unhandled Exception: LuaScriptException: a.lua:3 bad stack traceback: [C]: in x [string]",
            "LuaScriptException", "a.lua:3 bad ", "s\n[C]: in x \n[string]"},
           {Error, "Unhandled Exception:", "EngineError", "Unhandled Exception:", "s"}}) {
    const ExceptionInfo info = ParseException(one.type, one.condition, "s");
    EXPECT_EQ(info.name, one.name) << one.condition;
    EXPECT_EQ(info.reason, one.reason) << one.condition;
    EXPECT_EQ(info.stack, one.stack) << one.condition;
  }
  for (const auto& [version, number] : std::initializer_list<std::pair<const char*, int>>{{"1.2.3", 123},
                                                                                          {"2.10.5", 2105},
                                                                                          {"1.2", -1},
                                                                                          {"", -1},
                                                                                          {"1..3", 103},
                                                                                          {"1.2.x", 0},
                                                                                          {"1.2.3.4", 123}})
    EXPECT_EQ(TransVersionToInt(version), number) << version;
}

namespace {

struct ExceptionHunterTest : testing::Test, Tracked {
  ExceptionHunterTest()
  {
    Log::SetOutput(LogLevel::Nothing);
    ExceptionHunter::Instance();
  }
  ~ExceptionHunterTest() override { Log::SetOutput(LogLevel::Info); }
  // Logs another error for each error, as a faulty listener could do.
  void OnLine(const LogLevel&, const std::string&) { Log::Error("a listener's own"); }
  static std::size_t CountLines(const std::string& text)
  {
    return std::size_t(std::ranges::count(text, '\n'));
  }

  Application app;
  SDKManager& sdk = *SDKManager::Instance();
  Reports reports;
};

}  // namespace

TEST_F(ExceptionHunterTest, CombinesEqualErrorsOfAllThreads)
{
  Log::onLine.Subscribe(this, &ExceptionHunterTest::OnLine);
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i)
    threads.emplace_back([] {
      for (int j = 0; j < 1000; ++j)
        Log::Error("the disk is gone");
    });
  for (int i = 0; i < 1000; ++i)
    Log::Error("the disk is gone");
  for (std::thread& thread : threads)
    thread.join();
  Log::Warning("no error");
  Log::Error("");
  StepFor(app, 7);
  const std::string told = reports.Take();
  EXPECT_EQ(CountLines(told), 1u) << told;
  EXPECT_NE(told.find("\"e_count\":5000"), std::string::npos) << told;
  EXPECT_NE(told.find("abstract stack: the disk is gone"), std::string::npos) << told;
  Log::Error("the disk is gone");  // counted in the next reporting period
  StepFor(app, 13);
  EXPECT_NE(reports.Take().find("\"e_count\":1"), std::string::npos);
}

TEST_F(ExceptionHunterTest, LimitsTheNumberOfReportedErrors)
{
  for (int i = 0; i < 3000; ++i)
    Log::Error("error " + std::to_string(i) + std::string(i % 100 == 0 ? 1'000'000 : 0, '\xff'));
  std::string told;
  for (int i = 0; i < 120; ++i) {
    StepFor(app, 1);
    told += reports.Take();
  }
  EXPECT_EQ(CountLines(told), ExceptionHunter::maxKinds);
}

TEST_F(ExceptionHunterTest, DoesNotReportErrorsOfItsOwnReports)
{
  sdk.GetAppVersion();  // creates the simulated phone
  LocalPhone::Current()->Refuse("SendException");
  struct Errors : Tracked {
    void OnLine(const LogLevel& level, const std::string&) { count += level == LogLevel::Error; }
    int count = 0;
  } errors;
  Log::onLine.Subscribe(&errors, &Errors::OnLine);
  for (int i = 0; i < 1000; ++i)
    Log::Error(i % 2 ? "odd" : "even");
  StepFor(app, 60);
  EXPECT_EQ(errors.count, 1000 + 2);  // the two additional errors are the phone's refusals of two reports
}
