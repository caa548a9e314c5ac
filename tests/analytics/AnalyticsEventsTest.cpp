/*
 * Pins the exact report text of the analytics events, down to the order of the keys and whether a
 * value is quoted. Check runs a table of calls in order and empties the report after each one, so
 * a row sees only its own lines, while anything the game remembers carries over to the next row.
 * Facts that the events look up themselves, such as the login, the pet or the season, come from
 * the getters of ReportedState, which a test fills before it sends. The last two tests belong
 * together: one expects activity events without such progress, the other with it.
 */
#include <gtest/gtest.h>

#include "analytics/ActivityEvents.h"
#include "analytics/DialogEvents.h"
#include "analytics/LaunchEvents.h"
#include "analytics/PaintingEvents.h"
#include "analytics/PictureEvents.h"
#include "analytics/ReportedState.h"
#include "analytics/ToolEvents.h"
#include "data/Props.h"
#include "data/ServerConfig.h"
#include "data/ServerConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Screens.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"
#include "tests/analytics/Reports.h"

using namespace vessa;
using namespace vessa::StatisticsHelper;

namespace {

// A call that sends an event, and the line expected in the report. Parameters that don't matter for the case
// are left out.
struct Row {
  // A plain function pointer, so only lambdas without captures fit. A row can't use the fixture or
  // local variables of the test and has to build its arguments inside the lambda.
  void (*send)();
  // The whole text that the call adds to the report, with the line break at the end of each line.
  // A call that sends several events has their lines one after another, and an empty text means
  // that the call must report nothing.
  const char* reported;
};

// GoogleTest builds a new fixture for each test, so the application and the reports are set up
// again each time and the tests don't share these members.
struct AnalyticsEventsTest : testing::Test {
  // A wrong row doesn't end the test. Its text has been taken from the report by then, so the rows
  // after it are still compared with their own lines only.
  void Check(std::initializer_list<Row> rows)
  {
    // Rows have no names, so a failure message gives their position, counted from 0: "row 2" is
    // the third entry of the table.
    int number = 0;
    for (const Row& row : rows) {
      row.send();
      EXPECT_EQ(reports.Take(), row.reported) << "row " << number;
      ++number;
    }
  }

  // Members are built in the order in which they stand here and destroyed in reverse, so the
  // application exists before the SDK manager is fetched and outlives the reports.
  Application app;
  SDKManager& sdk = *SDKManager::Instance();
  Reports reports;
};

// Optional arguments that are left out are handled in two ways. The tool events still write
// "e_number":0, whereas events such as v_achievement, act_events_notification and
// act_calendar_funnel leave the key out altogether.
TEST_F(AnalyticsEventsTest, MainScreenAndToolEventsHaveTheRightParameters)
{
  // The order of the banner rows matters. The first bannershow of "b" is reported and the second
  // one is not, while a click on the same banner still is. An empty banner name reports nothing.
  // The tab numbers 4 and -1 are cast from plain integers to show that values without a tab name
  // are dropped instead of being sent with a wrong one.
  Check({
      {[] { Send_UseTool(Object_UseTool::video_token, Status_UseTool::ad_ready); },
       "act_use_tool {\"e_object\":\"video_token\",\"e_status\":\"ad_ready\",\"e_number\":0}\n"},
      {[] { Send_AddProp(Object_GetTool::paint_bucket, Source_AddProp::check_in); },
       "act_get_tool {\"e_object\":\"paint_bucket\",\"e_source\":\"check_in\",\"e_number\":0}\n"},
      {[] { Send_Act_SetStarterHint(3); }, "act_setstarterhint {\"e_number\":3}\n"},
      {[] { Send_HintPopup_PaintView(Action_Hint::click); }, "v_2hint_popup {\"e_action\":\"click\"}\n"},
      {[] { Send_HintPopup_FinishView(Action_Hint::show); }, "v_2hint_button {\"e_action\":\"show\"}\n"},
      {[] { Send_Tab_Click(GameMainPanelType::Mine); }, "act_tab {\"e_action\":\"my_painting\"}\n"},
      {[] { Send_Tab_Show(GameMainPanelType::News); }, "act_tab {\"e_action\":\"show_news\"}\n"},
      {[] { Send_Tab_Click(GameMainPanelType(4)); }, ""},
      {[] { Send_Tab_Show(GameMainPanelType(-1)); }, ""},
      {[] { Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannershow, "b"); },
       "v_banner {\"e_action\":\"bannershow\",\"e_object\":\"b\"}\n"},
      {[] { Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannershow, "b"); }, ""},
      {[] { Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannerclick, "b"); },
       "v_banner {\"e_action\":\"bannerclick\",\"e_object\":\"b\"}\n"},
      {[] { Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannerclick, ""); }, ""},
      {[] { Send_Long_Press("cat", Long_Press_Action::block); }, "v_long_press {\"e_action\":\"block\"}\n"},
      {[] { Send_Act_Achievement("UseHint", 5); },
       "act_get_achievement {\"e_action\":\"get_achievement\",\"e_type\":\"achievement_UseHint_5\"}\n"},
      {[] { Send_V_Achievement(Action_V_Achievement::click_color, "x"); },
       "v_achievement {\"e_action\":\"click_color\",\"e_type\":\"x\"}\n"},
      {[] { Send_V_Achievement(Action_V_Achievement::show); }, "v_achievement {\"e_action\":\"show\"}\n"},
      {[] { Send_Act_Events(Action_Act_Events::Collection); }, "act_events {\"e_action\":\"Collection\"}\n"},
      {[] { Send_ActEventsNotification(Action_ActEventsNotification::dlg_show, 12); },
       "act_events_notification {\"e_action\":\"dlg_show\",\"e_object\":12}\n"},
      {[] { Send_ActEventsNotification(Action_ActEventsNotification::click_close); },
       "act_events_notification {\"e_action\":\"click_close\"}\n"},
      {[] { Send_calendar(Action_Calendar_funnel::click_image, "cat"); },
       "act_calendar_funnel {\"e_action\":\"click_image\",\"e_object\":\"cat\"}\n"},
      {[] { Send_calendar(Action_Calendar_funnel::close); },
       "act_calendar_funnel {\"e_action\":\"close\"}\n"},
      {[] { Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::show_window); },
       "act_daily_reward_funnel {\"e_action\":\"show_window\"}\n"},
  });
}

// The action decides which of the other arguments reach the report. The rating dialog gets 5 both
// times but writes it for confirm only, and the help event writes its 7 for question but not for
// contact_us.
TEST_F(AnalyticsEventsTest, DialogAndHelpEventsHaveTheRightParameters)
{
  using enum Resut_Act_Sampling_Survey;
  // Whether a value is quoted is part of the check. The rating is sent as the text "5", the survey
  // number as a plain 1, and data recovery mixes both: 9 and 4 are numbers, while 12 is the text
  // "12".
  Check({
      {[] { Send_SettingEvent(Action_Setting::turn_off, Object_Setting::sound); },
       "d_setting {\"e_action\":\"turn_off\",\"e_object\":\"sound\"}\n"},
      {[] { Send_SettingEvent(Action_Setting::click_close); }, "d_setting {\"e_action\":\"click_close\"}\n"},
      {[] { Send_PrivacyPolicyTipView(Action_PrivacyPolicyTipView::clikc_privacy); },
       "v_privacy {\"e_action\":\"clikc_privacy\"}\n"},
      {[] { Send_Dlg_Rate(Action_Dlg_Rate::show, 5); }, "dlg_rate {\"e_action\":\"show\"}\n"},
      {[] { Send_Dlg_Rate(Action_Dlg_Rate::confirm, 5); },
       "dlg_rate {\"e_action\":\"confirm\",\"e_number\":\"5\"}\n"},
      {[] {
         // The enumerator ends in an underscore because auto is a keyword in C++. The report must
         // show the name without it.
         Send_Dlg_Notification_Guide(Action_Dlg_Notification_Guide::show,
                                     Source_Dlg_Notification_Guide::auto_);
       },
       "dlg_notification_guide {\"e_action\":\"show\",\"e_source\":\"auto\"}\n"},
      {[] { Send_Hide_Colored_Lead(Action_HideColore_Lead::click_not_now); },
       "dlg_hide_colored_lead {\"e_action\":\"click_not_now\"}\n"},
      {[] { Send_Contact_Us(Action_Contact_Us::send_failed); },
       "act_contact_us {\"e_action\":\"send_failed\"}\n"},
      {[] { Send_Act_FAQ(Action_FAQ::question, 7); }, "act_faq {\"e_action\":\"question\",\"e_scenes\":7}\n"},
      {[] { Send_Act_FAQ(Action_FAQ::contact_us, 7); }, "act_faq {\"e_action\":\"contact_us\"}\n"},
      {[] { Send_ClaimBonus(Action_ClaimBonus::claimed); }, "act_claim_bonus {\"e_action\":\"claimed\"}\n"},
      {[] { Send_LinkToFacebook(Scenes_LinkToFacebook::news, "u"); },
       "act_link_out {\"e_action\":\"facebook\",\"e_scenes\":\"news\",\"e_object\":\"u\"}\n"},
      {[] { Send_DeepLinkReward("e1", Action_DeepLinkReward::try_claim); },
       "act_deeplink_reward {\"e_action\":\"try_claim\",\"e_object\":\"e1\"}\n"},
      {[] { Send_NewUserGuide("finish_2"); }, "act_newuser_guide {\"e_action\":\"finish_2\"}\n"},
      {[] { Send_NewUserSurvey(Action_NewUser_Survey::click_no); },
       "v_newuser_survey {\"e_action\":\"click_no\"}\n"},
      {[] {
         // The chosen answers and the player's own words end up in one e_result list, with the own
         // words last. In the row after this one there are neither answers nor words, so e_result
         // is missing rather than an empty list, and e_object is missing as no picture is given.
         // The number 0 is still written.
         Send_Act_Sampling_Survey(Type_Act_Sampling_Survey::play_days_1, std::array{bad_color, crash}, "so",
                                  1, "cat");
       },
       "act_sampling_survey {\"e_type\":\"play_days_1\",\"e_number\":1,\"e_result\":[\"bad_color\",\"crash\","
       "\"so\"],\"e_object\":\"cat\"}\n"},
      {[] { Send_Act_Sampling_Survey(Type_Act_Sampling_Survey::retention_days_over_7, {}, "", 0); },
       "act_sampling_survey {\"e_type\":\"retention_days_over_7\",\"e_number\":0}\n"},
      {[] { Send_V_Save_Failed(Action_V_Save_Failed::cleanUpNow); },
       "v_save_failed {\"e_action\":\"cleanUpNow\"}\n"},
      {[] { Send_Act_DataRecovery(Action_DataRecovery::done, 9, 4, 12); },
       "act_data_recovery {\"e_action\":\"done\",\"e_number\":9,\"e_count\":4,\"e_status\":\"12\"}\n"},
  });
}

// Launch events, login events and player properties go out through different channels, which the
// start of the line shows: plain events begin with their name, recommended events with
// SendRecommentEvent and properties with SendProperty.
TEST_F(AnalyticsEventsTest, LaunchAndLoginEventsHaveTheRightParameters)
{
  // Numbers without a launch source of their own, here 9 and -1, have to give other. This covers
  // both ends of the range, so a lookup by index needs a check for negative numbers as well as for
  // large ones.
  EXPECT_EQ(Get_Source_AppLaunch_ByEnterType(0), Source_AppLaunch::local_notify);
  EXPECT_EQ(Get_Source_AppLaunch_ByEnterType(4), Source_AppLaunch::deeplink);
  EXPECT_EQ(Get_Source_AppLaunch_ByEnterType(9), Source_AppLaunch::other);
  EXPECT_EQ(Get_Source_AppLaunch_ByEnterType(-1), Source_AppLaunch::other);
  // The third argument of Send_AppLaunch is given in bytes and reported in units of 1024 * 1024,
  // so 1572864 becomes 1.5. Without it e_amount is left out. A failed login with an empty reason
  // reports nothing. For the dark mode the first flag wins: true and true give automatic, and only
  // false and true give dark.
  Check({
      {[] { Send_AppFirstLaunch(Action_AppFirstLaunch::first_open_success); },
       "act_first_open {\"e_action\":\"first_open_success\"}\n"},
      {[] { Send_AppLaunch(Action_AppLaunch::app_launch, Source_AppLaunch::other, 1572864); },
       "act_app_launch "
       "{\"e_action\":\"app_launch\",\"e_source\":\"other\",\"e_status\":\"0\",\"e_amount\":1.5}"
       "\n"},
      {[] { Send_AppLaunch(Action_AppLaunch::launch_success, Source_AppLaunch::cms_notify); },
       "act_app_launch {\"e_action\":\"launch_success\",\"e_source\":\"cms_notify\",\"e_status\":\"0\"}\n"},
      {[] { SendAdLoad(); }, "act_app_launch {\"e_action\":\"load_ad\"}\n"},
      {[] { Send_AppUpdate("1.0", "1.1"); },
       "act_update {\"e_action\":\"update\",\"e_source\":\"1.0\",\"e_result\":\"1.1\"}\n"},
      {[] { Send_U_Ca_Color(); }, "u_ca_color {}\n"},
      {[] { Send_Login(LoginPlatformType::Google); },
       "act_login {\"e_action\":\"login\",\"e_result\":\"Google\"}\n"},
      {[] { Send_AutoShowLogin(3); }, "act_login {\"e_action\":\"pop_tips\",\"e_scenes\":3}\n"},
      {[] { Send_LoginFailed(LoginPlatformType::Apple, "no"); },
       "LoginFailed {\"e_type\":\"Apple\",\"e_object\":\"no\"}\n"},
      {[] { Send_LoginFailed(LoginPlatformType::Apple, ""); }, ""},
      {[] { SendRecommended_Login(LoginPlatformType::Facebook); },
       "SendRecommentEvent login {\"method\":\"Facebook\"}\n"},
      {[] { SendProperty_DarkModeStatus(true, true); }, "SendProperty u_dark_mode automatic 0\n"},
      {[] { SendProperty_DarkModeStatus(false, true); }, "SendProperty u_dark_mode dark 0\n"},
      {[] {
         // The numbers are joined with commas in the order given, not sorted. With an empty list,
         // as in the next row, no property is sent at all, so the value sent before isn't replaced
         // by an empty one.
         SendProperty_Category_Settings(std::array{5, 2, 9});
       },
       "SendProperty u_category_settings 5,2,9 0\n"},
      {[] { SendProperty_Category_Settings({}); }, ""},
      {[] {
         // One call sends three properties, so three lines are expected. The campaign comes first
         // although the source is the first field set here, and the source goes out under the name
         // u_install_network.
         SendProperty_InstallCampaignInfo(
             {.installSource = "net", .installCampaign = "camp", .installCreativeId = "7"});
       },
       "SendProperty u_install_campaign camp 0\nSendProperty u_install_network net 0\nSendProperty "
       "u_install_creative 7 0\n"},
  });
}

// The launch call passes only the kind of source. The id and time in the reported name come from
// the stored push data.
TEST_F(AnalyticsEventsTest, LaunchEventNamesTheOpenedNotification)
{
  // Sends the same event for each case, so the differences in the reports can come only from the
  // setting.
  const auto launch = [] {
    Send_AppLaunch(Action_AppLaunch::launch_success, Source_AppLaunch::firebase_notify);
  };
  // The parts are added with an underscore each, and a part without a value is skipped together
  // with its underscore. The id 7 and the time 9 give firebase_notify_7_9, an empty id gives
  // firebase_notify_9 and not firebase_notify__9, and data without either leaves the bare name.
  for (const auto& [data, source] : std::initializer_list<std::pair<const char*, const char*>>{
           {R"({"notify_id":"7","notify_time":"9"})", "firebase_notify_7_9"},
           {R"({"notify_id":"","notify_time":"9"})", "firebase_notify_9"},
           {"{}", "firebase_notify"}}) {
    // Has to be stored before the launch is sent, because the event reads it at that moment. Each
    // case overwrites the data of the one before.
    Settings::Set("push-data", data);
    launch();
    EXPECT_EQ(reports.Take(), "act_app_launch {\"e_action\":\"launch_success\",\"e_source\":\"" +
                                  std::string(source) + "\",\"e_status\":\"0\"}\n");
  }
}

// A property line holds the name, the value and a 0. Values are written without quotes even if
// they contain spaces, as in the graphics version, and the flag for hidden pictures is turned into
// the word hide.
TEST_F(AnalyticsEventsTest, PlayerPropertiesHaveTheirNamesAndValues)
{
  // Fixes the time so that the last row has a known local_time. The clock is set to 18:05:07 with
  // an offset of 3600 seconds, which makes the reported local time 19:05:07.
  Clock::SetDeviceTime(DateTime(2025, 2, 9, 18, 5, 7).ToUnixSeconds(), 3600);
  Check({
      {[] { SendUserProperty_Login_platfrom(Login_platfrom_type::Not_login); },
       "SendProperty u_login_platform Not_login 0\n"},
      {[] { SendProperty_LoginedAccountId("id"); }, "SendProperty u_firebase_account_id id 0\n"},
      {[] { SendProperty_GroupId(7); }, "SendProperty u_group_number 7 0\n"},
      {[] { SendProperty_GroupIdSource("local"); }, "SendProperty u_groupid_source local 0\n"},
      {[] { SendProperty_HintCount(1); }, "SendProperty u_hint_count 1 0\n"},
      {[] { SendProperty_VideoTokenCount(2); }, "SendProperty u_video_token_count 2 0\n"},
      {[] { SendProperty_BucketCount(3); }, "SendProperty u_bucket_count 3 0\n"},
      {[] { SendProperty_FinishPicCount(4); }, "SendProperty u_colored_count 4 0\n"},
      {[] { SendProperty_Achievement_Num(5); }, "SendProperty u_achievement_num 5 0\n"},
      {[] { SendProperty_PushState("off"); }, "SendProperty u_notification_state off 0\n"},
      {[] { SendProperty_ShadowEffect(2); }, "SendProperty u_shadow_effect 2 0\n"},
      {[] { SendProperty_HideColoredPicStatus(true); }, "SendProperty u_hide_coloredpic_status hide 0\n"},
      {[] { SendProperty_BlockCount(6); }, "SendProperty u_block_count 6 0\n"},
      {[] { SendProperty_LikedCount(7); }, "SendProperty u_liked_count 7 0\n"},
      {[] { SendProperty_GraphVersion("OpenGL ES 3.2"); }, "SendProperty u_graph_ver OpenGL ES 3.2 0\n"},
      {[] { SendProperty_ForuTagSelectionn("cats"); }, "SendProperty u_foru_tag_selection cats 0\n"},
      {[] { SendProperty_DeviceLevel(3); }, "SendProperty u_device_level 3 0\n"},
      {[] {
         using namespace ReportedState;
         // Only the login is known here, so it is the only part of the snapshot that comes from a
         // getter filled by this test. The getter must be filled before the snapshot is sent.
         GetLoginState.Fill([]() -> std::optional<LoginState> {
           return LoginState{"me", LoginPlatformType::Google};
         });
         // The snapshot doesn't repeat the properties sent by the rows above. They sent 1 hint, 2
         // tokens, 3 buckets and the push state off, yet the snapshot holds zeros and the state
         // on, because those calls only report a value and don't change the game.
         Send_Player_Snapshot();
       },
       "v_snapshot_log {\"firebase_u_id\":\"me\",\"login_platform\":\"Google\",\"e_count\":0,"
       "\"u_hint_count\":0,\"u_video_token_count\":0,\"u_bucket_count\":0,\"u_colored_count\":0,"
       "\"u_block_count\":0,\"u_liked_count\":0,\"pet_details_count\":0,\"u_collection_flower\":0,"
       "\"u_collection_trophy\":0,\"u_notification_state\":\"on\",\"local_time\":\"2025-02-09 19:05:07\"}\n"},
  });
}

// Missing values are recognised in different ways: an empty category or picture name silences some
// events, while a count of -1 only drops its key.
TEST_F(AnalyticsEventsTest, PictureEventsHaveTheRightParameters)
{
  using ServerConfigHelper::RecommendABTestType;
  // A click in a category keeps position 0, since 0 is a valid place in the list, but an empty
  // category reports nothing. In act_foru the refresh row shows the source and the count 20, while
  // click_image shows only the place, as the text "4", and neither the source nor the -1. The
  // finish recommendation is silent for test group A and reports group C as list_tag.
  Check({
      {[] { Send_Act_Category_Image(Action_Act_Category_Image::show, "Animals"); },
       "act_category_image {\"e_action\":\"show\",\"e_scenes\":\"Animals\"}\n"},
      {[] { Send_Act_Category_Image(Action_Act_Category_Image::click, "Animals", "cat", 0); },
       "act_category_image "
       "{\"e_action\":\"click\",\"e_scenes\":\"Animals\",\"e_object\":\"cat\",\"e_number\":0}"
       "\n"},
      {[] { Send_Act_Category_Image(Action_Act_Category_Image::click, "", "cat", 0); }, ""},
      {[] { Send_Personalized_Funnel(Action_Personalized_Funnel::click_close); },
       "act_personalized_funnel {\"e_action\":\"click_close\"}\n"},
      {[] { Send_Act_Foru(Action_Act_Foru::refresh, Source_Act_Foru::tap_here, 20); },
       "act_foru {\"e_action\":\"refresh\",\"e_source\":\"tap_here\",\"e_number\":20}\n"},
      {[] { Send_Act_Foru(Action_Act_Foru::click_image, Source_Act_Foru::top, -1, 4); },
       "act_foru {\"e_action\":\"click_image\",\"e_scenes\":\"4\"}\n"},
      {[] { Send_Preload("cat", Action_Preload::pre_load_success, Source_Preload::daily, 3); },
       "act_pre_load "
       "{\"e_object\":\"cat\",\"e_action\":\"pre_load_success\",\"e_source\":\"daily\",\"e_number\":"
       "3}\n"},
      {[] { Send_ContinuePic(Action_ContinuePic::click); },
       "act_unfinished_pic_notify {\"e_action\":\"click\"}\n"},
      {[] {
         // The enumerator is delete_ because delete is a keyword in C++, and the report must
         // contain delete. All four arguments appear, in the order action, status, source,
         // picture.
         Send_V_Detail_Page(Action_V_Detail_Page::delete_, Status__V_Detail_Page::finished,
                            Source_V_V_Detail_Page::MyPaint, "cat");
       },
       "v_detail_page "
       "{\"e_action\":\"delete\",\"e_status\":\"finished\",\"e_source\":\"MyPaint\",\"e_object\":"
       "\"cat\"}\n"},
      {[] { Send_V_Finish_Recommend(Action_V_Finish_Recommend::show, RecommendABTestType::A); }, ""},
      {[] { Send_V_Finish_Recommend(Action_V_Finish_Recommend::show, RecommendABTestType::C); },
       "v_finish_recommend {\"e_action\":\"show\",\"e_scenes\":\"list_tag\"}\n"},
      {[] { SendRecommended_Share(Type_Recommended_Share::video, "cat"); },
       "SendRecommentEvent share {\"content_type\":\"video\",\"item_id\":\"cat\"}\n"},
      {[] { SendRecommended_PicStart("cat"); }, "SendRecommentEvent level_start {\"level_name\":\"cat\"}\n"},
      {[] { SendRecommended_PicFinish("cat"); }, "SendRecommentEvent level_end {\"level_name\":\"cat\"}\n"},
      {[] { SendRecommended_PicClick("cat"); }, "SendRecommentEvent select_content {\"item_id\":\"cat\"}\n"},
      {[] { SendRecommended_PicClick(""); }, ""},
      {[] { RecomImageFunnel::Send_GetRecommendHotPic(2); },
       "act_pic_recommend {\"e_action\":\"get_recommend_pic\",\"e_source\":\"hot_trend\",\"e_number\":2}\n"},
      {[] {
         // Each picture of the list gets a line of its own, in the order of the list. The source
         // hot_trend isn't passed in, the event adds it.
         RecomImageFunnel::Send_InsertRecommendPic({"cat", "dog"});
       },
       "act_pic_recommend {\"e_action\":\"insert_pic\",\"e_source\":\"hot_trend\",\"e_object\":\"cat\"}\n"
       "act_pic_recommend {\"e_action\":\"insert_pic\",\"e_source\":\"hot_trend\",\"e_object\":\"dog\"}\n"},
      // the game has no picture "cat", so nothing is reported
      {[] { SendFacebookImageEvent(Action_ImageFunnel::save, "cat", 9); }, ""},
      {[] {
         // The third value is a time in seconds that is reported in milliseconds, so 31 becomes
         // 31000. The empty text for the cells leaves e_cell_number out.
         Send_switch_over30s({"cat", 3, 31, "", 0.5f});
       },
       "act_stuckpoint {\"e_action\":\"switch_over30s\",\"e_object\":\"cat\",\"e_source\":3,"
       "\"e_number\":31000,\"e_progress\":0.5}\n"},
      {[] {
         // The time may have fractions: 1.25 seconds become 1250. The progress is a float and must
         // be written as 0.35, not with the extra digits that appear when 0.35f is widened to a
         // double. The 8 is a separate argument and goes to the end as e_cell_count.
         Send_exit_color({"cat", 3, 1.25, "4,5", 0.35f}, 8);
       },
       "act_stuckpoint {\"e_action\":\"exit_color\",\"e_object\":\"cat\",\"e_source\":3,\"e_number\":1250,"
       "\"e_cell_number\":\"4,5\",\"e_progress\":0.35,\"e_cell_count\":8}\n"},
      {[] {
         // A progress of 0 is a real value and stays in the report, unlike the empty text for the
         // cells.
         Send_use_hint({"cat", 3, 31, "", 0});
       },
       "act_stuckpoint {\"e_action\":\"use_hint\",\"e_object\":\"cat\",\"e_source\":3,\"e_number\":31000,"
       "\"e_progress\":0}\n"},
      {[] { Send_Pic_End(59, "cat", true); },
       "act_pic_end {\"e_number\":59,\"e_object\":\"cat\",\"e_status\":\"finish\"}\n"},
  });
}

// No getter is filled by this test, so the pet event falls back to the result "0" and the scene
// countdown, and the sign-in events have no e_count. The season rows show how the action changes
// the form of a value: 12 is a number for clk_claim_seed but the text "12" for clk_use_nutrients,
// and get_season_reward_success reports the 30 and not the 1 before it.
TEST_F(AnalyticsEventsTest, ActivityEventsHaveTheRightParametersWithoutKnownProgress)
{
  // Empty texts are left out while numbers stay, even 0. The Easter egg row passes an empty object
  // and status and reports only its source and the 7, and the card row keeps "e_number":0.
  Check({
      {[] { Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel::clk_card, "o", "s", 0); },
       "act_flip_activity_funnel "
       "{\"e_action\":\"clk_card\",\"e_object\":\"o\",\"e_status\":\"s\",\"e_number\":0}"
       "\n"},
      {[] {
         // This call takes no action, the event always reports clk_tasks_btn. The task becomes
         // e_object and its state becomes e_status.
         Send_Flip_Activity_Funnel_Task(Flip_Activity_Task_Type::complete_1_pic,
                                        Flip_Activity_Task_Status::loading_ad);
       },
       "act_flip_activity_funnel "
       "{\"e_action\":\"clk_tasks_btn\",\"e_object\":\"complete_1_pic\",\"e_status\":"
       "\"loading_ad\"}\n"},
      {[] { Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_objects, "", "src", "", 7); },
       "act_easteregg_activity_funnel {\"e_action\":\"clk_objects\",\"e_source\":\"src\",\"e_number\":7}\n"},
      {[] {
         // For the dice the number takes the place of the status, so e_status is 7 and
         // show_activity_page doesn't appear.
         Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::clk_dice, Object_SeasonRoll::no_dice,
                                             Status_SeasonRoll::show_activity_page, 7);
       },
       "act_monopoly_activity_funnel {\"e_action\":\"clk_dice\",\"e_object\":\"no_dice\",\"e_status\":7}\n"},
      {[] {
         // For other actions, such as going back, it is the other way round: the status is written
         // by name and the 7 is ignored. The object none stands for no object and leaves its key
         // out.
         Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::clk_back, Object_SeasonRoll::none,
                                             Status_SeasonRoll::activity_start, 7);
       },
       "act_monopoly_activity_funnel {\"e_action\":\"clk_back\",\"e_status\":\"activity_start\"}\n"},
      {[] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::show_activity_page); },
       "act_flip2_activity_funnel {\"e_action\":\"show_activity_page\"}\n"},
      {[] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::get_flip_time, "ad", "s"); },
       "act_flip2_activity_funnel {\"e_action\":\"get_flip_time\",\"e_object\":\"ad\"}\n"},
      {[] { Send_Act_Collection_Activity_Funnel(Action_Collection_Activity_Funnel::get_flower, "o"); },
       "act_collection_activity_funnel {\"e_action\":\"get_flower\",\"e_object\":\"o\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::show_pet_status); },
       "act_gallery_pet {\"e_action\":\"show_pet_status\",\"e_result\":\"0\",\"e_scenes\":\"countdown\"}\n"},
      {[] { Send_Act_Sign(Action_Sign::show_checkin, Scenes_Sign::gallery_icon); },
       "act_checkin {\"e_action\":\"show_checkin\",\"e_scenes\":\"gallery_icon\"}\n"},
      {[] { Send_Act_Sign(Action_Sign::clk_checkin_btn); },
       "act_checkin {\"e_action\":\"clk_checkin_btn\"}\n"},
      {[] {
         // The scene is passed as {} and leaves no key behind, so the report goes straight from
         // the action to the state and the count of 4.
         Send_ChristmasCheckIn(Action_ChristmasCheckIn::clk_checkin_btn, {}, State_ChristmasCheckIn::btn_ad,
                               4);
       },
       "act_christmas_checkin {\"e_action\":\"clk_checkin_btn\",\"e_state\":\"btn_ad\",\"e_count\":4}\n"},
      {[] {
         // Built inside the lambda because a row can't capture anything. The list is passed by
         // address and has to live until both calls have returned.
         const std::vector<AddPropInfo> props{
             {PropType::Hint, 1}, {PropType::VideoToken, 2}, {PropType::Npk, 9}};
         // Without a picture name the reward is taken from the list, and of the three props only
         // the video token is named, as ad_token. The second call passes the same list with the
         // picture "cat", and then the picture is reported in place of the props.
         Send_ChristmasCheckIn(Action_ChristmasCheckIn::get_reward, {}, {}, 0, "", &props);
         Send_ChristmasCheckIn(Action_ChristmasCheckIn::get_reward, {}, {}, 0, "cat", &props);
       },
       "act_christmas_checkin {\"e_action\":\"get_reward\",\"e_reward\":\"ad_token\"}\n"
       "act_christmas_checkin {\"e_action\":\"get_reward\",\"e_reward\":\"cat\"}\n"},
      {[] {
         // The scene gallery is passed but doesn't appear for this action, only the state and the
         // reward do. There is no e_count either, as the player's progress isn't known in this
         // test.
         Send_ValentineSign(Action_ValentineSign::click_checkin_btn_2, Scenes_ValentineSign::gallery,
                            State_ValentineSign::btn_ad, "r");
       },
       "act_Valentine_checkin "
       "{\"e_action\":\"click_checkin_btn_2\",\"e_state\":\"btn_ad\",\"e_reward\":\"r\"}\n"},
      {[] { Send_Act_Season(ActionSeason::clk_claim_seed, 12); },
       "act_season_funnel {\"e_action\":\"clk_claim_seed\",\"e_object\":12}\n"},
      {[] { Send_Act_Season(ActionSeason::clk_claim_seed); },
       "act_season_funnel {\"e_action\":\"clk_claim_seed\"}\n"},
      {[] { Send_Act_Season(ActionSeason::clk_use_nutrients, 12, 3, GetNpkWay::pic, 2); },
       "act_season_funnel "
       "{\"e_action\":\"clk_use_nutrients\",\"e_object\":\"12\",\"e_number\":3,\"e_status\":"
       "\"2\"}\n"},
      {[] { Send_Act_Season(ActionSeason::get_nutrients, {}, {}, GetNpkWay::gift, 2); },
       "act_season_funnel {\"e_action\":\"get_nutrients\",\"e_object\":\"gift\",\"e_status\":\"2\"}\n"},
      {[] { Send_Act_Season(ActionSeason::get_season_reward_success, 1, 30); },
       "act_season_funnel {\"e_action\":\"get_season_reward_success\",\"e_object\":30}\n"},
      {[] { Send_DiggingActivity(Action_DiggingActivity::use_tools, Source_DiggingActivity::watch_ad); },
       "act_digging_activity {\"e_action\":\"use_tools\",\"e_source\":\"watch_ad\"}\n"},
      {[] {
         // For get_egg the source is written even if it is none, together with the number 3, and
         // the text "x" is dropped.
         Send_Easter2025_Activity(Action_Easter2025_Activity::get_egg, Source_Easter2025_Activity::none, 3,
                                  "x");
       },
       "act_easter2025_activity {\"e_action\":\"get_egg\",\"e_source\":\"none\",\"e_number\":3}\n"},
      {[] {
         // The same arguments with show_page give the opposite: "x" becomes e_object, while the
         // source and the number are dropped.
         Send_Easter2025_Activity(Action_Easter2025_Activity::show_page, Source_Easter2025_Activity::none, 3,
                                  "x");
       },
       "act_easter2025_activity {\"e_action\":\"show_page\",\"e_object\":\"x\"}\n"},
      {[] { Send_Easter2025_Activity(Action_Easter2025_Activity::click_back); },
       "act_easter2025_activity {\"e_action\":\"click_back\"}\n"},
  });
}

// Counterpart to the test without known progress. All getters are filled before the rows run,
// because the events ask for the state when they are sent and the lambdas of the rows don't
// receive it.
TEST_F(AnalyticsEventsTest, ActivityEventsContainThePlayersProgress)
{
  using namespace ReportedState;
  // Called for its effect and not for its result. The configuration has to exist before the event
  // in the next line is raised, since an event can reach only those who are already listening.
  ServerConfig::Instance();
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({{{"pet_open_switch", "B"}}});
  GetPetState.Fill([]() -> std::optional<PetState> {
    using enum PetClothUnlockState;
    // The pieces differ in type and state so that the filters can be told apart. Three are
    // unlocked, which gives e_count 3, and the locked one gives e_status "9". e_result lists the
    // unlocked pieces of the type shown, in this order: "7,3" for hats, without the 5 that isn't
    // unlocked, "4" for coats and an empty text for decorations. The worn pieces are given as 7
    // and 3 but reported in ascending order as [3,7].
    return PetState{.main = PetModuleState_Main::Open,
                    .sub = PetModuleState_Sub::Show,
                    .clothes = {{7, PetClothingType::Hat, Unlocked},
                                {3, PetClothingType::Hat, Unlocked},
                                {4, PetClothingType::Coat, Unlocked},
                                {5, PetClothingType::Hat, NeedPainted},
                                {9, PetClothingType::Coat, Locked}},
                    .worn = {{7, 3}}};
  });
  // The day becomes e_count and the text becomes e_checkin_id in the act_checkin row.
  GetSignDay.Fill([]() -> std::optional<SignDay> { return SignDay{5, "d5"}; });
  GetValentineProgress.Fill([] { return 6; });
  // The three numbers in the inner braces are joined with underscores, so the season page reports
  // "2_0_5". The 0 in the middle must not be skipped, or the places of the others would shift.
  GetSeasonState.Fill([]() -> std::optional<SeasonState> { return SeasonState{{2, 0, 5}, 1, 2}; });
  // With these numbers a round change reports the object "3" after an ad and "6" when full, each
  // with the status "2".
  GetSeasonFlip.Fill([]() -> std::optional<SeasonFlip> { return SeasonFlip{1, 6, 2}; });
  // The second number is a level counted from 0, whereas the report counts from 1, so 0 is sent as
  // "e_level":1. The 8 is sent unchanged as e_status.
  GetSeasonDig.Fill([]() -> std::optional<SeasonDig> { return SeasonDig{8, 0}; });
  // Known progress can replace an argument. show_activity_page is called with the status "s" but
  // reports "2" from the filled state, while clk_activity_btn keeps "s", and both drop the object
  // "o". The pet item 99 isn't among the clothes, so its e_status is an empty text, but the key
  // stays. Digging reports the level for complete_level only and not for click_info.
  Check({
      {[] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::round_change_ad); },
       "act_flip2_activity_funnel "
       "{\"e_action\":\"round_change_ad\",\"e_object\":\"3\",\"e_status\":\"2\"}\n"},
      {[] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::round_change_full); },
       "act_flip2_activity_funnel "
       "{\"e_action\":\"round_change_full\",\"e_object\":\"6\",\"e_status\":\"2\"}\n"},
      {[] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::show_activity_page, "o", "s"); },
       "act_flip2_activity_funnel {\"e_action\":\"show_activity_page\",\"e_status\":\"2\"}\n"},
      {[] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::clk_activity_btn, "o", "s"); },
       "act_flip2_activity_funnel {\"e_action\":\"clk_activity_btn\",\"e_status\":\"s\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::show_pet_details_hat); },
       "act_gallery_pet "
       "{\"e_action\":\"show_pet_details_hat\",\"e_count\":3,\"e_number\":1,\"e_result\":\"7,3\","
       "\"e_status\":\"9\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::show_pet_details_clothes); },
       "act_gallery_pet {\"e_action\":\"show_pet_details_clothes\",\"e_count\":3,\"e_number\":1,"
       "\"e_result\":\"4\",\"e_status\":\"9\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::show_pet_details_decoration); },
       "act_gallery_pet {\"e_action\":\"show_pet_details_decoration\",\"e_count\":3,\"e_number\":1,"
       "\"e_result\":\"\",\"e_status\":\"9\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::show_pet_status); },
       "act_gallery_pet {\"e_action\":\"show_pet_status\",\"e_result\":\"[3,7]\",\"e_scenes\":\"unlock\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::clk_back); },
       "act_gallery_pet {\"e_action\":\"clk_back\",\"e_result\":\"[3,7]\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::clk_pet_icon_entrance); },
       "act_gallery_pet {\"e_action\":\"clk_pet_icon_entrance\",\"e_scenes\":\"unlock\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::clk_details_item, 5); },
       "act_gallery_pet {\"e_action\":\"clk_details_item\",\"e_number\":5,\"e_status\":\"unlock\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::clk_details_item, 99); },
       "act_gallery_pet {\"e_action\":\"clk_details_item\",\"e_number\":99,\"e_status\":\"\"}\n"},
      {[] { Send_Act_Gallery_Pet(ActionGalleryPet::clk_explore, 2); },
       "act_gallery_pet {\"e_action\":\"clk_explore\",\"e_number\":2}\n"},
      {[] { Send_Act_Sign(Action_Sign::clk_checkin_btn, {}, State_Sign::btn_toast); },
       "act_checkin "
       "{\"e_action\":\"clk_checkin_btn\",\"e_count\":5,\"e_state\":\"btn_toast\",\"e_checkin_id\":"
       "\"d5\"}\n"},
      {[] { Send_ValentineSign(Action_ValentineSign::get_reward); },
       "act_Valentine_checkin {\"e_action\":\"get_reward\",\"e_count\":6}\n"},
      {[] { Send_Act_Season(ActionSeason::show_season_page); },
       "act_season_funnel {\"e_action\":\"show_season_page\",\"e_status\":\"2_0_5\"}\n"},
      {[] { Send_DiggingActivity(Action_DiggingActivity::complete_level); },
       "act_digging_activity {\"e_action\":\"complete_level\",\"e_status\":8,\"e_level\":1}\n"},
      {[] { Send_DiggingActivity(Action_DiggingActivity::click_info); },
       "act_digging_activity {\"e_action\":\"click_info\",\"e_status\":8}\n"},
  });
}

}  // namespace
