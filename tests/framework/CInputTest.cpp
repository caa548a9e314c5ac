#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "framework/CInput.h"

using namespace vessa;

namespace {

// Returns the state of the pointer in this frame: "d" if it was pressed just now, "p" if it is down, "u" if
// it was released, and the number of fingers.
std::string Describe()
{
  return std::string(CInput::GetMouseButtonDown() ? "d" : "") + (CInput::IsMouseButtonPressing() ? "p" : "") +
         (CInput::GetMouseButtonUp() ? "u" : "") + std::to_string(CInput::touchCount());
}

}  // namespace

TEST(CInput, ReportsPressesReleasesAndFingerCount)
{
  constexpr auto Began = TouchPhase::Began, Moved = TouchPhase::Moved, Ended = TouchPhase::Ended,
                 Cancelled = TouchPhase::Cancelled;
  constexpr auto Finger = TouchKind::Finger, Pen = TouchKind::Pen, Mouse = TouchKind::Mouse;
  struct Sent {
    int id;
    TouchPhase phase;
    TouchKind kind = Finger;
  };
  const struct {
    const char* name;
    std::vector<std::vector<Sent>> frames;
    std::vector<std::string> answers;
  } cases[] = {
      {"a tap", {{{1, Began}}, {}, {{1, Ended}}, {}}, {"dp1", "p1", "pu1", "0"}},
      {"a lost touch", {{{1, Began}}, {{1, Cancelled}}, {}}, {"dp1", "pu1", "0"}},
      {"a pinch",
       {{{1, Began}, {2, Began}}, {{1, Moved}, {2, Moved}}, {{1, Ended}, {2, Ended}}, {}},
       {"2", "2", "2", "0"}},
      {"a second finger joins, the first lifts",
       {{{1, Began}}, {{2, Began}}, {{1, Ended}}, {}, {{2, Ended}}},
       {"dp1", "2", "u2", "p1", "pu1"}},
      {"a second finger joins and lifts",
       {{{1, Began}}, {{2, Began}}, {{2, Ended}}, {{1, Ended}}},
       {"dp1", "2", "2", "pu1"}},
      {"the pen", {{{5, Began, Pen}}, {{5, Moved, Pen}}, {{5, Ended, Pen}}, {}}, {"dp0", "p0", "u0", "0"}},
      {"the mouse", {{{0, Began, Mouse}}, {}, {{0, Cancelled, Mouse}}, {}}, {"dp0", "p0", "u0", "0"}},
      {"the mouse beside two fingers", {{{1, Began}, {2, Began}, {0, Began, Mouse}}}, {"dp2"}},
  };
  for (const auto& [name, frames, answers] : cases) {
    SCOPED_TRACE(name);
    Application app;
    for (std::size_t i = 0; i < frames.size(); ++i) {
      for (const Sent& sent : frames[i])
        app.SendTouch(sent.id, sent.phase, {100, 200}, sent.kind);
      app.Step();
      EXPECT_EQ(Describe(), answers[i]) << "frame " << i;
    }
  }
}

TEST(CInput, ReportsReleasesEvenIfNotPolledBefore)
{
  Application app;
  CInput::Init();
  app.SendTouch(1, TouchPhase::Began, {});
  app.Step();
  app.SendTouch(2, TouchPhase::Began, {});
  app.Step();
  app.SendTouch(1, TouchPhase::Ended, {});
  app.Step();
  EXPECT_TRUE(CInput::GetMouseButtonUp());
}

TEST(CInput, ReportsThePointerPosition)
{
  Application app;
  EXPECT_EQ(CInput::mousePosition(), Vec3());
  app.SendWheel({1, 2}, {0, 5});
  app.Step();
  EXPECT_EQ(CInput::mousePosition(), Vec3(1, 2));
  EXPECT_EQ(CInput::GetAxis_Wheel(), 3);
  app.SendTouch(5, TouchPhase::Began, {3, 4}, TouchKind::Pen);
  app.Step();
  EXPECT_EQ(CInput::mousePosition(), Vec3(3, 4));
  app.SendTouch(1, TouchPhase::Began, {5, 6});
  app.SendTouch(2, TouchPhase::Began, {7, 8});
  app.Step();
  EXPECT_EQ(CInput::mousePosition(), Vec3(5, 6));
}

TEST(CInput, ReportsOnlyLetterKeysAndEscape)
{
  Application app;
  for (const char* key : {"Escape", "Q", "Left"})
    app.SendKey(key);
  app.Step();
  EXPECT_TRUE(CInput::anyKeyDown());
  EXPECT_TRUE(CInput::GetKeyDown("Escape"));
  EXPECT_TRUE(CInput::GetKeyDown("Q"));
  EXPECT_FALSE(CInput::GetKeyDown("Left"));
  app.Step();
  EXPECT_FALSE(CInput::GetKeyDown("Q"));
}
