#include "activities/dig/BlockItem.h"

#include "engine/scene/SceneObject.h"

namespace vessa::dig {

static constexpr const char* breaking = "shovel";

void BlockItem::OnCreated()
{
  Subscribe(GetObject().Get<Button>()->onClick, &BlockItem::OnClick);
}

// Assigns the block to its cell. The first frame of the breaking animation shows the intact block.
void BlockItem::SetCell(MyVector2Int cell, const std::shared_ptr<const SkeletonData>& figure)
{
  constexpr float drawnSize = 216;
  m_cell = cell;
  m_figure->SetData(figure);
  m_figure->GetObject().SetScale(GetObject().GetRect().width / drawnSize);
  if (Skeleton* const skeleton = m_figure->GetSkeleton()) {
    if ((cell.x + cell.y) % 2 != 0)
      skeleton->SetSkin("b");
    skeleton->Play(0, breaking, false);
    skeleton->SetTimeScale(0);
  }
}

void BlockItem::Break(SceneObject& layer, std::function<void()> onGone)
{
  constexpr float seconds = 0.69f, end = 0.75f;
  GetObject().Get<Button>()->SetInteractable(false);
  SceneObject& figure = m_figure->GetObject();
  figure.SetParent(layer, true);
  if (Skeleton* const skeleton = m_figure->GetSkeleton())
    skeleton->SetTimeScale(1);
  Tween().InsertCall(seconds, std::move(onGone)).InsertCall(end, [this, &figure] {
    figure.Destroy();
    GetObject().Destroy();
  });
}

void BlockItem::Hop(float delay)
{
  SceneObject& figure = m_figure->GetObject();
  const float scale = figure.GetScale().x;
  Tween()
      .Insert(delay, MoveTo(figure, {0, 36}, 0.14f).With(Ease::OutSine))
      .Insert(delay + 0.14f, MoveTo(figure, {}, 0.16f).With(Ease::InQuad))
      .Insert(delay + 0.3f, ScaleTo(figure, {scale * 1.04f, scale * 0.95f, 1}, 0.05f))
      .Insert(delay + 0.35f, ScaleTo(figure, scale, 0.1f));
}

}  // namespace vessa::dig
