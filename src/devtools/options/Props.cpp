/*
 * Adds a text with the present item counts and buttons that give the player more. Giver() builds
 * each button, which adds its amount and then shows the new total as DataHelper reports it.
 */
#include <stdexcept>

#include "data/DataHelper.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Format.h"

namespace vessa {

static DebugOption Giver(int order, const char* name, const char* label, PropType type, int count,
                         const char* message)
{
  // Only the pointer to the message is captured, so callers must pass a text that outlives the
  // button, such as a literal.
  const auto press = [type, count, message] {
    // A failed addition throws before the message is shown. With 2 buckets, a press of AddBucket
    // shows 5.
    if (!DataHelper::AddPropCount(count, type, PropChangedReason::Editor, true))
      throw std::runtime_error("The player's items aren't loaded yet");
    DebugOptions::ShowMessage(message + std::to_string(DataHelper::GetPropCount(type)));
  };
  return {DebugCategory::Prop, order, name, label, DebugOption::Button{press}};
}

void AddPropOptions()
{
  const auto describe = [] {
    return Format("当前提示道具数量: {0}\n当前视频券数量: {1}\n当前油漆桶数量: {2}\n当前游戏日期: {3}",
                  DataHelper::GetPropCount(PropType::Hint), DataHelper::GetPropCount(PropType::VideoToken),
                  DataHelper::GetPropCount(PropType::Bucket),
                  DataHelper::GetTime().ToString("yyyy-MM-dd HH:mm:ssZ"));
  };
  DebugOptions::Add({
      {DebugCategory::Prop, 20, "PropPanelInfo", "<--------------道具信息面板-------------->",
       DebugOption::Text{describe, {}}},
      Giver(23, "AddHints", "增加100个提示道具", PropType::Hint, 100, "当前提示道具数: "),
      Giver(23, "AddBucket", "增加3个油漆桶", PropType::Bucket, 3, "当前油漆桶数: "),
      Giver(27, "AddVideoToken", "增加10个视频券", PropType::VideoToken, 10, "当前视频券数量: "),
  });
}

}  // namespace vessa
