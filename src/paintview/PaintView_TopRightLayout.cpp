#include "paintview/PaintView_TopRightLayout.h"

#include "engine/scene/Group.h"
#include "engine/scene/Motion.h"
#include "paintview/PaintViewHost.h"

namespace vessa {

static constexpr float moveTime = 0.5f;

bool PaintView_TopRightLayout::ItemIsShow(const PaintViewICon& icon) const
{
  const PaintViewHost* const host = PaintViewHost::Instance();
  return host && (icon.type == PaintViewIcon::Hint ? host->IsHintShow() : host->IsBucketShow());
}

void PaintView_TopRightLayout::Refresh(bool animation)
{
  m_moves.Kill();
  float width = m_space_left + m_space_right - m_space;
  bool hasChanged = false;
  for (PaintViewICon& icon : m_list_icon) {
    const bool wasShown = std::exchange(icon.isShow, ItemIsShow(icon));
    hasChanged |= wasShown != icon.isShow;
    width += icon.isShow ? icon.width + m_space : 0;
  }
  GetObject().SetWidth(width);
  if (animation && !hasChanged)
    return;
  m_moves = Tween();
  float x = m_space_left - width;
  for (PaintViewICon& icon : m_list_icon) {
    if (icon.isShow)
      x += icon.width;
    Place(icon, x, animation);
    if (icon.isShow)
      x += m_space;
  }
}

// Moves a visible tool to x. A hidden tool fades out where it is and doesn't catch touches on the picture.
void PaintView_TopRightLayout::Place(PaintViewICon& icon, float x, bool animation)
{
  Group& group = icon.rect->GetOrAdd<Group>();
  group.m_takesTouches = icon.isShow;
  if (!animation) {
    group.SetAlpha(icon.isShow ? 1 : 0);
    if (icon.isShow)
      icon.rect->SetPosition({x, 0});
    return;
  }
  m_moves.Insert(0, FadeTo(group, icon.isShow ? 1 : 0, moveTime));
  if (icon.isShow)
    m_moves.Insert(0, MoveTo(*icon.rect, {x, 0}, moveTime));
}

void PaintView_TopRightLayout::OnBeforeHide()
{
  m_moves.Kill();
  for (PaintViewICon& icon : m_list_icon)
    icon.isShow = false;
}

}  // namespace vessa
