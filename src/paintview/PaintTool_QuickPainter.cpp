#include "paintview/PaintTool_QuickPainter.h"

#include <algorithm>

#include "data/ServerConfigHelper.h"
#include "engine/base/Random.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Canvas.h"
#include "framework/Ask.h"
#include "framework/GameSystem.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "framework/pools/BaseEffect.h"
#include "framework/pools/PoolManager.h"
#include "framework/tools/BezierLine.h"
#include "paint/PaintController.h"
#include "paintview/BlockPanel.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

static const std::string dropPath = "effects/WandDrop";

PaintTool_QuickPainter* PaintTool_QuickPainter::Instance()
{
  return Ask<PaintController>(
      [](PaintController& controller) { return controller.GetSide<PaintTool_QuickPainter>(); });
}

void PaintTool_QuickPainter::OnCreated()
{
  PoolManager::Instance()->PreInitPool(dropPath);
  Subscribe(GameResponse::Paint::onPaintRoom, &PaintTool_QuickPainter::OnPaintRoom);
  Subscribe(GameSystem::onBeforeLastSave, &PaintTool_QuickPainter::OnBeforeLastSave);
}

// Returns the unfinished colours: the selected one, those to its right, then those to its left, nearest
// first.
static std::vector<int> GetPaintOrder(const BlockPanel& palette)
{
  std::vector<int> groups = palette.GetUnFinishGroups();
  const BlockItem* const selected = palette.GetCurSelItem();
  const BlockItem* const first =
      selected ? palette.GetUnFinishItem(palette.GetItemIndex(selected->GetGroupID())) : nullptr;
  const auto start = std::ranges::find(groups, first ? first->GetGroupID() : -1);
  if (start != groups.end()) {
    std::reverse(groups.begin(), start);
    std::rotate(groups.begin(), start, groups.end());
  }
  return groups;
}

void PaintTool_QuickPainter::StartPaint(BlockPanel& palette, SceneObject& from, Progress onProgress,
                                        Done onFinish)
{
  Stop();
  m_palette = &palette;
  m_from = &from;
  m_onProgress = std::move(onProgress);
  m_onFinish = std::move(onFinish);
  const BlockItem* const selected = palette.GetCurSelItem();
  m_startIndex = selected ? palette.GetItemIndex(selected->GetGroupID()) : 0;
  m_due.clear();
  for (const int group : GetPaintOrder(palette))
    m_due.insert(m_due.end(), PaintController::Instance()->GetRemainRoomsInGroup(group).size(), group);
  m_due.resize(std::min<std::size_t>(m_due.size(), std::max(1, ServerConfigHelper::BucketShotNum())));
  m_isRunning = true;
  Panel_TopMaskWindow::OpenTopMask(this);
  m_run = Run(Paint());
}

void PaintTool_QuickPainter::OnPaintRoom(const PaintRoomArgs& args)
{
  const auto due = std::ranges::find(m_due, args.groupID);
  if (args.result == PaintResultType::Success && due != m_due.end())
    m_due.erase(due);
}

// If the game is closed or paused during the painting, paints the remaining rooms at once, because the player
// has already paid for them.
void PaintTool_QuickPainter::OnBeforeLastSave()
{
  if (!m_isRunning)
    return;
  m_run.Stop();
  for (const int group : std::exchange(m_due, {}))
    PaintController::Instance()->PaintBiggestRoom(group, false);
  Finish();
}

Routine PaintTool_QuickPainter::Paint()
{
  Tell(0);
  UIBridge::onClickResetEvent.Raise({});
  co_yield Seconds{0.37f};

  const std::vector<int> shots = m_due;
  for (std::size_t i = 0; i < shots.size(); ++i) {
    GameSoundHelp::PlaySound2D("UI_Wand_Fly_01", 1);
    UIBridge::onUseQuickPainter.Raise({.groupId = shots[i]});
    Tell(float(i) / float(shots.size()));
    co_yield Seconds{0.15f};
  }
  Tell(1);
  co_yield Seconds{1.35f};
  Finish();
}

void PaintTool_QuickPainter::Finish()
{
  End();
  GameResponse::Paint::onPaintQuickUsed.Raise();
  const BlockItem* const selected = m_palette ? m_palette->GetCurSelItem() : nullptr;
  if (selected && selected->IsFinish())
    m_palette->SelectNextItem(m_startIndex);
}

void PaintTool_QuickPainter::Tell(float progress) const
{
  if (m_from)
    m_onProgress(progress);
}

void PaintTool_QuickPainter::Stop()
{
  m_run.Stop();
  End();
}

void PaintTool_QuickPainter::End()
{
  if (!std::exchange(m_isRunning, false))
    return;
  Panel_TopMaskWindow::CloseTopMask(this);
  if (const Done onFinish = std::exchange(m_onFinish, nullptr); onFinish && m_from)
    onFinish();
}

// Returns the control point of a drop's curve. The drops curve to the left and right in turn.
static Vec2 GetBend(Vec2 start, Vec2 end, int number)
{
  const Vec2 way = end - start;
  const float side = number % 2 == 0 ? -1 : 1;
  return (start + end) / 2 + Vec2(way.y, -way.x) * (side * Random::Range(0.15f, 0.45f));
}

void PaintTool_QuickPainter::PlayEffect(Vec2 endScreenPos, Color color, float duration)
{
  const Camera* const camera = Camera::Main();
  auto* const drop = dynamic_cast<BaseEffect*>(PoolManager::Instance()->TakeOut(dropPath));
  if (!drop || !camera || !m_from)
    return;
  const Canvas& canvas = *m_from->GetAbove<Canvas>();
  const Vec2 start(camera->ScreenToWorld(canvas.WorldToScreen(m_from->GetWorldPosition())));
  const Vec2 end(camera->ScreenToWorld(endScreenPos));
  const Vec2 bend = GetBend(start, end, m_effectCount++);
  SceneObject& object = drop->GetObject();
  object.SetWorldPosition({start.x, start.y, -1});
  drop->SetColor(color);
  drop->Play();
  Sequence(drop)
      .Append(NumberTo(0, 1, duration,
                       [&object, start, bend, end](float t) {
                         const Vec2 place = BezierLine::CalcBezierPoint(start, bend, end, t);
                         object.SetWorldPosition({place.x, place.y, -1});
                       }))
      .OnComplete([drop] { drop->Stop(); });
}

}  // namespace vessa
