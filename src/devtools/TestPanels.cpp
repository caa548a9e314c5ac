#include "devtools/TestPanels.h"

#include <algorithm>
#include <cmath>

#include "app/GameHelper.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"
#include "framework/tools/ZephTools.h"
#include "rewards/signin/ChristmasSignDataproxy.h"

namespace vessa {

void Panel_Test::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top;
  property.allowBecomeTopWindow = false;
}

void Panel_Test::OnInit()
{
  Subscribe(UIBridge::onPaintViewAfterShow, &Panel_Test::OnPaintViewAfterShow);
  Subscribe(GameResponse::Paint::onFinishAllPaint, &Panel_Test::HideButtons);
  Subscribe(GameResponse::Paint::onExitPaint, &Panel_Test::HideButtons);
  ShowButtons(false);
}

void Panel_Test::ShowButtons(bool show)
{
  m_btn_PaintAll->SetActive(show);
  m_btn_PaintSelectedGroup->SetActive(show);
}

void Panel_Test::OnPaintViewAfterShow()
{
  ShowButtons(!GlobalData::HideDebugFlag);
}

void Panel_Test::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_PaintAll.Get())
    GameHelper::AutoPaintAll();
  else if (&button == m_btn_PaintSelectedGroup.Get())
    GameHelper::AutoPaintCurrentSelectedGroup();
}

void Panel_LanguageTest::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top2;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void Panel_LanguageTest::OnInit()
{
  const auto present = DataHelper::GetCurrentLanguage();
  std::vector<SystemLanguage> languages = {present};
  for (const auto& entry : EnumeratorsOf(std::type_identity<SystemLanguage>())) {
    if (SystemLanguage(entry.value) != present)
      languages.push_back(SystemLanguage(entry.value));
  }
  for (const SystemLanguage language : languages) {
    SceneObject& item = m_itemPF->CopyTo(*m_itemHolder);
    item.name = ZephTools::GetEnumName(language);
    item.Find("lb_language")->Get<Text>()->SetText(item.name);
    item.SetActive(true);
  }
  Select(*m_itemHolder->Find(ZephTools::GetEnumName(present)));
}

void Panel_LanguageTest::Select(const SceneObject& chosen)
{
  for (const auto& item : m_itemHolder->GetChildren())
    item->Get<Image>()->SetColor(item.get() == &chosen ? Color(0, 1, 0, 1) : Color(1, 1, 1, 1));
}

void Panel_LanguageTest::OnClickButton(SceneObject& button)
{
  Select(button);
  GamePrefs::SetString("_GameTest_GameLanguage", button.name);
}

void GameTestWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void GameTestWindow::StartAnimation_Jump()
{
  startTime = Clock::GameTime();
  startJump = true;
}

void GameTestWindow::OnUpdate()
{
  constexpr double singleJumpTime = 0.75;
  if (!startJump || m_list_curve.empty())
    return;
  const double jumps = (Clock::GameTime() - startTime) / singleJumpTime;
  const std::size_t curve = std::size_t(jumps) % m_list_curve.size();
  m_rect_player->SetWorldPosition(m_list_curve[curve]->GetPoint(float(jumps - std::floor(jumps))));
}

void TestWindowItem::OnCreated()
{
  Subscribe(m_btn->onClick, &TestWindowItem::OnBtnClicked_Main);
  SetData(DateTime(DataHelper::GetDate().Year(), 12, m_day));
}

void TestWindowItem::SetData(DateTime date)
{
  m_dt = date.Date();
  Refresh();
}

void TestWindowItem::Refresh()
{
  const int difference = (m_dt - DataHelper::GetDate()).Days();
  const auto* const boxes = ChristmasSignDataproxy::Get();
  const bool isSigned =
      boxes && boxes->IsActivityOpen() &&
      boxes->GetState(m_dt.Day()) == ChristmasSignDataproxy::ChristmasSignRewardState::Signed;
  status = isSigned          ? TestWindowItemStatus::Sign
           : difference < -1 ? TestWindowItemStatus::Expired
                             : TestWindowItemStatus::Normal;
  static constexpr const char* colors[] = {"text", "quietText", "success"};
  m_obj_today->SetActive(difference == 0);
  m_txt_main->SetText(m_dt.ToString("dd"));
  m_txt_main->SetStyleColor(colors[int(status)]);
}

void TestWindowItem::OnBtnClicked_Main()
{
  auto* const boxes = ChristmasSignDataproxy::Get();
  if (boxes && status != TestWindowItemStatus::Sign)
    boxes->Sign(m_dt.Day());
  Refresh();
}

void SkeletalAnimTest::OnEnabled()
{
  auto* const graphic = GetObject().Get<SkeletonGraphic>();
  auto* const multiSkin = GetObject().Get<SkeletalMultiplySkin>();
  if (!graphic || !multiSkin)
    return;
  multiSkin->ApplyNewSkin(m_skin);
  graphic->GetSkeleton()->Play(0, m_animationStr, true);
}

void SkeletalAnimTest::OnFrame()
{
  constexpr double changeSkinInterval = 5;
  auto* const multiSkin = GetObject().Get<SkeletalMultiplySkin>();
  if (!multiSkin || Clock::RealTime() / changeSkinInterval <= tempkin)
    return;
  ++tempkin;
  const auto pick = [](const std::vector<std::string>& skins) {
    return skins[Random::Range(0, int(skins.size()))];
  };
  multiSkin->ApplyNewSkin({pick(m_hatSkins), pick(m_clothSkins), "skin"});
}

}  // namespace vessa
