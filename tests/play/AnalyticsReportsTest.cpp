/*
 * Plays one evening with the game and compares its analytics reports, as one text, with an
 * expected text. After a group of steps, note takes the reports, passes them through Simplify and
 * adds them to told under a title. Since the whole text is compared at the end, a report that is
 * missing, doubled or out of order fails the test. The steps build on one another: they share a
 * player, a data folder and a clock that the test sets.
 */
#include <algorithm>
#include <regex>

#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "tests/analytics/Reports.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

// Removes values that depend on the machine, and sorts reports about thumbnails, which arrive in any order.
std::string Simplify(const std::string& report)
{
  // A match is replaced by its first group and a ~, so the name of a value stays readable while
  // the value goes. The dot doesn't match a line break, so .* can't reach into the next report.
  std::string text = report;
  // Covers the amount of a launch, the e_number of four kinds of reports, the rest of the line for
  // three properties, and the seconds of the local time with the closing quote. For example,
  // "e_number":"12" becomes "e_number":"~", and 18:00:03" becomes 18:00:~.
  for (const char* const figure :
       {R"((act_app_launch .*"e_amount":)[0-9.]+)",
        R"((act_(?:load_picture|pic_end|stuckpoint|image_funnel) .*"e_number":"?)[0-9]+)",
        R"((u_group_number |u_device_level |u_graph_ver )[^\n]*)", R"(("local_time":"[^"]*)..")"})
    text = std::regex_replace(text, std::regex(figure), "$1~");
  std::vector<std::string> lines;
  // The text must end with a line break: then find gives the end of each line, and the loop stops
  // when begin reaches the size of the text.
  for (std::size_t begin = 0; begin < text.size(); begin = text.find('\n', begin) + 1)
    lines.push_back(text.substr(begin, text.find('\n', begin) - begin));
  const auto isShow = [](const std::string& line) {
    return line.starts_with(R"(act_image_funnel {"e_action":"show")");
  };
  // Sorts each unbroken run of show lines and leaves other lines in place, so the order of
  // different kinds of reports is still tested. For a line that isn't a show, end equals line, the
  // sort does nothing and the loop steps over it. Lines are compared as text, so picture10 comes
  // before picture7.
  for (auto line = lines.begin(); line != lines.end();) {
    const auto end = std::find_if_not(line, lines.end(), isShow);
    std::sort(line, end);
    line = end == lines.end() ? end : end + 1;
  }
  text.clear();
  for (const std::string& line : lines)
    text += line + "\n";
  return text;
}

// The raw string starts with a line break, so told has to start with one too. The titles after #
// must equal those given to note, and a ~ stands where Simplify removed a value. The comparison is
// exact: a new or changed report must be entered here at the place where it is sent, except that
// neighbouring show reports are sorted.
constexpr char evening[] = R"evening(
# The first start
act_first_open {"e_action":"first_open"}
act_app_launch {"e_action":"app_launch","e_source":"other","e_status":"1","e_amount":~}
act_setstarterhint {"e_number":3}
act_first_open {"e_action":"first_open_success"}
act_app_launch {"e_action":"launch_success","e_source":"other","e_status":"1"}
act_gallery_pet {"e_action":"show_pet_status","e_result":"0","e_scenes":"countdown"}
SendProperty u_notification_state on 0
act_category_image {"e_action":"show","e_scenes":"All"}
act_tab {"e_action":"show_gallery"}
act_ad_strategy {"e_action":"0","network":"","campaign":"","country":"","color_count":0}
SendProperty u_group_number ~
SendProperty u_groupid_source server 0
SendProperty u_hint_count 3 0
SendProperty u_video_token_count 3 0
SendProperty u_bucket_count 0 0
SendProperty u_colored_count 0 0
SendProperty u_achievement_num 0 0
SendProperty u_dark_mode normal 0
SendProperty u_shadow_effect 1 0
SendProperty u_category_settings 0,5 0
SendProperty u_hide_coloredpic_status unhide 0
SendProperty u_block_count 0 0
SendProperty u_liked_count 0 0
SendProperty u_device_level ~
SendProperty u_notification_state on 0
v_snapshot_log {"e_count":1,"u_hint_count":3,"u_video_token_count":3,"u_bucket_count":0,"u_colored_count":0,"u_block_count":0,"u_liked_count":0,"pet_details_count":1,"u_collection_flower":0,"u_collection_trophy":0,"u_notification_state":"on","local_time":"2025-02-09 18:00:~}
SendProperty u_login_platform Not_login 0
act_image_funnel {"e_action":"show","e_object":"picture1","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture2","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture3","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture4","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture5","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture6","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
# Scrolling
act_image_funnel {"e_action":"show","e_object":"picture10","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture11","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture12","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture8","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_image_funnel {"e_action":"show","e_object":"picture9","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
# A picture opens, with the tutorial
SendRecommentEvent select_content {"item_id":"picture7"}
act_image_funnel {"e_action":"click","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_category_image {"e_action":"click","e_scenes":"All","e_object":"picture7","e_number":6}
act_load_picture {"e_action":"load_picture","e_object":"picture7","e_type":"Pure"}
act_load_picture {"e_action":"load_picture_success","e_object":"picture7","e_type":"Pure","e_number":"~"}
act_image_funnel {"e_action":"enter","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
SendFacebookEvent fb_mobile_content_view 12 {"fb_content_id":"picture7","fb_content_type":"Nature","fb_description":"","fb_currency":"USD"}
act_newuser_guide {"e_action":"show"}
act_newuser_guide {"e_action":"finish_1"}
# Painting with a hint, and a long break
act_stuckpoint {"e_action":"use_hint","e_object":"picture7","e_source":2,"e_number":~,"e_cell_number":"1,4,5,11","e_progress":0}
act_use_tool {"e_object":"hint","e_status":"balance","e_number":2}
SendRecommentEvent level_start {"level_name":"picture7"}
act_image_funnel {"e_action":"start","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
act_stuckpoint {"e_action":"switch_over30s","e_object":"picture7","e_source":2,"e_number":~,"e_progress":0.33}
# Leaving
act_pic_end {"e_number":~,"e_object":"picture7","e_status":"unfinish"}
act_stuckpoint {"e_action":"exit_color","e_object":"picture7","e_source":3,"e_number":~,"e_cell_number":"0,1,3,4,5,7,10,11","e_progress":0.33,"e_cell_count":8}
act_ad_strategy {"e_action":"0","network":"","campaign":"","country":"","color_count":1}
act_image_funnel {"e_action":"unfinish","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature","e_flip_activity_bonustimes":0,"e_flip_activity_canceltimes":0}
act_category_image {"e_action":"show","e_scenes":"All"}
act_tab {"e_action":"show_gallery"}
# Taken up again and finished
SendRecommentEvent select_content {"item_id":"picture7"}
act_category_image {"e_action":"click","e_scenes":"All","e_object":"picture7","e_number":6}
SendFacebookEvent fb_mobile_content_view 12 {"fb_content_id":"picture7","fb_content_type":"Nature","fb_description":"","fb_currency":"USD"}
act_get_achievement {"e_action":"get_achievement","e_type":"achievement_FinishPicture_1"}
u_finish_count_new {}
SendRecommentEvent level_end {"level_name":"picture7"}
act_image_funnel {"e_action":"finish","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature","e_number":"~","e_amount":"1","e_bucket":"0","e_flip_activity_bonustimes":0,"e_flip_activity_canceltimes":0}
act_category_image {"e_action":"finish","e_scenes":"All","e_object":"picture7","e_number":6}
SendFacebookEvent fb_mobile_add_to_cart 12 {"fb_content_id":"picture7","fb_content_type":"Nature","fb_description":"","fb_currency":"USD"}
v_detail_page {"e_action":"show","e_status":"finish","e_source":"gallery","e_object":"picture7"}
# Liked
act_like_pic {"e_action":"like","e_object":"picture7","e_number":"20250209"}
v_detail_page {"e_action":"like","e_status":"finish","e_source":"gallery","e_object":"picture7"}
act_image_funnel {"e_action":"like","e_object":"picture7","e_scenes":"gallery","e_status":"nonreward","e_source":"All","e_type":"Nature"}
u_cr_t_24_1 {}
v_detail_page {"e_action":"close","e_status":"finish","e_source":"gallery","e_object":"picture7"}
act_pic_end {"e_number":~,"e_object":"picture7","e_status":"finish"}
act_ad_strategy {"e_action":"0","network":"","campaign":"","country":"","color_count":1}
act_category_image {"e_action":"show","e_scenes":"All"}
act_tab {"e_action":"show_gallery"}
# Works and settings
act_tab {"e_action":"show_my_painting"}
act_tab {"e_action":"my_painting"}
act_category_image {"e_action":"show","e_scenes":"All"}
act_tab {"e_action":"show_gallery"}
act_tab {"e_action":"gallery"}
d_setting {"e_action":"show"}
d_setting {"e_action":"turn_off","e_object":"music"}
d_setting {"e_action":"click_close"}
# The second start
act_app_launch {"e_action":"app_launch","e_source":"other","e_status":"2","e_amount":~}
act_app_launch {"e_action":"launch_success","e_source":"other","e_status":"2"}
SendProperty u_notification_state on 0
act_category_image {"e_action":"show","e_scenes":"All"}
act_tab {"e_action":"show_gallery"}
act_ad_strategy {"e_action":"0","network":"","campaign":"","country":"","color_count":1}
SendProperty u_group_number ~
SendProperty u_groupid_source server 0
SendProperty u_hint_count 2 0
SendProperty u_video_token_count 3 0
SendProperty u_bucket_count 0 0
SendProperty u_colored_count 1 0
SendProperty u_achievement_num 1 0
SendProperty u_dark_mode normal 0
SendProperty u_shadow_effect 1 0
SendProperty u_category_settings 0,5 0
SendProperty u_hide_coloredpic_status unhide 0
SendProperty u_block_count 0 0
SendProperty u_liked_count 1 0
SendProperty u_device_level ~
SendProperty u_notification_state on 0
v_snapshot_log {"e_count":2,"u_hint_count":2,"u_video_token_count":3,"u_bucket_count":0,"u_colored_count":1,"u_block_count":0,"u_liked_count":1,"pet_details_count":1,"u_collection_flower":0,"u_collection_trophy":0,"u_notification_state":"on","local_time":"2025-02-09 19:00:~}
SendProperty u_login_platform Not_login 0
)evening";

}  // namespace

// The waits between the steps give windows and reports time to arrive before note takes them.
// Steps that need a window use ASSERT_TRUE, which ends the test there instead of touching things
// that aren't on the screen.
TEST(AnalyticsReports, ContainEachStepOfAnEveningOnce)
{
  const LastingFolder folder;
  const auto server = MakeSmallServer();
  // The lambda below captures time by reference. Raising time before Restart therefore moves the
  // second start to 19:00, as its v_snapshot_log shows, while the first has 18:00.
  double time = DateTime(2025, 2, 9, 18, 0, 0).ToUnixSeconds();
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(time, 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  std::string told = "\n";
  Reports reports;
  // The place of a call decides under which title a report falls. Simplify sees one section at a
  // time, so the show reports of the first start aren't sorted together with those of scrolling.
  const auto note = [&](const char* what) {
    told += "# " + std::string(what) + "\n" + Simplify(reports.Take());
  };

  player.Wait(3);
  note("The first start");
  player.Swipe(500);
  player.Wait(4);
  note("Scrolling");
  player.OpenPicture("picture7");
  ASSERT_TRUE(player.WaitForWindow("Panel_NewUserGuide"));
  player.Wait(1);
  player.ChooseColour(3);
  player.Wait(2);
  // This closes the tutorial and not the picture: the next line waits for the tutorial's window to
  // go, and the reports of leaving the picture come two sections later.
  player.GoBack();
  ASSERT_TRUE(player.WaitFor([] { return !UIManager::Instance()->GetWindow("Panel_NewUserGuide"); }));
  note("A picture opens, with the tutorial");
  player.ChooseColour(2);
  // The hint is used while nothing is painted, so its report has e_progress 0. It lowers the
  // number of hints from 3 to 2, which the second start reports again.
  player.Touch("hintTool");
  player.Wait(2);
  player.PaintColour(1);
  // The break must exceed 30 seconds, or the next choice of a colour wouldn't cause the report
  // switch_over30s. That choice comes before note, so that the report belongs to this section.
  player.Wait(31);
  player.ChooseColour(3);
  note("Painting with a hint, and a long break");
  player.GoBack();
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.Wait(1);
  note("Leaving");
  // The expected text has no load_picture and no tutorial for this second opening.
  player.OpenPicture("picture7");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  player.PaintAll();
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
  // The window appears before its button can be used, so the test waits for the button itself.
  ASSERT_TRUE(player.WaitFor(
      [&] { return player.App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
  note("Taken up again and finished");
  // The like must come before btn_continue, which closes the window.
  player.Touch("Panel_PaintFinish/likeRoot");
  player.Touch("Panel_PaintFinish/btn_continue");
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.Wait(3);
  note("Liked");
  player.Touch("GameMainWindow/item_Mine");
  player.Wait(3);
  player.Touch("GameMainWindow/item_Gallery");
  player.Touch("settingsBtn");
  player.Touch("item_Bgm");
  player.Touch("Panel_GameSetting/closeBtn");
  note("Works and settings");
  // The second start keeps the data folder, so it is reported as start 2, with one finished and
  // one liked picture and without act_first_open.
  time += 3600;
  player.Restart();
  player.Wait(3);
  note("The second start");
  // Adds told as plain text to a failure, since gtest shows a compared string with escaped quotes
  // and line breaks.
  EXPECT_EQ(told, evening) << told;
}
