#include "activities/dice/Panel_ActivityMainView_SeasonRoll.h"

#include "activities/common/ActivityKinds.h"
#include "activities/common/Panel_GetTokens.h"
#include "analytics/ActivityEvents.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "framework/tools/ZephTools.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "ui/guides/ButtonGuide.h"

namespace vessa {

using namespace StatisticsHelper;

static void Report(Action_SeasonRoll action, Object_SeasonRoll object = Object_SeasonRoll::none)
{
  Send_Act_SeasonRoll_Activity_Funnel(action, object);
}

void Panel_ActivityMainView_SeasonRoll::OnInit()
{
  ActivityWindow::OnInit();
  Subscribe(m_touch->Get<Button>()->onClick, &Panel_ActivityMainView_SeasonRoll::EndShow);
  Subscribe(m_tokens->onAdd, &Panel_ActivityMainView_SeasonRoll::OnClickAdd);
  m_rest = m_diceComp->GetLocalPosition();
}

void Panel_ActivityMainView_SeasonRoll::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  m_game = ActivityKinds::Find<SeasonRollActivityMemoryData>();
  if (!m_game)
    return Leave();
  SubscribeWhileShown(m_game->onRecordReplaced, &Panel_ActivityMainView_SeasonRoll::Refresh);
  SubscribeWhileShown(m_game->onStored, &Panel_ActivityMainView_SeasonRoll::RefreshRedTip);
  m_tokens->Follow(*m_game, [game = m_game] { return game->save.token; });
  m_ring->SetCells(m_game->GetRollItemConfigs());
  Refresh();
  Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::show_activity_page, Object_SeasonRoll::none,
                                      Status_SeasonRoll::show_activity_page,
                                      m_game->save.rollDiceInfo.startCount);
}

// Shows a guide if the player has a die, but hasn't thrown one in this event yet.
void Panel_ActivityMainView_SeasonRoll::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  if (!m_game || m_game->save.showGuide || m_game->save.token < 1)
    return;
  ButtonGuide::Show(this, "",
                    {{ButtonGuide::Touch, "btn_play", "Throw the die, and the snail walks on", true}});
  Report(Action_SeasonRoll::show_activity_new_page);
}

void Panel_ActivityMainView_SeasonRoll::OnBeforeHide(UIWindowContextData* hideData)
{
  ActivityWindow::OnBeforeHide(hideData);
  EndShow();  // shows rewards whose flight was still to come
}

// Shows the current state of the record without animations.
void Panel_ActivityMainView_SeasonRoll::Refresh()
{
  StopShow();
  RefreshRedTip();
  PlaceToken(float(m_game->GetCell()));
  for (int i = 0; i < m_ring->GetCount(); ++i)
    m_ring->GetCell(i).SetHere(i == m_game->GetCell());
  m_snail->Play("idle", true);
  m_diceComp->SetLocalPosition(m_rest);
  m_die->Play("Show_Static");
}

void Panel_ActivityMainView_SeasonRoll::RefreshRedTip()
{
  m_tokens->SetRedTip(m_game->HasNewTasks());
}

// Places the snail on the path and turns it in walking direction. Cell 2.5 is halfway between 2 and 3.
void Panel_ActivityMainView_SeasonRoll::PlaceToken(float cell)
{
  constexpr float ahead = 0.3f, stands = -26, size = 0.9f;
  const Vec2 place = m_ring->GetPoint(cell);
  m_coordComp->SetPosition(place + Vec2(0, stands));
  m_coordComp->SetScale({m_ring->GetPoint(cell + ahead).x < place.x ? -size : size, size, 1});
}

void Panel_ActivityMainView_SeasonRoll::StopShow()
{
  m_show.Kill();
  m_touch->SetActive(false);
}

void Panel_ActivityMainView_SeasonRoll::ThrowDie()
{
  constexpr int sounds = 4;
  // Ignores a second finger that touches the button at the same time.
  if (m_show.IsActive())
    return;
  const std::optional<SeasonRollLotteryData> move = m_game->DoLottery();
  if (!move) {
    Report(Action_SeasonRoll::clk_dice, Object_SeasonRoll::no_dice);
    return OfferDice();
  }
  for (const SeasonRollLotteryData::Payment& payment : move->payments)
    Report(Action_SeasonRoll::clk_dice,
           ZephTools::StrToEnum<Object_SeasonRoll>(GetPropName(payment.prop.type)));
  GameSoundHelp::PlaySound2D(Format("harvest_dice_{0}", Random::Range(1, sounds + 1)));
  PlayLottery(*move);
}

void Panel_ActivityMainView_SeasonRoll::PlayLottery(const SeasonRollLotteryData& move)
{
  constexpr float flight = 0.5f, settling = 0.8f, rest = 1.1f, leaving = 0.3f;
  const float step = move.count < SeasonRollActivityMemoryData::faces ? 0.26f : 0.3f;
  StopShow();
  m_touch->SetActive(true);
  m_ring->GetCell(move.lastCell).SetHere(false);
  m_die->SetSkin(std::to_string(move.count));
  m_die->Play("Dice");
  m_show =
      Tween().SetEase(Ease::Linear).Insert(0, MoveWorldTo(*m_diceComp, m_lands->GetWorldPosition(), flight));
  float at = flight + settling;
  for (int i = 1; i <= move.count; ++i) {
    const float from = float(move.lastCell + i - 1);
    m_show.InsertCall(at, [this] { m_snail->PlayOnce("walk"); });
    m_show.Insert(at, NumberTo(from, from + 1, step, [this](float cell) { PlaceToken(cell); }));
    at += step;
    for (const SeasonRollLotteryData::Payment& payment : move.payments) {
      if (payment.cell != (move.lastCell + i) % m_ring->GetCount())
        continue;
      m_show.InsertCall(at, [this, payment] { ShowPayment(payment); });
      at += rest;
    }
  }
  m_show.InsertCall(at, [this] { m_die->Play("Dissapear"); });
  m_show.InsertCall(at + leaving, [this] {
    m_diceComp->SetLocalPosition(m_rest);
    m_die->Play("Show");
  });
  m_show.AppendInterval(leaving).OnComplete([this] { Refresh(); });
}

void Panel_ActivityMainView_SeasonRoll::ShowPayment(const SeasonRollLotteryData::Payment& payment)
{
  m_snail->Play("joy");
  CommonRewardAnimWindow::ShowView(
      {{.ItemType = payment.prop.type,
        .ItemGetNum = payment.prop.count,
        .ItemFinalNum = payment.newCount,
        .ShowObjInitPos = m_ring->GetCell(payment.cell).GetIcon().GetWorldPosition()}});
}

void Panel_ActivityMainView_SeasonRoll::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (&button == m_btn_play.Get() && m_game)
    ThrowDie();
  else if (button.name == "btn_info")
    Report(Action_SeasonRoll::show_activity_info_page);
}

void Panel_ActivityMainView_SeasonRoll::OnClickBack()
{
  Report(Action_SeasonRoll::clk_back);
}

void Panel_ActivityMainView_SeasonRoll::OnClickAdd()
{
  Report(Action_SeasonRoll::clk_getdice);
  if (m_game)
    OfferDice();
}

void Panel_ActivityMainView_SeasonRoll::OfferDice()
{
  Report(Action_SeasonRoll::show_activity_task_page);
  Panel_GetTokens::ShowView(this, {.icon = "reward/die",
                                   .title = "More dice",
                                   .tasks = m_game->GetTokenTasks(),
                                   .end = m_game->endDt,
                                   .counter = m_tokens,
                                   .onClose = [game = m_game](int) { game->GotPropViewShown(); }});
}

}  // namespace vessa
