#include "picture/WaterMarkPanel.h"

#include "data/DataHelper.h"

namespace vessa {

static constexpr float duration = 0.2f;

void WaterMarkPanel::Show(bool isAnimated)
{
  const bool isClosing = m_scaling.IsActive();
  m_scaling.Kill();
  if (GetObject().IsActive() && !isClosing)
    return;
  GetObject().SetActive(true);
  GetObject().SetScale(isAnimated ? 0.0f : 1.0f);
  if (isAnimated)
    m_scaling = Tween().Append(engine::ScaleTo(GetObject(), 1, duration));
}

void WaterMarkPanel::Hide(bool isAnimated)
{
  m_scaling.Kill();
  if (!isAnimated || !GetObject().IsActive())
    return GetObject().SetActive(false);
  m_scaling = Tween().Append(engine::ScaleTo(GetObject(), 0, duration)).OnComplete([this] {
    GetObject().SetActive(false);
  });
}

void WaterMarkPanel::ShowFor(const std::string& picName)
{
  if (!DataHelper::IsPicRemoveWatermark(picName))
    Show(true);
}

}  // namespace vessa
