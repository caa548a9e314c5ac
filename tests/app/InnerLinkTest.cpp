#include <gtest/gtest.h>

#include "app/InnerLinkHelper.h"

namespace vessa {
namespace {

TEST(InnerLinks, ArePartedIntoTargetAndParameter)
{
  using enum BannerInnerGotoType;
  const struct {
    const char* link;
    BannerInnerGotoType type;
    const char* parameter = "";
  } cases[] = {
      {"", invaild},
      {"page", invaild},
      {"page:sets", invaild},
      {"Page:sets:3", invaild},
      {"page:sets:7", page_Set, "7"},
      {"page::sets::7", page_Set, "7"},
      {"page:feature:12", page_feature, "12"},
      {"page:feature:12:Story", page_feature, "12"},
      {"page:feature:12:story:more", page_story, "12"},
      {"page:tagid:x", page_tagid, "x"},
      {"page:picture:cat", picture, "cat"},
      {"page:flip:3", page_flip, "3"},
      {"page:egg2024:3", page_egg2024},
      {"page:questionnaire", page_questionnaire},
      {"login:Facebook", login_Facebook},
      {"login:facebook", invaild},
      {"gallery:90", invaild},
  };
  for (const auto& each : cases) {
    const auto action = InnerLinkHelper::ParseActionStringToInnerBannerActionData(each.link);
    EXPECT_EQ(action.bannerGotoType, each.type) << each.link;
    EXPECT_EQ(action.extraParam1, each.parameter) << each.link;
  }
}

}  // namespace
}  // namespace vessa
