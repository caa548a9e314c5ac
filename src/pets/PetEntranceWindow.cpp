#include "pets/PetEntranceWindow.h"

#include <algorithm>

#include "app/GameMainWindow.h"
#include "config/ConfigTableLoader.h"
#include "config/Texts.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Screens.h"
#include "framework/events/Settings.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/GameUtil.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetClothingWindow.h"
#include "pets/PetMgr.h"
#include "pets/PetProxy.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr Vec2 cornerPlace{-110, 6}, edgePlace{-24, 6};
static constexpr float settleSeconds = 5, idleSeconds = 15, speechSeconds = 10;

void PetEntranceWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Normal;
  property.allowBecomeTopWindow = false;
}

void PetEntranceWindow::OnInit()
{
  Subscribe(GameResponse::Common::onGalleryScrollValueChanged,
            &PetEntranceWindow::OnGalleryScrollValueChanged);
  Subscribe(GameResponse::Data::onPetSystemStateChanged, &PetEntranceWindow::OnPetSystemStateChanged);
  Subscribe(GameResponse::Data::onCurrenPetStateChanged, &PetEntranceWindow::OnCurrenPetStateChanged);
  Subscribe(UIBridge::onPetSettingValueChanged, &PetEntranceWindow::UpdateClothingBubble);
  Subscribe(UIBridge::onQuickStartShown, &PetEntranceWindow::UpdateClothingBubble);
  Subscribe(UIManager::Instance()->TopWindowChanged, &PetEntranceWindow::OnTopWindowChanged);
  Subscribe(UIBridge::onFeaturePlacesChanged, &PetEntranceWindow::SettleLater);
}

void PetEntranceWindow::OnShow(UIWindowContextData*)
{
  RefreshUI();
}

void PetEntranceWindow::OnBeforeHide(UIWindowContextData*)
{
  ClearPet();
}

void PetEntranceWindow::OnPetSystemStateChanged()
{
  if (IsShown())
    RefreshUI();
}

void PetEntranceWindow::RefreshUI()
{
  const PetSystemState state = PetMgr::GetSystemState();
  m_goCd->SetActive(state == PetSystemState::InOpenCd);
  m_goReady2Open->SetActive(state == PetSystemState::Ready2Open);
  m_goShow->SetActive(state == PetSystemState::Show);
  if (state == PetSystemState::InOpenCd)
    m_t2dOpenCountDown->SetEndTime(
        TimeManager::Instance()->GetTime().AddSeconds(DataHelper::GetPetRemainTime_Second()),
        [](TimeSpan rest) { return GameUtil::TimeSecondsToString(std::int64_t(rest.TotalSeconds()), true); });
  if (state == PetSystemState::Show)
    ShowPet();
  else
    ClearPet();
  UpdateClothingBubble();
}

void PetEntranceWindow::OnUpdate()
{
  if (m_idle.IsPlaying() && !Input::GetTouches().empty())
    m_idle.Restart();
}

void PetEntranceWindow::ShowPet()
{
  if (m_pet)
    return;
  m_pet = PetMgr::CreateCurPetObj(*m_skeletalRoot, PetResType::UILow);
  if (!m_pet)
    return;
  m_idle = Tween();
  m_idle.AppendInterval(idleSeconds)
      .AppendCall([this] {
        const auto& names = ConfigTableLoader::GetPetTableData().at(0).IdleAnims;
        if (!names.empty())
          m_pet->PlayAnim(names[Random::Range(0, int(names.size()))], true);
      })
      .SetLoops(-1);
  m_petGroup->SetAlpha(0);
  if (HasToStandAside())
    GoAside();
  else
    GoTo(false, "idle");
  SettleLater();
  OnTopWindowChanged();
}

void PetEntranceWindow::ClearPet()
{
  for (Sequence* const sequence : {&m_move, &m_settle, &m_idle, &m_speech})
    sequence->Kill();
  if (m_pet)
    m_pet->GetObject().Destroy();
  m_pet = nullptr;  // A new pet may be created before the old object is destroyed at the end of the frame.
}

// Moves the pet to its corner or to the edge of the screen. The pet fades out before and fades in afterwards,
// so it is never seen moving.
void PetEntranceWindow::GoTo(bool isAside, const std::string& animation)
{
  m_move.Kill();
  m_idle.Pause();
  m_isAside = isAside;
  // Not after the fade: a double click would open the Wardrobe, even while another window is on top.
  m_besideScreen->SetActive(isAside);
  m_move = Tween();
  m_move.Append(FadeTo(*m_petGroup, 0, 0.2f * m_petGroup->GetAlpha()))
      .AppendCall([this, isAside, animation] {
        m_skeletalRoot->SetPosition(isAside ? edgePlace : cornerPlace);
        m_petShadow->SetActive(!isAside);
        m_pet->PlayAnim(animation, true);
        UpdateClothingBubble();
      })
      .Append(FadeTo(*m_petGroup, 1, 0.3f))
      .AppendCall([this] {
        if (!m_isAside)
          m_idle.Restart();
      });
}

void PetEntranceWindow::OnGalleryScrollValueChanged(const GalleryPictureScrollValueChangedArgs& args)
{
  if (!m_pet || std::abs(args.curScrollPos.y - args.lastScrollPos.y) <= 5 ||
      !UIConfigHelper::GetPetShowAnimSwitch())
    return;
  if (!m_isAside)
    GoAside();
  SettleLater();
}

void PetEntranceWindow::GoAside()
{
  GoTo(true, Random::Range(0, 2) ? "idle_beside" : "idle_beside_02");
}

// Checks the pet's place again 5 seconds after the last change of the gallery.
void PetEntranceWindow::SettleLater()
{
  if (!m_pet)
    return;
  if (m_settle.IsActive())
    return m_settle.Restart();
  m_settle = Tween();
  m_settle.AppendInterval(settleSeconds).AppendCall([this] { Settle(); });
}

void PetEntranceWindow::Settle()
{
  const bool hasToStandAside = HasToStandAside();
  if (hasToStandAside == m_isAside)
    return;
  if (hasToStandAside)
    GoAside();
  else
    GoTo(false, "idle");
}

// Returns whether the pet would cover a visible text if it stood in its corner. Always false if the player
// has switched off that the pet moves aside.
bool PetEntranceWindow::HasToStandAside() const
{
  if (!GameMainWindow::instance || !UIConfigHelper::GetPetShowAnimSwitch())
    return false;
  const auto corners = m_btnSkeletal->GetWorldCorners();
  const Rect own = Rect::Between(Vec2(corners[0]), Vec2(corners[2]));
  for (Text* const text : GameMainWindow::instance->GetObject().GetAllBelow<Text>()) {
    if (!text->IsActive())
      continue;
    const Matrix& toWorld = text->GetObject().GetToWorld();
    const auto isHidden = [&](const Rect& box) {
      return own.Overlaps(Rect::Between(Vec2(toWorld * Vec3(box.Min())), Vec2(toWorld * Vec3(box.Max()))));
    };
    if (isHidden(text->GetObject().GetRect()) &&
        std::ranges::any_of(text->GetRangeBoxes(0, int(text->GetText().size())), isHidden))
      return true;
  }
  return false;
}

// Pauses the pet's animation while another window is on top.
void PetEntranceWindow::OnTopWindowChanged()
{
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  if (!m_pet)
    return;
  m_pet->SetResting(top && top->GetClass().name != "GameMainWindow");
  Settle();
}

void PetEntranceWindow::OnCurrenPetStateChanged()
{
  if (m_pet)
    m_pet->Dress(PetClothingMgr::Instance()->GetOutfit());
  UpdateClothingBubble();
}

void PetEntranceWindow::UpdateClothingBubble()
{
  const int id = PetClothingMgr::GetClothUnlockBubbleId();
  const bool speaks = m_pet && !m_isAside && !PetMgr::Instance()->IsQuickStartShown() && id >= 0 &&
                      UIConfigHelper::GetPetBubbleSwitch();
  m_goClothBubble->SetActive(speaks);
  m_speech.Kill();
  if (!speaks)
    return;
  m_t2dBubble->SetText(DataHelper::GetLocalizationText(DataHelper::GetPetClothDataById(id)->row->Tips));
  // The bubble disappears after some time, because it covers part of the gallery.
  m_speech = Tween();
  m_speech.AppendInterval(speechSeconds).AppendCall([this] { m_goClothBubble->SetActive(false); });
}

void PetEntranceWindow::OnClickButton(SceneObject& button)
{
  if (button.name == "btnCd") {
    Panel_CommonTipView::ShowView("The pet feature will be unlocked after the countdown ends");
  } else if (button.name == "btnClickMe") {
    PetClothingWindow::Open();  // before the next line, since the report contains the pet's state
    DataHelper::PlayerHandle_ClickPetBtn();
  } else if (m_isAside && button.name == "btnSkeletal") {
    m_settle.Kill();
    GoTo(false, "idle");
  } else {
    PetClothingWindow::Open();
  }
}

}  // namespace vessa
