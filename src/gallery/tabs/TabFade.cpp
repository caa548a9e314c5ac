#include "gallery/tabs/TabFade.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace vessa {

static constexpr float wayIn = 0.2f;

void TabFade::Select(const Looks& looks, bool select, bool animate, float wayOut)
{
  m_tween.Complete();
  const bool isSame = looks.pill.IsEnabled() == select;
  const bool fades = animate && !isSame && (select || wayOut > 0);
  looks.pill.SetEnabled(select || fades);
  looks.selected.GetObject().SetActive(select || fades);
  looks.normal.GetObject().SetActive(!select || fades);
  if (!fades)
    return;
  const auto show = [pill = Ref<Image>(&looks.pill), selected = Ref<Text>(&looks.selected),
                     normal = Ref<Text>(&looks.normal)](float share) {
    pill->SetAlpha(share);
    selected->SetAlpha(std::min(2 * share, 1.0f));
    normal->SetAlpha(1 - share);
  };
  const auto end = [pill = Ref<Image>(&looks.pill), selected = Ref<Text>(&looks.selected),
                    normal = Ref<Text>(&looks.normal), select] {
    pill->SetAlpha(1);
    pill->SetEnabled(select);
    for (Text* const text : {selected.Get(), normal.Get()})
      text->SetAlpha(1);
    selected->GetObject().SetActive(select);
    normal->GetObject().SetActive(!select);
  };
  m_tween = Sequence(&looks.pill);
  m_tween.Append(NumberTo(select ? 0 : 1, select ? 1 : 0, select ? wayIn : wayOut, show)).OnComplete(end);
}

}  // namespace vessa
