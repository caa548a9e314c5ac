#include "app/InnerLinkHelper.h"

#include <map>

#include "app/PopUITaskMananger.h"
#include "engine/base/PerRun.h"
#include "framework/AppConst.h"
#include "framework/tools/ParseHelper.h"
#include "ui/guides/ButtonGuide.h"

namespace vessa::InnerLinkHelper {

static PerRun<std::map<BannerInnerGotoType, Target>> targets;

void Fill(BannerInnerGotoType type, Target target)
{
  (*targets)[type] = std::move(target);
}

// Format of a link inside the game: "first:second", or "first:second:parameter" if hasParameter is true.
struct Form {
  std::string_view first, second;
  bool hasParameter;
  BannerInnerGotoType type;
};
static constexpr Form forms[] = {
    {"login", "Facebook", false, BannerInnerGotoType::login_Facebook},
    {"page", "feature", true, BannerInnerGotoType::page_feature},
    {"page", "sets", true, BannerInnerGotoType::page_Set},
    {"page", "questionnaire", false, BannerInnerGotoType::page_questionnaire},
    {"page", "tagid", true, BannerInnerGotoType::page_tagid},
    {"page", "picture", true, BannerInnerGotoType::picture},
    {"page", "flip", true, BannerInnerGotoType::page_flip},
    {"page", "egg2024", false, BannerInnerGotoType::page_egg2024},
};

InnerTypeBanner_ActionData ParseActionStringToInnerBannerActionData(std::string_view actionStr)
{
  std::vector<std::string_view> pieces = ParseHelper::Split(actionStr, ':');
  std::erase(pieces, std::string_view());  // ignores doubled colons
  for (const Form& form : forms) {
    if (pieces.size() < (form.hasParameter ? 3 : 2) || pieces[0] != form.first || pieces[1] != form.second)
      continue;
    const bool isStory =
        form.type == BannerInnerGotoType::page_feature && pieces.size() > 3 && pieces[3] == "story";
    return {isStory ? BannerInnerGotoType::page_story : form.type,
            form.hasParameter ? std::string(pieces[2]) : std::string()};
  }
  return {};
}

static const Target* FindOpen(const InnerTypeBanner_ActionData& action)
{
  const auto found = targets->find(action.bannerGotoType);
  if (found == targets->end() || (found->second.canOpen && !found->second.canOpen(action.extraParam1)))
    return nullptr;
  return &found->second;
}

bool CanOpen(const std::string& link)
{
  return FindOpen(ParseActionStringToInnerBannerActionData(link)) != nullptr;
}

bool CanOffer(const std::string& link)
{
  const Target* const target = FindOpen(ParseActionStringToInnerBannerActionData(link));
  return target && (!target->isOffered || target->isOffered());
}

PlaceState GetState(const std::string& link)
{
  const InnerTypeBanner_ActionData action = ParseActionStringToInnerBannerActionData(link);
  const auto found = targets->find(action.bannerGotoType);
  return found != targets->end() && found->second.getState ? found->second.getState(action.extraParam1)
                                                           : PlaceState();
}

std::string GetButtonKey(const std::string& link, const std::string& key)
{
  const PlaceState state = GetState(link);
  return state.IsFinished() ? "Have a look" : state.isBegun ? "Keep painting" : key;
}

void Open(const std::string& link, InnerLinkSourceType source)
{
  const InnerTypeBanner_ActionData action = ParseActionStringToInnerBannerActionData(link);
  if (!FindOpen(action))
    return;
  ButtonGuide::GiveWay();
  PopUITaskMananger::Instance()->AddWindow(
      PopWindowScene::Main, "InnerLink", [action] { return FindOpen(action) != nullptr; },
      [action, source] { return FindOpen(action)->open(action.extraParam1, source); }, PopUpKind::Link);
}

void JumpToBonus()
{
  Open("page:tagid:" + std::to_string(AppConst::kPicClassId_Facebook), InnerLinkSourceType::banner);
}

}  // namespace vessa::InnerLinkHelper
