#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

#include "data/BonusPictures.h"
#include "data/DataHelper.h"

namespace vessa {

// What three kinds of props and the won pictures add up to.
struct Wealth {
  std::map<std::string, int> props;  // as the tables name them
  std::vector<std::string> pics;     // the newest first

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
