/*
 * Runs the hints of the egg game from a table of lessons. The handlers translate game events into
 * an EasterPlayerOperateType and pass it to OnPlayerOperate(), which finds the matching lesson,
 * marks the steps it covers as seen and then shows the next hint. The component has no fields of
 * its own; progress lives in the seen marks kept through ButtonGuide.
 */
#include "activities/easter/EasterGameGuideCtrl.h"

#include "framework/events/EasterEgg.h"
#include "ui/guides/ButtonGuide.h"

namespace vessa {

using enum EasterPlayerOperateType;

namespace {
// One step of the guide: the player's action that triggers it, the steps that are marked as seen by then, and
// the number and button of the hint that is shown next.
struct Lesson {
  EasterPlayerOperateType done;
  std::vector<int> knownSteps;
  // Stays -1, with a null button, in the last lesson, which marks its steps and shows nothing
  // more.
  int step = -1;
  const char* button = nullptr;
};
}  // namespace

// After PutSticker, for example, steps 0 to 2 are marked and hint 3 points at
// "txt_unSelected_emoji". ClickNavigate_Emoji marks only 0 and 3, so steps 1 and 2 stay open for a
// player who skipped the stickers.
static const Lesson lessons[] = {
    {OpenGame, {}, 0, "egg_select_item_color"},
    {ChangeColor, {0}, 1, "txt_unSelected_sticker"},
    {ClickNavigate_Sticker, {0, 1}, 2, "itemRoot_sticker_0"},
    {PutSticker, {0, 1, 2}, 3, "txt_unSelected_emoji"},
    {ClickNavigate_Emoji, {0, 3}, 4, "egg_select_item_emoji"},
    {ChangeEmoji, {0, 3, 4}, 5, "txt_unSelected_pattern"},
    {ClickNavigate_Pattern, {0, 5}, 6, "egg_select_item_pattern"},
    {ChangePattern, {0, 5, 6}},
};

std::string EasterGameGuideCtrl::GetKeyWithIndex(int step)
{
  // Seen marks are stored under this text, so changing it would make steps that were already seen
  // count as new.
  return "EasterGameGuide_20240204_" + std::to_string(step);
}

void EasterGameGuideCtrl::OnCreated()
{
  using namespace GameResponse::EasterEgg;
  using This = EasterGameGuideCtrl;
  Subscribe(onEasterEggGame_AnimationEnd_Enter, &This::OnOpenAnimationEnd);
  Subscribe(onEaterEggGame_select, &This::OnSelect);
  Subscribe(onEasterEggGameClickNavigate, &This::OnClickNavigate);
  Subscribe(onEasterEggGame_stickerDrag_end, &This::OnPutSticker);
  Subscribe(onPlayClickToPutSticker, &This::OnPutSticker);
}

void EasterGameGuideCtrl::OnSelect(SelectType type, int)
{
  OnPlayerOperate(type == SelectType::Color   ? ChangeColor
                  : type == SelectType::Emoji ? ChangeEmoji
                                              : ChangePattern);
}

void EasterGameGuideCtrl::OnClickNavigate(SelectType type, bool ignoreCheck)
{
  // The cast below needs both enums to list the kinds in the same order. Emoji is 2 and
  // ClickNavigate_Color is 4, which gives 6, ClickNavigate_Emoji.
  static_assert(int(ClickNavigate_Pattern) == int(ClickNavigate_Color) + int(SelectType::Pattern));
  if (!ignoreCheck)
    OnPlayerOperate(EasterPlayerOperateType(int(ClickNavigate_Color) + int(type)));
}

void EasterGameGuideCtrl::OnPlayerOperate(EasterPlayerOperateType type)
{
  const auto lesson = std::ranges::find(lessons, type, &Lesson::done);
  // ClickNavigate_Color, for one, has no lesson and changes nothing.
  if (lesson == std::end(lessons))
    return;
  for (const int step : lesson->knownSteps)
    ButtonGuide::MarkSeen(GetKeyWithIndex(step));
  if (lesson->button)
    ButtonGuide::Show(this, GetKeyWithIndex(lesson->step),
                      {{.way = ButtonGuide::Point,
                        .button = lesson->button,
                        .endsBeside = true,
                        .move = type == ClickNavigate_Sticker ? ButtonGuide::PullUp : ButtonGuide::Tap}});
}

}  // namespace vessa
