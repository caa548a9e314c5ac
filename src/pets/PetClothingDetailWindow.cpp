#include "pets/PetClothingDetailWindow.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "app/GameMainWindow.h"
#include "config/Texts.h"
#include "data/GamePrefs.h"
#include "data/GamePrefsKey.h"
#include "engine/base/Format.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "net/NetDataHelper.h"
#include "pets/PetClothingWindow.h"
#include "pets/PetMgr.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::ActionGalleryPet;
using StatisticsHelper::Send_Act_Gallery_Pet;

static constexpr float progressWidth = 620;
static constexpr Color notYet{0.65f, 0.67f, 0.71f, 1};

void PetClothingDetailWindow::ShowView(int clothId, PetClothingDetailWindowShowMode mode)
{
  UIManager::Instance()->ShowWindow<PetClothingDetailWindow>(
      std::make_shared<UIWindowContextData>("PetClothingDetailWindow", std::pair(clothId, mode)));
}

void PetClothingDetailWindow::OnBeforeShow(UIWindowContextData* showData)
{
  using Mode = PetClothingDetailWindowShowMode;
  const auto* const data = OpenedWith<std::pair<int, Mode>>(showData);
  const SinglePetClothData* const cloth = data ? DataHelper::GetPetClothDataById(data->first) : nullptr;
  if (!cloth)
    return;
  const Mode mode = data->second;
  m_clothId = data->first;
  ShowPicture(*cloth);
  m_paintGo->SetActive(mode != Mode::Lock);
  m_lockGo->SetActive(mode == Mode::Lock);
  m_animGo->SetActive(mode == Mode::Anim);
  m_texPicture->SetColor(mode == Mode::Show ? Color() : notYet);
  m_goGuide->SetActive(mode == Mode::Show &&
                       !GamePrefs::GetBool(GamePrefsKey::ClickPaintClothingGuideRecordKey));
  if (mode == Mode::Lock)
    ShowLock(*cloth);
}

void PetClothingDetailWindow::OnShow(UIWindowContextData*)
{
  if (m_animGo->IsActive())
    OpenLock();
}

void PetClothingDetailWindow::ShowPicture(const SinglePetClothData& cloth)
{
  m_titleText->SetText(DataHelper::GetLocalizationText(cloth.row->ShowName));
  m_descText->SetText(DataHelper::GetLocalizationText(cloth.row->Desc));
  m_icon->SetSprite(cloth.row->Icon + "-line");
  m_picturePanel->LoadSimplePictureWithNetCheck(DataHelper::GetClothPicture(cloth), MultiPicFromType::Pet,
                                                PicViewType::Pet);
}

void PetClothingDetailWindow::ShowLock(const SinglePetClothData& cloth)
{
  if (cloth.unlockInt <= 0)
    return;
  const int progress = DataHelper::GetClothUnlockProcessById(m_clothId);
  m_progressText->SetText(Format("{0}/{1}", progress, cloth.unlockInt));
  m_progressBar->SetWidth(progressWidth * std::clamp(float(progress) / cloth.unlockInt, 0.f, 1.f));
  using enum PetClothUnlockCondition;
  const char* const wish = cloth.unlockType == ActivityDay   ? "Play on {0} days"
                           : cloth.unlockType == FinishedPic ? "Finish {0} pictures"
                                                             : "Finish {0} pictures of {1}";
  m_lockTipBtn->GetAllBelow<LocalizationAgent>().at(0)->SetText(
      wish, {std::to_string(cloth.unlockInt), DataHelper::GetLocalizationText(cloth.unlockStr)});
}

void PetClothingDetailWindow::OpenLock()
{
  m_lockSkeletal->GetSkeleton()->SetToSetupPose();
  m_lockOpens = Tween();
  m_lockOpens.AppendInterval(0.23f)
      .Append(ColorTo(*m_texPicture, Color(), 0.77f))
      .AppendCall([this] { m_lockSkeletal->GetSkeleton()->Play(0, "lock", false); })
      .AppendInterval(0.6f)
      .AppendCall([this] {
        m_animGo->SetActive(false);
        m_goGuide->SetActive(!GamePrefs::GetBool(GamePrefsKey::ClickPaintClothingGuideRecordKey));
      });
}

// Remembers that the hint to the paint button was shown, so that it doesn't appear again.
void PetClothingDetailWindow::OnAfterHide(UIWindowContextData*)
{
  m_lockOpens.Kill();
  m_picturePanel->ReleaseTexture(false);
  if (m_paintGo->IsActive())
    GamePrefs::SetBool(GamePrefsKey::ClickPaintClothingGuideRecordKey, true);
}

void PetClothingDetailWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get() || &button == m_btnBg.Get())
    Hide();
  else if (&button == m_lockTipBtn.Get())
    Explore();
  else if (m_paintGo->IsActive())
    Paint();
}

void PetClothingDetailWindow::Paint()
{
  if (!m_picturePanel->TextureIsReady())
    return Panel_CommonTipView::CheckToShowView("Picture will be ready soon");
  PetMgr::Instance()->SetNeedOpenClothingWindowOnGalleryShow(true);
  Send_Act_Gallery_Pet(ActionGalleryPet::clk_color_btn, m_clothId);
  m_picturePanel->PaintPicture();
  Hide();
  UIManager::Instance()->HideWindow<PetClothingWindow>();
}

static void ScrollGalleryToTop()
{
  const auto& main = GameMainWindow::instance;
  if (const SceneObject* const gallery = main ? main->GetObject().Find("NewGalleryWindow") : nullptr)
    gallery->Get<IGameMainPanel>()->SetToTop();
}

// Opens the gallery with the pictures that the player must finish to unlock the thing. If the thing requires
// days instead of pictures, only shows a message.
void PetClothingDetailWindow::Explore()
{
  Send_Act_Gallery_Pet(ActionGalleryPet::clk_explore, m_clothId);
  const SinglePetClothData& cloth = *DataHelper::GetPetClothDataById(m_clothId);
  if (cloth.unlockType == PetClothUnlockCondition::ActivityDay)
    return Panel_CommonTipView::ShowView("Complete the requirements to unlock it");
  Hide();
  UIManager::Instance()->HideWindow<PetClothingWindow>();
  UIBridge::onRequestPageChange.Raise({GameMainPanelType::Gallery});
  if (const PictureClass* const picClass = NetDataHelper::GetPicClassByName(cloth.unlockStr))
    ScreenOpeners::ChangeGalleryClass(picClass->id, false);
  ScrollGalleryToTop();
}

}  // namespace vessa
