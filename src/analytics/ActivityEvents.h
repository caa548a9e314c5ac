#pragma once

#include <optional>
#include <string>
#include <vector>

#include "analytics/Values.h"

namespace vessa {

struct AddPropInfo;
enum class PropType : std::int32_t;

// source of nutrients for the season's garden
STATISTICS_VALUES(GetNpkWay, pic, daily, animated, activity, gift, editor)

// Analytics events of the pet, the garden, check-ins and events with a time limit. Some functions also report
// the state of these features, which they read from ReportedState.h.
namespace StatisticsHelper {

std::string GetPropName(PropType type);  // Returns the name of a prop as analytics events use it.
// Returns the reported name of a reward: the picture's name, or else the name of the last prop. Nutrients are
// skipped, because they have no name in check-in events.
std::string GetCheckInReward(const std::string& picName, const std::vector<AddPropInfo>& props);

STATISTICS_VALUES(Action_Flip_Activity_Funnel, show_activity_icon_entrance, clk_activity_icon_entrance,
                  show_activity_details_page, show_gift_claimed, clk_gift_claim, clk_card, clk_color_btn,
                  clk_pic, clk_flip_back, clk_back, clk_music_icon, clk_tasks_btn, clk_tag)
STATISTICS_VALUES(Flip_Activity_Task_Type, login_daily, watch_ad, complete_1_pic, complete_2_pic)
STATISTICS_VALUES(Flip_Activity_Task_Status, claim, claimed, unable_to_claim, loading_ad)
void Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel action, const std::string& objectStr = {},
                               const std::string& status = {}, int num = -1);
void Send_Flip_Activity_Funnel_Task(Flip_Activity_Task_Type task_Type, Flip_Activity_Task_Status task_Status,
                                    int num = -1);

STATISTICS_VALUES(Action_Easetregg, show_activity_icon_entrance, show_activity_details_page,
                  show_reward_claimed, show_newuser_guide, show_success_animation, clk_activity_icon_entrance,
                  clk_reward_claim, clk_guide, clk_pic, clk_unlock_all, clk_objects, clk_tag, clk_back,
                  clk_activity_back, clk_share_btn, clk_share_btn_save, clk_share_btn_share, clk_restart)
void Send_Act_Easteregg_Activity_Funnel(Action_Easetregg action, const std::string& objectStr = {},
                                        const std::string& sourceStr = {}, const std::string& statusStr = {},
                                        int time = -1);

STATISTICS_VALUES(Action_SeasonRoll, show_activity_page, show_activity_new_page, show_activity_task_page,
                  show_activity_info_page, clk_activity_btn, clk_back, clk_getdice, clk_dice,
                  clk_task_watch_ad, clk_task_color, get_dice)
STATISTICS_VALUES(Object_SeasonRoll, none, no_dice, ad_token, hint, bucket, season_item, ad, color)
STATISTICS_VALUES(Status_SeasonRoll, none, activity_not_start, activity_start, show_activity_page)
void Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll action,
                                         Object_SeasonRoll object = Object_SeasonRoll::none,
                                         Status_SeasonRoll status = Status_SeasonRoll::none,
                                         int start_point = 0);

STATISTICS_VALUES(Action_SeasonFlip, show_activity_page, show_activity_task_page,
                  show_activity_nextround_page, clk_activity_btn, clk_back, clk_card_back, clk_nextround,
                  clk_tag_flip, clk_tag_task, clk_task_login, clk_task_watch_ad, clk_task_color,
                  round_change_full, round_change_ad, round_change_skip, get_flip_time)
void Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip action, const std::string& object2 = {},
                                         const std::string& status = {});

STATISTICS_VALUES(Action_Collection_Activity_Funnel, show_trophy_page, show_flower_page,
                  show_activity_new_page, clk_collection_btn, clk_back, clk_get_bouns_flower, clk_trophy,
                  clk_flower, clk_mini_trophy, get_trophy, get_flower, get_bouns_flower)
void Send_Act_Collection_Activity_Funnel(Action_Collection_Activity_Funnel action,
                                         const std::string& object = {}, const std::string& status = {});

STATISTICS_VALUES(ActionGalleryPet, show_pet_status, show_pet_details_hat, show_pet_details_clothes,
                  show_pet_details_decoration, clk_pet_icon_entrance, clk_details_item, clk_back, clk_explore,
                  clk_color_btn)
void Send_Act_Gallery_Pet(ActionGalleryPet action, int valueO = 0);

STATISTICS_VALUES(Action_Sign, show_checkin, show_day7_reward, show_day14_reward, clk_checkin_entrance,
                  clk_checkin_btn, clk_close_btn, clk_pic, clk_day14_claim_all, clk_day14_claim)
STATISTICS_VALUES(Scenes_Sign, gallery, daily, gallery_icon)
STATISTICS_VALUES(State_Sign, btn, btn_toast)
void Send_Act_Sign(Action_Sign action, Scenes_Sign scene = {}, State_Sign state = {});

STATISTICS_VALUES(Action_ChristmasCheckIn, show_checkin, show_reward, show_final_reward, clk_checkin_entrance,
                  clk_checkin_btn, get_reward, clk_close_btn, clk_reward_claim, clk_final_reward_bar)
STATISTICS_VALUES(Scenes_ChristmasCheckIn, gallery, gallery_icon)
STATISTICS_VALUES(State_ChristmasCheckIn, btn, btn_toast, btn_ad)
// For get_reward, the reward is reported only if props isn't null, even if the reward is a picture.
void Send_ChristmasCheckIn(Action_ChristmasCheckIn action, Scenes_ChristmasCheckIn scene = {},
                           State_ChristmasCheckIn state = {}, int count = 0, const std::string& picName = {},
                           const std::vector<AddPropInfo>* props = nullptr);

STATISTICS_VALUES(Action_ValentineSign, show_checkin, show_final_reward, clk_checkin_entrance,
                  click_checkin_btn_1, click_checkin_btn_2, click_checkin_btn_3, get_reward, clk_close_btn)
STATISTICS_VALUES(Scenes_ValentineSign, gallery, gallery_icon)
STATISTICS_VALUES(State_ValentineSign, btn, btn_ad)
void Send_ValentineSign(Action_ValentineSign action, Scenes_ValentineSign scenes = {},
                        State_ValentineSign state = {}, const std::string& rewardStr = {});

STATISTICS_VALUES(ActionSeason, show_season_page, show_nutrients_page, clk_claim_seed, clk_claim_seed_success,
                  clk_use_nutrients, clk_get_nutrients, clk_get_season_reward, get_season_reward_success,
                  clk_switch_flower, get_nutrients, cultivate_pop, cultivate_pop_clk, cultivate_pop_close,
                  activity_pop, cultivate_success)
void Send_Act_Season(ActionSeason action, std::optional<int> flowerId = {}, std::optional<int> progress = {},
                     GetNpkWay getWay = {}, std::optional<int> oldVal = {});

STATISTICS_VALUES(Action_DiggingActivity, show_page, click_entrance, click_info, click_back, use_tools,
                  click_get_tools_icon, get_tools, get_target, complete_level)
STATISTICS_VALUES(Source_DiggingActivity, none, completed_pic, watch_ad)
// Also sends the tokens and the level of the season's dig game, even if another dig game reports the event.
// levelIndex: level to report if the move has already led to the next level.
void Send_DiggingActivity(Action_DiggingActivity action,
                          Source_DiggingActivity source = Source_DiggingActivity::none,
                          std::optional<int> levelIndex = {});

STATISTICS_VALUES(Action_Easter2025_Activity, show_page, click_entrance, click_back, submit, get_egg)
STATISTICS_VALUES(Source_Easter2025_Activity, none, completed_pic, use_props, watch_ad)
void Send_Easter2025_Activity(Action_Easter2025_Activity action,
                              Source_Easter2025_Activity source = Source_Easter2025_Activity::none,
                              int eggsCount = 0, const std::string& userLevelId = {});

}  // namespace StatisticsHelper
}  // namespace vessa
