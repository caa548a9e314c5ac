#include "ui/texts/StaticToolUI.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/IRenderOrder.h"
#include "ui/screen/UITools.h"
#include "ui/texts/Localization.h"

namespace vessa {

std::vector<IRenderOrder*> StaticTool::GetRenderOrderObj(const SceneObject& target, bool includeInactive,
                                                         bool sort)
{
  std::vector<IRenderOrder*> found = target.GetAllBelow<IRenderOrder>();
  if (!includeInactive)
    std::erase_if(found, [](const IRenderOrder* element) {
      return !dynamic_cast<const Component*>(element)->IsActive();
    });
  if (sort)
    std::ranges::stable_sort(found, {}, &IRenderOrder::GetSortingOrder);
  return found;
}

Sequence StaticTool::DOFillAmount(SimpleProgressBar& progressBar, float endValue, float duration)
{
  const auto set = [bar = Ref<SimpleProgressBar>(&progressBar)](float value) {
    if (bar)
      bar->SetFillAmount(value);
  };
  return Sequence(&progressBar)
      .Append(NumberTo(progressBar.GetFillAmount(), std::clamp(endValue, 0.0f, 1.0f), duration, set));
}

void StaticTool::SetUIObjAdaptScale(SceneObject& item, bool canAdaptSmaller)
{
  if (item.GetRect().IsEmpty())
    return item.SetScale(Vec3(1, 1, 1));
  const Vec2 scales = GameUtil::GetUICanvasSize() / item.GetRect().Size();
  const float scale = std::max(scales.x, scales.y);
  item.SetScale(Vec3(1, 1, 1) * (scale > 1 || canAdaptSmaller ? scale : 1));
}

float ZephTools::GetStringHorizontal(std::string_view text, Font* font, float fontSize)
{
  float width = 0;
  while (font && !text.empty()) {
    const auto [character, length] = utf8::ReadCharacter(text);
    width += font->GetAdvance(character) * fontSize;
    text.remove_prefix(length);
  }
  return width;
}

void ZephTools::SetCoinsCountDisplay(const Ref<Text>& text, CoinsDisplayType type, int count,
                                     SceneObject* background)
{
  constexpr float small = 64, middle = 92, large = 100;
  if (!text)
    return;
  float width = small;
  if (type == CoinsDisplayType::Free) {
    SetLocalizationText(text, "Free");
    width = large;
  } else if (type == CoinsDisplayType::AD) {
    text->SetText("AD");
  } else {
    text->SetText(UITools::CountText(count));
    width = count > 999 ? large : count < 100 ? small : middle;
  }
  if (background)
    UITools::SetShownWidth(*background, width);
}

}  // namespace vessa
