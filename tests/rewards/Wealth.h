#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

#include "data/BonusPictures.h"
#include "data/DataHelper.h"

namespace vessa {

// The player's hints, tokens, buckets and won pictures, to compare before and after a reward.
struct Wealth {
  // numbers of hints, tokens and buckets, by their names in the reward tables
  std::map<std::string, int> props;
  std::vector<std::string> pics;  // names of won pictures, the newest first

  static Wealth OfPlayer()
  {
    Wealth wealth{{{"Hints", DataHelper::GetPropCount(PropType::Hint)},
                   {"VideoToken", DataHelper::GetPropCount(PropType::VideoToken)},
                   {"Bucket", DataHelper::GetPropCount(PropType::Bucket)}}};
    for (const PicDataPtr& picture : DataHelper::GetFacebookPicList())
      wealth.pics.push_back(picture->GetPicNameID());
    return wealth;
  }
  void Win(const std::string& picture) { pics.insert(pics.begin(), picture); }
  bool operator==(const Wealth&) const = default;
  friend void PrintTo(const Wealth& wealth, std::ostream* out)
  {
    *out << testing::PrintToString(wealth.props) << " " << testing::PrintToString(wealth.pics);
  }
};

}  // namespace vessa
