#include "analytics/ActivityEvents.h"

#include <algorithm>

#include "analytics/Parameters.h"
#include "analytics/ReportedState.h"
#include "data/Props.h"
#include "data/ServerConfigHelper.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

template <class Numbers>
static std::string Join(const Numbers& numbers, const char* between)
{
  std::string text;
  for (const int number : numbers)
    text += (text.empty() ? "" : between) + std::to_string(number);
  return text;
}

void Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel action, const std::string& objectStr,
                               const std::string& status, int num)
{
  Send("act_flip_activity_funnel", {{e_action, Name(action)},
                                    {e_object, IfAny(objectStr)},
                                    {e_status, IfAny(status)},
                                    {e_number, IfNotNegative(num)}});
}

void Send_Flip_Activity_Funnel_Task(Flip_Activity_Task_Type task_Type, Flip_Activity_Task_Status task_Status,
                                    int num)
{
  Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel::clk_tasks_btn, Name(task_Type), Name(task_Status),
                            num);
}

void Send_Act_Easteregg_Activity_Funnel(Action_Easetregg action, const std::string& objectStr,
                                        const std::string& sourceStr, const std::string& statusStr, int time)
{
  Send("act_easteregg_activity_funnel", {{e_action, Name(action)},
                                         {e_object, IfAny(objectStr)},
                                         {e_source, IfAny(sourceStr)},
                                         {e_status, IfAny(statusStr)},
                                         {e_number, IfNotNegative(time)}});
}

void Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll action, Object_SeasonRoll object,
                                         Status_SeasonRoll status, int start_point)
{
  const JsonValue state =
      status == Status_SeasonRoll::show_activity_page ? JsonValue(start_point) : JsonValue(Name(status));
  Send("act_monopoly_activity_funnel", {{e_action, Name(action)},
                                        {e_object, If(object != Object_SeasonRoll::none, Name(object))},
                                        {e_status, If(status != Status_SeasonRoll::none, state)}});
}

void Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip action, const std::string& object2,
                                         const std::string& status)
{
  using enum Action_SeasonFlip;
  const auto flip = ReportedState::GetSeasonFlip();
  const bool isSkipped = action == round_change_ad || action == round_change_skip;
  JsonValue object, state;
  if (flip && isSkipped)
    object = std::to_string(9 - flip->turnedCards);
  else if (flip && action == round_change_full && flip->firstPicture)
    object = std::to_string(8 - *flip->firstPicture);
  else if (action == clk_card_back || action == get_flip_time)
    object = IfAny(object2);
  if (flip && (isSkipped || action == round_change_full || action == show_activity_page))
    state = std::to_string(flip->chapterIndex + 1);
  else if (action == clk_activity_btn)
    state = IfAny(status);
  Send("act_flip2_activity_funnel", {{e_action, Name(action)}, {e_object, object}, {e_status, state}});
}

void Send_Act_Collection_Activity_Funnel(Action_Collection_Activity_Funnel action, const std::string& object,
                                         const std::string& status)
{
  Send("act_collection_activity_funnel",
       {{e_action, Name(action)}, {e_object, IfAny(object)}, {e_status, IfAny(status)}});
}

static std::string GetWornClothes(const ReportedState::PetState& pet)
{
  if (pet.main == PetModuleState_Main::Close || pet.sub == PetModuleState_Sub::InOpenCd ||
      !ServerConfigHelper::GetPetOpenSwitch())
    return "0";
  if (!pet.worn)
    return {};
  std::vector<int> sorted = *pet.worn;
  std::ranges::sort(sorted);
  return "[" + Join(sorted, ",") + "]";
}

static std::string GetPetStatus(const ReportedState::PetState& pet)
{
  if (!ServerConfigHelper::GetPetOpenSwitch())
    return "countdown";
  switch (pet.sub) {
    case PetModuleState_Sub::InOpenCd:
      return "countdown";
    case PetModuleState_Sub::WaitForClick:
      return "click_me";
    case PetModuleState_Sub::Hide:
      return "hide";
    case PetModuleState_Sub::Show:
      return "unlock";
  }
  return {};
}

static const char* GetClothStatus(const ReportedState::PetState& pet, int id)
{
  const auto cloth = std::ranges::find(pet.clothes, id, &ReportedState::PetState::Cloth::id);
  if (cloth == pet.clothes.end())
    return "";
  return cloth->state == PetClothUnlockState::Unlocked      ? "get"
         : cloth->state == PetClothUnlockState::NeedPainted ? "unlock"
                                                            : "lock";
}

static Parameters GetWardrobe(const ReportedState::PetState& pet, PetClothingType kind)
{
  std::vector<int> ownOfKind, locked;
  for (const auto& cloth : pet.clothes) {
    if (cloth.state == PetClothUnlockState::Unlocked && cloth.kind == kind)
      ownOfKind.push_back(cloth.id);
    if (cloth.state == PetClothUnlockState::Locked)
      locked.push_back(cloth.id);
  }
  return {{e_count, pet.GetOwnClothCount()},
          {e_number, int(locked.size())},
          {e_result, Join(ownOfKind, ",")},
          {e_status, Join(locked, ",")}};
}

static Parameters GetPetParameters(ActionGalleryPet action, int valueO)
{
  using enum ActionGalleryPet;
  const auto pet = ReportedState::GetPetState().value_or(ReportedState::PetState());
  switch (action) {
    case show_pet_details_hat:
      return GetWardrobe(pet, PetClothingType::Hat);
    case show_pet_details_clothes:
      return GetWardrobe(pet, PetClothingType::Coat);
    case show_pet_details_decoration:
      return GetWardrobe(pet, PetClothingType::Decorate);
    case show_pet_status:
      return {{e_result, GetWornClothes(pet)}, {e_scenes, GetPetStatus(pet)}};
    case clk_back:
      return {{e_result, GetWornClothes(pet)}};
    case clk_pet_icon_entrance:
      return {{e_scenes, GetPetStatus(pet)}};
    case clk_details_item:
      return {{e_number, valueO}, {e_status, GetClothStatus(pet, valueO)}};
    case clk_explore:
    case clk_color_btn:
      return {{e_number, valueO}};
  }
  return {};
}

void Send_Act_Gallery_Pet(ActionGalleryPet action, int valueO)
{
  Parameters parameters = GetPetParameters(action, valueO);
  parameters.insert(parameters.begin(), {e_action, Name(action)});
  Send("act_gallery_pet", parameters);
}

void Send_Act_Sign(Action_Sign action, Scenes_Sign scene, State_Sign state)
{
  Parameters parameters{{e_action, Name(action)}};
  if (action == Action_Sign::show_checkin)
    parameters.emplace_back(e_scenes, Name(scene));
  else if (const auto today = ReportedState::GetSignDay(); today && action == Action_Sign::clk_checkin_btn) {
    parameters.emplace_back(e_count, today->number);
    parameters.emplace_back(e_state, Name(state));
    if (today->id)
      parameters.emplace_back(e_checkin_id, *today->id);
  }
  Send("act_checkin", parameters);
}

std::string GetPropName(PropType type)
{
  switch (type) {
    case PropType::Hint:
      return "hint";
    case PropType::VideoToken:
      return "ad_token";
    case PropType::Bucket:
      return "bucket";
    case PropType::Npk:
      return "season_item";
    case PropType::Pic:
      break;
  }
  return "";
}

std::string GetCheckInReward(const std::string& picName, const std::vector<AddPropInfo>& props)
{
  if (!picName.empty())
    return picName;
  const auto isKnown = [](const AddPropInfo& prop) { return prop.type != PropType::Npk; };
  const auto last = std::find_if(props.rbegin(), props.rend(), isKnown);
  return last != props.rend() ? GetPropName(last->type) : "";
}

void Send_ChristmasCheckIn(Action_ChristmasCheckIn action, Scenes_ChristmasCheckIn scene,
                           State_ChristmasCheckIn state, int count, const std::string& picName,
                           const std::vector<AddPropInfo>* props)
{
  using enum Action_ChristmasCheckIn;
  Send("act_christmas_checkin",
       {{e_action, Name(action)},
        {e_state, If(action == clk_checkin_btn, Name(state))},
        {e_count, If(action == clk_checkin_btn, count)},
        {e_scenes, If(action == show_checkin, Name(scene))},
        {e_reward,
         action == get_reward && props ? JsonValue(GetCheckInReward(picName, *props)) : JsonValue()}});
}

void Send_ValentineSign(Action_ValentineSign action, Scenes_ValentineSign scenes, State_ValentineSign state,
                        const std::string& rewardStr)
{
  using enum Action_ValentineSign;
  const bool isButton = action >= click_checkin_btn_1 && action <= click_checkin_btn_3;
  Send("act_Valentine_checkin",
       {{e_action, Name(action)},
        {e_state, If(isButton, Name(state))},
        {e_count, action == get_reward ? JsonValue(ReportedState::GetValentineProgress()) : JsonValue()},
        {e_scenes, If(action == show_checkin, Name(scenes))},
        {e_reward, IfAny(rewardStr)}});
}

void Send_Act_Season(ActionSeason action, std::optional<int> flowerId, std::optional<int> progress,
                     GetNpkWay getWay, std::optional<int> oldVal)
{
  using enum ActionSeason;
  JsonValue object, number, status;
  switch (action) {
    case clk_claim_seed:
    case clk_claim_seed_success:
      object = IfGiven(flowerId);
      break;
    case clk_get_season_reward:
    case get_season_reward_success:
      object = IfGiven(progress);
      break;
    case show_season_page:
      status = Join(ReportedState::GetSeasonState().value_or(ReportedState::SeasonState()).flowerLevels, "_");
      break;
    case clk_use_nutrients:
    case cultivate_success:
      object = TextIfGiven(flowerId);
      number = IfGiven(progress);
      status = TextIfGiven(oldVal);
      break;
    case get_nutrients:
      object = Name(getWay);
      status = TextIfGiven(oldVal);
      break;
    default:
      break;
  }
  Send("act_season_funnel",
       {{e_action, Name(action)}, {e_object, object}, {e_number, number}, {e_status, status}});
}

void Send_DiggingActivity(Action_DiggingActivity action, Source_DiggingActivity source,
                          std::optional<int> levelIndex)
{
  using enum Action_DiggingActivity;
  const auto dig = ReportedState::GetSeasonDig();
  const bool tellsLevel = action == use_tools || action == get_target || action == complete_level;
  Send("act_digging_activity",
       {{e_action, Name(action)},
        {e_source, If(source != Source_DiggingActivity::none, Name(source))},
        {e_status, dig ? JsonValue(dig->tokens) : JsonValue()},
        {e_level, dig && tellsLevel ? JsonValue(levelIndex.value_or(dig->levelIndex) + 1) : JsonValue()}});
}

void Send_Easter2025_Activity(Action_Easter2025_Activity action, Source_Easter2025_Activity source,
                              int eggsCount, const std::string& userLevelId)
{
  using enum Action_Easter2025_Activity;
  Send("act_easter2025_activity", {{e_action, Name(action)},
                                   {e_object, If(action == show_page, IfAny(userLevelId))},
                                   {e_source, If(action == get_egg, Name(source))},
                                   {e_number, If(action == submit || action == get_egg, eggsCount)}});
}

}  // namespace vessa::StatisticsHelper
