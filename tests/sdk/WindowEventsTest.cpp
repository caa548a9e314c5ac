#include "engine/kit/StepFor.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

// Records the window events that the phone reports.
class WindowEvents : public PhoneTest {
public:
  WindowEvents()
  {
    SDKManager::OnApplicationPauseCallFromAndroid.Subscribe(this, &WindowEvents::OnFocusLost);
    SDKManager::OnAndroidBackKeyDown.Subscribe(this, &WindowEvents::OnBackKey);
    SDKManager::OnAppReturnFront.Subscribe(this, &WindowEvents::OnReturn);
    sdk.onApplicationReceiveMemoryWarning.Subscribe(this, &WindowEvents::OnMemoryWarning);
  }
  void OnFocusLost() { notes += "focus "; }
  void OnBackKey() { notes += "back "; }
  void OnReturn(int count) { notes += "return" + std::to_string(count) + " "; }
  void OnMemoryWarning() { notes += "memory "; }

  std::string After(const std::function<void()>& action)
  {
    notes.clear();
    action();
    StepFor(app, 0.1f);
    return notes;
  }

  std::string notes;
};

TEST_F(WindowEvents, ReportFocusLossBackKeyAndLowMemory)
{
  EXPECT_EQ(After([&] { app.SendFocus(false); }), "focus ");
  EXPECT_EQ(After([&] { app.SendFocus(true); }), "");
  sdk.MarkIsDoFocusSave(false);
  EXPECT_EQ(After([&] { app.SendFocus(false); }), "") << "somebody is typing";
  EXPECT_EQ(After([&] { app.SendKey("Escape"); }), "back ");
  EXPECT_EQ(After([&] { Application::onLowMemory.Raise(); }), "memory ");
  for (const std::string expected : {"return1 ", "return2 "}) {
    EXPECT_EQ(After([&] { app.SetPaused(true); }), "");
    EXPECT_EQ(After([&] { app.SetPaused(false); }), expected);
  }
}

}  // namespace
