#include "activities/cards/Panel_ActivityMainView_SeasonFlip.h"

#include "activities/cards/Panel_CardView.h"
#include "activities/cards/Panel_NextRound_SeasonFlip.h"
#include "activities/common/ActivityKinds.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "app/TokenOrVideo.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/scene/Templates.h"
#include "framework/GameEvents.h"
#include "framework/events/Common.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

static void Report(Action_SeasonFlip action, const std::string& object = {})
{
  Send_Act_SeasonFlip_Activity_Funnel(action, object);
}

void Panel_ActivityMainView_SeasonFlip::OnInit()
{
  ActivityWindow::OnInit();
  m_list_cards->SetCount(ActivityMemoryData_SeasonFlip::cards);
  Subscribe(m_list_cards->onTouch, &Panel_ActivityMainView_SeasonFlip::OnTouchCard);
  eventOf<GameEventType::OnEnterTomorrow>.Subscribe(this,
                                                    &Panel_ActivityMainView_SeasonFlip::OnEnterTomorrow);
}

void Panel_ActivityMainView_SeasonFlip::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  m_game = ActivityKinds::Find<ActivityMemoryData_SeasonFlip>();
  if (!m_game)
    return Leave();
  SubscribeWhileShown(m_game->onRecordReplaced, &Panel_ActivityMainView_SeasonFlip::Refresh);
  SubscribeWhileShown(GameResponse::Common::onSecondTick, &Panel_ActivityMainView_SeasonFlip::RefreshTasks);
  m_tokens->Follow(*m_game, [game = m_game] { return game->save.token; });
  for (const Ref<TokenTaskRow>& row : std::exchange(m_rows, {}))
    row->GetObject().DestroyNow();
  for (const TokenTask& task : m_game->GetTokenTasks()) {
    TokenTaskRow* const row = Templates::Make("ui/TokenTaskRow", *m_list_task)->Get<TokenTaskRow>();
    row->SetTask(task, "reward/packets", m_game->endDt);
    Subscribe(row->onDone, &Panel_ActivityMainView_SeasonFlip::OnTaskDone);
    m_rows.emplace_back(row);
  }
  SelectTag(true);
  Refresh();
  Report(Action_SeasonFlip::show_activity_page);
}

// Shows a guide if the player has a token, but hasn't turned a card in this event yet.
void Panel_ActivityMainView_SeasonFlip::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  if (m_game && m_game->save.chapterIndex == 0 && m_game->save.CountTurned() == 0 && m_game->save.token > 0)
    ButtonGuide::Show(
        this, "",
        {{ButtonGuide::Touch, "Guide_FlipCard_5",
          m_game->IsPictureHidden() ? "Open a packet. One of them hides a picture" : "Open a packet", true}});
}

void Panel_ActivityMainView_SeasonFlip::OnBeforeHide(UIWindowContextData* hideData)
{
  ActivityWindow::OnBeforeHide(hideData);
  m_game = nullptr;
  m_roundEnd.Kill();
  m_flights.Complete();  // shows rewards whose flight was still to come
  m_list_cards->StopShow();
  UIManager& windows = *UIManager::Instance();
  for (BaseWindow* const above : std::initializer_list<BaseWindow*>{
           windows.GetWindow<Panel_CardView>(), windows.GetWindow<Panel_NextRound_SeasonFlip>()}) {
    if (above)
      windows.DestroyWindow(*above);
  }
}

// Shows the current state of the record without animations. The backs of the cards look like three kinds of
// seed packets, which are arranged differently in each round.
void Panel_ActivityMainView_SeasonFlip::Refresh()
{
  static constexpr const char* backs[] = {"tulip", "sunflower", "anemone"};
  m_roundEnd.Kill();
  m_list_cards->StopShow();
  m_isRoundOver = false;
  m_shownTokens = m_game->save.token;
  for (int place = 0; place < m_list_cards->GetCount(); ++place) {
    PlayingCard& card = m_list_cards->GetCard(place);
    const int order = place + place / 3 + m_game->save.chapterIndex;
    card.SetBack(std::string("packets/packet-") + backs[order % 3]);
    card.SetGlow(false);
    const LevelReward_SeasonFlip* const reward = m_game->GetTurned(place);
    if (reward)
      ShowFace(place, *reward);
    card.SetFaceUp(reward != nullptr);
  }
  RefreshBottom();
  RefreshTasks();
}

void Panel_ActivityMainView_SeasonFlip::RefreshBottom()
{
  const bool isFound = m_game->CheckIfCanAddChapter();
  const bool isEndless = m_game->IsEndlessChapter() || (!isFound && !m_game->IsPictureHidden());
  m_bottom_endless->SetActive(isEndless);
  m_bottom_getPic->SetActive(isFound);
  m_bottom_notGetPic->SetActive(!isEndless && !isFound);
}

void Panel_ActivityMainView_SeasonFlip::RefreshTasks()
{
  if (!m_game)
    return;
  m_redPoint->SetActive(m_game->HasLoginToken());
  m_txt_token->SetText("Flip Time(s): {0}", {std::to_string(m_game->save.token)});
  for (const Ref<TokenTaskRow>& row : m_rows)
    row->Refresh();
}

void Panel_ActivityMainView_SeasonFlip::OnTouchCard(int place)
{
  constexpr int sounds = 4;
  if (!m_game)
    return;
  if (m_roundEnd.IsActive())
    return m_roundEnd.Complete();
  if (m_isRoundOver)
    return m_list_cards->StopShow();
  if (m_game->IsTurned(place))
    return;
  if (m_game->save.token < 1) {
    Report(Action_SeasonFlip::clk_card_back, "no_flip_times");
    return Panel_CommonTipView::ShowView("Lack of flip times, complete the task to get flip times.");
  }
  if (m_game->save.CountTurned() == m_game->cards - 1)
    // The report is sent before the last card is turned, because it contains the current round.
    Report(Action_SeasonFlip::round_change_full);
  const std::optional<SeasonFlipMove> move = m_game->PlayerClickCard(place);
  if (!move)
    return;
  m_isRoundOver = move->isRoundOver;
  m_shownTokens = m_game->save.token;
  GameSoundHelp::PlaySound2D(Format("harvest_flip_{0}", Random::Range(1, sounds + 1)));
  ShowFace(place, move->cards[0].reward);
  if (move->cards[0].reward.IsPicture())
    ShowPicture(place, *move);
  else
    ShowPresent(place, *move);
}

void Panel_ActivityMainView_SeasonFlip::ShowFace(int place, const LevelReward_SeasonFlip& reward)
{
  PlayingCard& card = m_list_cards->GetCard(place);
  const PromisedRewards rewards = reward.GetRewards();
  if (!rewards.pictures.empty())
    card.ShowPicture(rewards.pictures.front());
  else if (!rewards.props.empty())
    card.ShowPresent({.ItemType = rewards.props.front().type, .ItemNum = rewards.props.front().count});
}

// Turns the card and lets its reward fly to the counter after a short pause.
void Panel_ActivityMainView_SeasonFlip::ShowPresent(int place, const SeasonFlipMove& move)
{
  constexpr float seen = 0.45f;
  const AddPropInfo prop = move.rewards.GetProps().at(0);
  const int newCount = DataHelper::GetPropCount(prop.type);
  Report(Action_SeasonFlip::clk_card_back, GetPropName(prop.type));
  PlayingCard& card = m_list_cards->GetCard(place);
  const Vec3 from = card.GetPresent().GetWorldPosition();
  card.Turn();
  if (m_newCard)
    m_newCard->SetGlow(false);
  m_newCard = &card;
  card.SetGlow(true);
  m_flights.AddSequence(Tween()).AppendInterval(seen).OnComplete([=, held = move.rewards] {
    CommonRewardAnimWindow::ShowView({{.ItemType = prop.type,
                                       .ItemGetNum = prop.count,
                                       .ItemFinalNum = newCount,
                                       .ShowObjInitPos = from}});
  });
  if (move.isRoundOver)
    EndRoundSoon();
}

// Moves the card to the middle of the screen, where it turns and shows the picture that the player has found.
void Panel_ActivityMainView_SeasonFlip::ShowPicture(int place, const SeasonFlipMove& move)
{
  Report(Action_SeasonFlip::clk_card_back, move.cards[0].reward.para_str);
  PlayingCard& card = m_list_cards->GetCard(place);
  card.SetFaceUp(true);
  const auto goOn = [this, isRoundOver = move.isRoundOver](bool) {
    if (!m_game)
      return;
    if (isRoundOver)
      return DealNextRound();
    RefreshBottom();
    OfferNextRound();
  };
  Panel_CardView::ShowView(this, {.card = &card, .sound = "harvest_award", .onClose = goOn});
}

// Deals the cards of the next round after a pause in which the last reward is visible. A touch on a card
// skips the pause.
void Panel_ActivityMainView_SeasonFlip::EndRoundSoon()
{
  constexpr float rest = 1.4f;
  m_roundEnd = Tween().AppendInterval(rest).OnComplete([this] { DealNextRound(); });
}

void Panel_ActivityMainView_SeasonFlip::DealNextRound()
{
  if (!m_game)
    return;
  Refresh();
  m_list_cards->Deal();
}

void Panel_ActivityMainView_SeasonFlip::OfferNextRound()
{
  if (!m_game->CheckIfCanAddChapter())
    return;
  Report(Action_SeasonFlip::clk_nextround);
  const auto goOn = [this] {
    Report(Action_SeasonFlip::round_change_skip);
    if (m_game && m_game->AddChapter(1))
      DealNextRound();
  };
  // The rewards are paid in "give", which is called even if this window has been closed by then.
  const auto takeRest = [this] {
    const auto move = std::make_shared<std::optional<SeasonFlipMove>>();
    AskForEvent(*m_game, this,
                {.label = "seasonFlip_collectAll",
                 .scene = Scenes_ShowAd::season_flip_collectAll,
                 .give =
                     [game = m_game, move](TokenOrVideo::Paid) {
                       if (game->CheckIfCanAddChapter())
                         // The report is sent before the cards are turned, because it contains the current
                         // round.
                         Report(Action_SeasonFlip::round_change_ad);
                       *move = game->GatherRemainAll();
                       return move->has_value();
                     },
                 .onEnd =
                     [this, move](TokenOrVideo::Paid) {
                       if (*move && m_game)
                         ShowRest(**move);
                     }});
  };
  Panel_NextRound_SeasonFlip::ShowView(this, {.onNext = goOn, .onRest = takeRest});
}

void Panel_ActivityMainView_SeasonFlip::ShowRest(const SeasonFlipMove& move)
{
  constexpr float step = 0.1f;
  m_isRoundOver = true;
  if (auto* const question = UIManager::Instance()->GetWindow<Panel_NextRound_SeasonFlip>())
    question->Hide();
  std::vector<int> places;
  for (const SeasonFlipMove::Card& card : move.cards) {
    ShowFace(card.place, card.reward);
    places.push_back(card.place);
  }
  m_list_cards->Turn(places, step, [this, rewards = move.rewards]() mutable {
    // The gift also opens if the player has left the window in the meantime.
    rewards.Show(this, "", [this] { DealNextRound(); });
  });
}

// Shows one of the window's two tabs: the cards (isFlipTag), or the tasks that earn tokens.
void Panel_ActivityMainView_SeasonFlip::SelectTag(bool isFlipTag)
{
  for (const auto& [tag, isSelected] : {std::pair{m_flipTag, isFlipTag}, std::pair{m_taskTag, !isFlipTag}}) {
    tag->Find("selectObj")->SetActive(isSelected);
    tag->Find("unSelectObj")->SetActive(!isSelected);
  }
  m_board->SetActive(isFlipTag);
  m_tasks->SetActive(!isFlipTag);
}

void Panel_ActivityMainView_SeasonFlip::OnTaskDone()
{
  if (!m_game)
    return;
  const int gained = m_game->save.token - m_shownTokens;
  if (gained > 0) {
    m_tokens->SetCount(m_shownTokens);
    m_tokens->FlyIn(gained);
    GameSoundHelp::PlaySound2D("harvest_award");
  }
  m_shownTokens = m_game->save.token;
  RefreshTasks();
}

void Panel_ActivityMainView_SeasonFlip::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (!m_game)
    return;
  if (&button == m_btn_nextRound.Get())
    return OfferNextRound();
  const bool isFlipTag = &button == m_flipTag.Get();
  if ((!isFlipTag && &button != m_taskTag.Get()) || m_board->IsActive() == isFlipTag)
    return;
  SelectTag(isFlipTag);
  Report(isFlipTag ? Action_SeasonFlip::clk_tag_flip : Action_SeasonFlip::clk_tag_task);
  if (!isFlipTag)
    Report(Action_SeasonFlip::show_activity_task_page);
}

void Panel_ActivityMainView_SeasonFlip::OnClickBack()
{
  Report(Action_SeasonFlip::clk_back);
}

}  // namespace vessa
