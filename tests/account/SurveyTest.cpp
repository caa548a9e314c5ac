/*
 * Checks what the survey reports to analytics when it is answered and when it is closed. The
 * fixture opens the survey and records the calls to the phone from then on, and TakeAnswer() picks
 * the report out of them.
 */
#include "app/Panel_SamplingSurveyView.h"
#include "data/GamePrefs.h"
#include "tests/account/Device.h"

using namespace vessa;

namespace {

// The folder is a base in front of Device, because Device needs it in its constructor and members
// would come too late.
struct SurveyFolder {
  LastingFolder folder;
};
struct Survey : testing::Test, SurveyFolder, Device {
  Survey() : Device(folder)
  {
    Panel_SamplingSurveyView::ShowView(Panel_SamplingSurveyView::Type::play_days_1, "cat");
    Pass(1);
    // Recording starts after the survey is open, so calls from the start of the game aren't
    // searched.
    LocalPhone::Current()->RecordCalls();
  }
  void Touch(const std::string& name)
  {
    EXPECT_TRUE(app.Tap("Panel_SamplingSurveyView/" + name)) << name;
    Pass(0.5f);
  }
  // Returns the content of the first report with the survey's event name, or an empty text if none
  // was sent.
  std::string TakeAnswer()
  {
    for (const LocalPhone::NativeCall& call : LocalPhone::Current()->TakeCalls()) {
      if (call.arguments.size() > 1 && call.arguments[0] == NativeValue(std::string("act_sampling_survey")))
        return std::get<std::string>(call.arguments[1]);
    }
    return "";
  }
};

}  // namespace

TEST_F(Survey, SendsOnlyAnswersForTheChosenRating)
{
  EXPECT_TRUE(GamePrefs::GetBool(GamePrefsKey::HasShownSamplingSurveyView));
  Touch("badBtnComp");
  SceneObject& tags = *app.Find("Panel_SamplingSurveyView/tagItemRoot");
  tags.GetChildren()[0]->Get<Button>()->Click();
  app.Find("Panel_SamplingSurveyView/inputField")->Get<TextField>()->SetText("more cats");
  // The change of rating must drop the tag chosen for the bad one but keep the text. So the report
  // below has only the tag chosen afterwards, "good_color", and "more cats".
  Touch("goodBtnComp");
  EXPECT_FALSE(tags.GetChildren()[5]->IsActive());
  tags.GetChildren()[1]->Get<Button>()->Click();
  Touch("OkBtn");
  const std::string answer = TakeAnswer();
  EXPECT_TRUE(
      answer.starts_with(R"({"e_type":"play_days_1","e_number":3,"e_result":["good_color","more cats"],)"
                         R"("e_object":"cat")"))
      << answer;
  Pass(4);
  EXPECT_FALSE(IsShown("Panel_SamplingSurveyView")) << "it thanks, and goes";
}

TEST_F(Survey, SendsNothingWhenClosed)
{
  Touch("closeBtn");
  Pass(1);
  EXPECT_FALSE(IsShown("Panel_SamplingSurveyView"));
  EXPECT_EQ(TakeAnswer(), "");
}
