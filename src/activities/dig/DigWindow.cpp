#include "activities/dig/DigWindow.h"

#include "activities/common/Panel_GetTokens.h"
#include "analytics/ActivityEvents.h"
#include "config/Texts.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "framework/GameEvents.h"
#include "framework/tools/BezierLine.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using namespace StatisticsHelper;
using dig::DigBoard;

static std::string GetTitle(int level)
{
  return Format(DataHelper::GetLocalizationText("Challenge {0}"), level + 1);
}

static void Report(const dig::DigGame* game, Action_DiggingActivity action, std::optional<int> level = {})
{
  if (game && game->GetRules().reportsTouches)
    Send_DiggingActivity(action, Source_DiggingActivity::none, level);
}

void DigWindow::OnInit()
{
  ActivityWindow::OnInit();
  Subscribe(m_blockMainComp->onTouch, &DigWindow::OnTouchBlock);
  Subscribe(m_hammerInfoComp->onAdd, &DigWindow::OfferTokens);
  eventOf<GameEventType::OnEnterTomorrow>.Subscribe(this, &DigWindow::OnEnterTomorrow);
}

void DigWindow::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  m_game = dig::FindGame(GetClass().name);
  if (!m_game)
    return Leave();
  SubscribeWhileShown(m_game->onRecordReplaced, &DigWindow::Refresh);
  SubscribeWhileShown(m_game->onStored, &DigWindow::RefreshRedTip);
  m_hammerInfoComp->Follow(*m_game, [game = m_game] { return game->GetSave().token; });
  m_orderListComp->SetCount(int(m_game->GetBoards().size()));
  Refresh();
  Report(m_game, Action_DiggingActivity::show_page);
}

void DigWindow::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  if (m_game)
    ShowGuide();
}

void DigWindow::OnBeforeHide(UIWindowContextData* hideData)
{
  ActivityWindow::OnBeforeHide(hideData);
  StopShow();
}

// Stops all animations. Nothing is lost, because rewards are paid before they are shown.
void DigWindow::StopShow()
{
  m_shows.Clear();
  m_mask.reset();
  m_present.reset();
}

// Shows the current state of the record without animations.
void DigWindow::Refresh()
{
  StopShow();
  RefreshRedTip();
  m_orderListComp->Show(m_game->GetLevel());
  ShowBoard();
}

void DigWindow::RefreshRedTip()
{
  m_hammerInfoComp->SetRedTip(m_game && m_game->HasFreeTokens() && !m_game->IsOver());
}

void DigWindow::ShowBoard()
{
  m_flights->DestroyChildren();
  const DigBoard& board = m_game->GetBoard();
  m_blockMainComp->Show(*m_game, board);
  m_orderTargetListComp->Show(*m_game, board);
  m_orderTargetListComp->GetObject().SetActive(!m_game->IsOver());
  m_hammerInfoComp->SetCanAdd(!m_game->IsOver());
  if (m_orderAllFinishPanel)
    m_orderAllFinishPanel->SetActive(m_game->IsOver());
  const bool isEndless = m_game->IsPastLast() && !m_game->IsOver();
  if (m_obj_normal)
    m_obj_normal->SetActive(!isEndless);
  if (m_obj_endlesss)
    m_obj_endlesss->SetActive(isEndless);
}

void DigWindow::OnTouchBlock(const MyVector2Int& cell)
{
  constexpr int breakSounds = 4;
  // Ignores a second finger that touches a block just after the first one has finished the board.
  if (m_mask)
    return;
  Report(m_game, Action_DiggingActivity::use_tools);
  if (m_game->GetSave().token < 1)
    return m_game->IsOver() ? void() : Panel_CommonTipView::ShowView(m_noTokenTip);
  const int level = m_game->GetLevel();
  const std::optional<dig::DigMove> move = m_game->UseToken(cell);
  if (!move)
    return;
  GameSoundHelp::PlaySound2D(Format("{0}_{1}", m_breakSound, Random::Range(1, breakSounds + 1)));
  for (int i = 0; i < int(move->found.size()); ++i)
    Report(m_game, Action_DiggingActivity::get_target, level);
  if (move->present) {
    Report(m_game, Action_DiggingActivity::complete_level);  // reports the next level
    m_present = move->present;
    m_mask.emplace();
  }
  m_blockMainComp->Break(cell, [this, found = move->found, isEnd = bool(move->present), level] {
    for (const int thing : found)
      FlyThing(thing);
    if (isEnd && m_present)
      EndBoard(level);
  });
}

// Lets a found thing rest for a moment, then flies it to its place in the list above the board.
void DigWindow::FlyThing(int index)
{
  constexpr float rest = 0.5f, flight = 0.6f, rise = 160;
  SceneObject* const picture = m_blockMainComp->FindThing(index);
  dig::TargetListItem* const item = &m_orderTargetListComp->GetItem(index);
  if (!picture)
    return item->PlayFound();
  picture->SetParent(*m_flights, true);
  const Vec3 from = picture->GetWorldPosition(), to = item->GetIcon().GetWorldPosition();
  const Vec2 fromSize = picture->GetRect().Size(), toSize = item->GetIcon().GetRect().Size();
  const auto move = [=](float share) {
    picture->SetWorldPosition(
        BezierLine::CalcBezierPoint(from, (from + to) * 0.5f + Vec3(0, rise), to, share));
    picture->SetSize(Lerp(fromSize, toSize, share));
  };
  const auto play = [hasSounds = m_game->GetRules().hasFlightSounds](const char* sound) {
    if (hasSounds)
      GameSoundHelp::PlaySound2D(sound);
  };
  m_shows.AddSequence(Tween())
      .InsertCall(rest, [play] { play("UI_Booster_Hint_Fly"); })
      .Insert(0, engine::ScaleTo(*picture, 1.08f, rest / 2).With(Ease::OutSine))
      .Insert(rest / 2, engine::ScaleTo(*picture, 1, rest / 2).With(Ease::InOutSine))
      .Insert(rest, NumberTo(0, 1, flight, move).With(Ease::InOutSine))
      .OnComplete([=] {
        play("UI_Booster_Hint_Receive_01");
        picture->Destroy();
        item->PlayFound();
      });
}

void DigWindow::EndBoard(int level)
{
  constexpr float flight = 1.1f;
  m_shows.AddSequence(Tween()).AppendInterval(flight).OnComplete([=, this] {
    m_shows.AddSequence(m_orderListComp->PlayNext(level)).OnComplete([=, this] { ShowPresent(level); });
  });
}

// Shows the reward of a finished board. The next board is already visible behind the reward.
void DigWindow::ShowPresent(int level)
{
  PlayerRewards present = *std::exchange(m_present, std::nullopt);
  m_mask.reset();
  m_orderListComp->Show(m_game->GetLevel());
  ShowBoard();
  present.Show(this, GetTitle(level), [this] { m_blockMainComp->Greet(); });
}

void DigWindow::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (button.name == "btn_info")
    Report(m_game, Action_DiggingActivity::click_info);
  else if (&button == m_orderRewardListComp.Get() && m_game)
    m_game->GetPresent().Preview(GetTitle(m_game->GetLevel()));
}

void DigWindow::OnClickBack()
{
  Report(m_game, Action_DiggingActivity::click_back);
}

void DigWindow::OfferTokens()
{
  if (!m_game)
    return;
  Report(m_game, Action_DiggingActivity::click_get_tools_icon);
  Panel_GetTokens::ShowView(this, {.icon = m_token,
                                   .title = m_tokenTitle,
                                   .tasks = m_game->GetTokenTasks(),
                                   .end = m_game->endDt,
                                   .counter = m_hammerInfoComp});
}

// Shows the guide if the player has a token, but hasn't broken any block yet.
void DigWindow::ShowGuide() const
{
  const dig::DigRecord& save = m_game->GetSave();
  if (save.token > 0 && m_game->GetLevel() == 0 && save.haveHitIndexV2.empty())
    ButtonGuide::Show(this, Format(m_guide, m_game->id),
                      {{ButtonGuide::Explain, "Guide_TopArea_0", "These things lie below the blocks"},
                       {ButtonGuide::Explain, "Guide_TopArea_1", "Find them all, and this is yours"},
                       {ButtonGuide::Touch, "block_1_1", "Touch a block to break it", true}});
}

}  // namespace vessa
