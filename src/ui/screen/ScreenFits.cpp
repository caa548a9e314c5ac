#include "ui/screen/ScreenFits.h"

#include <cmath>

#include "engine/app/Application.h"
#include "engine/widgets/RowLayout.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

static constexpr Vec2 design{1080, 1920};

float ScreenAdaptUtil::LengthFromWidth(float length)
{
  return length * std::max(GameUtil::GetCurAspect() * design.y / design.x, 1.0f);
}

float ScreenAdaptUtil::LengthFromHeight(float length)
{
  return length * std::max(design.x / design.y / GameUtil::GetCurAspect(), 1.0f);
}

int ScreenAdaptUtil::LengthFromWidth(int length)
{
  return int(std::nearbyint(LengthFromWidth(float(length))));
}

int ScreenAdaptUtil::LengthFromHeight(int length)
{
  return int(std::nearbyint(LengthFromHeight(float(length))));
}

void BaseScreenFit::FitIfNeeded()
{
  const Vec2 size = GameUtil::GetUICanvasSize();
  if (std::exchange(m_fittedTo, size) != size)
    Fit();
}

void ScreenAdaptScaler::Fit()
{
  const bool hasDesign = m_designWidth > 0 && m_designHeight > 0;
  const float aspect = hasDesign ? float(m_designWidth) / float(m_designHeight) : 0;
  const float scale = hasDesign ? std::min(GameUtil::GetCurAspect() / aspect, 1.0f) : 1;
  GetObject().SetScale(Vec3(1, 1, 1) * scale);
}

void BgAutoScaler::Fit()
{
  const float wider = m_designWidth > 0 ? GameUtil::GetUICanvasSize().x / float(m_designWidth) : 1;
  GetObject().SetScale(Vec3(1, 1, 1) * std::max(wider, 1.0f));
}

void ViewportBgCtrl::Fit()
{
  const bool isTablet = GameUtil::IsIPad();
  for (const Ref<SceneObject>& decoration : m_imageObjList)
    decoration->SetActive(isTablet);
  if (!isTablet || m_imageObjList.size() != 4 || !m_sprite || m_sprite->size.y <= 0)
    return;
  const float scale = (GetObject().GetRect().height - m_space) / 2 / m_sprite->size.y;
  constexpr Vec2 mirrored[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
  for (int i = 0; i < 4; ++i)
    m_imageObjList[i]->SetScale({mirrored[i] * scale, 1});
}

void UIAdaptPosFromDesign::Fit()
{
  Vec3 position = GetObject().GetLocalPosition();
  if (m_adaptX)
    position.x = ScreenAdaptUtil::LengthFromWidth(m_designPos.x);
  if (m_adaptY)
    position.y = ScreenAdaptUtil::LengthFromHeight(m_designPos.y);
  GetObject().SetLocalPosition(position);
}

void AutoAdjust::OnCreated()
{
  if (const RowLayout* const row = GetObject().Get<RowLayout>())
    m_ownSpacing = row->GetSpacing();
}

void AutoAdjust::Fit()
{
  const float ratio = GameUtil::GetCanvasRatio().x;
  RowLayout* const row = GetObject().Get<RowLayout>();
  if (m_curType == AutoAdjustType::AutoBigger)
    GetObject().SetScale(Vec3(1, 1, 1) * ratio);
  else if (m_curType == AutoAdjustType::HorizontalLayoutGroup_Space && row)
    row->SetSpacing(m_ownSpacing * ratio);
}

void DecorateAutoScale::Fit()
{
  GetObject().SetScale(GameUtil::GetCanvasRatio().x);
}

void DecorateAutoScale_splash::Fit()
{
  const Vec2 scales = Application::GetScreenSize() / design;
  GetObject().SetScale(std::max(scales.x, scales.y) / std::min(scales.x, scales.y));
}

void dialogPos::OnLateFrame()
{
  if (m_dialogPosRootGo)
    GetObject().SetWorldPosition(m_dialogPosRootGo->GetWorldPosition());
}

}  // namespace vessa
