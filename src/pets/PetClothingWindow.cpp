#include "pets/PetClothingWindow.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GamePrefsKey.h"
#include "data/ServerConfigHelper.h"
#include "engine/scene/Templates.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "net/NetConfigDataLoadHelper.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetMgr.h"
#include "pets/PetProxy.h"
#include "pets/PetSettingWindow.h"
#include "ui/pictures/BasePictureComp_New.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::ActionGalleryPet;
using StatisticsHelper::Send_Act_Gallery_Pet;

BaseWindow* PetClothingWindow::ShowView(bool showAnim)
{
  return UIManager::Instance()->ShowWindow<PetClothingWindow>(nullptr, showAnim);
}

void PetClothingWindow::Open()
{
  Send_Act_Gallery_Pet(ActionGalleryPet::clk_pet_icon_entrance);
  UIManager::Instance()->PrepareWindow<PetClothingWindow>([] { ShowView(true); });
}

// Requests the data of all clothes' pictures, so that it is available when the player opens a picture.
static void PreloadPictures(const Tracked* owner)
{
  std::vector<std::string> names;
  for (const SinglePetClothData& cloth : DataHelper::GetPetClothes()) {
    const std::string& picture = DataHelper::GetClothPicture(cloth);
    if (!picture.empty() && !DataHelper::GetGenericPicData(picture))
      names.push_back(picture);
  }
  if (!names.empty())
    NetConfigDataLoadHelper::LoadMultiPicture(owner, names, MultiPicFromType::Pet, nullptr);
}

void PetClothingWindow::OnBeforeShow(UIWindowContextData*)
{
  PetMgr::Instance()->SetNeedOpenClothingWindowOnGalleryShow(false);
  m_tabs = {
      {Type::Hat, m_tabHat.Get()}, {Type::Coat, m_tabCoat.Get()}, {Type::Decorate, m_tabDecorate.Get()}};
  SubscribeWhileShown(GameResponse::Data::onCurrenPetStateChanged,
                      &PetClothingWindow::OnCurrentPetStateChanged);
  SubscribeWhileShown(GameResponse::Data::onPetSystemStateChanged,
                      &PetClothingWindow::OnPetSystemStateChanged);
  SubscribeWhileShown(GameResponse::Common::onRefreshNetGlobalConfig, &PetClothingWindow::RefreshNotice);
  PreloadPictures(this);
  const PetClothingMgr& clothes = *PetClothingMgr::Instance();
  if (clothes.CanPlayUnlockAnim())
    m_curClothingType = DataHelper::GetPetClothDataById(clothes.GetChosen())->row->Type;
  OnTabClick(m_curClothingType);
  RefreshSwitch(false);
  RefreshNotice();
}

void PetClothingWindow::OnShow(UIWindowContextData*)
{
  m_pet = PetMgr::CreateCurPetObj(*m_skeletalRoot, PetResType::UIHigh);
  if (!m_pet)
    return;
  m_pet->PlayAnim("birth", false);
  m_goPetShadow->SetScale(0);
  Tween().Append(engine::ScaleTo(*m_goPetShadow, 1, 0.5f));
}

// Returns whether the guide to the first thing that can be won is due. If the player has already found that
// thing himself, the guide is marked as seen.
static bool IsGuideDue()
{
  constexpr int firstThing = 1001;
  if (GamePrefs::GetBool(GamePrefsKey::ClickClothingGuideRecordKey))
    return false;
  const SinglePetClothData* const cloth = DataHelper::GetPetClothDataById(firstThing);
  const bool isDue = cloth && PetClothingMgr::CanShowClothingItemRedDot(*cloth);
  if (!isDue) {
    GamePrefs::SetBool(GamePrefsKey::ClickClothingGuideRecordKey, true);
    GamePrefs::SetBool(GamePrefsKey::ClickPaintClothingGuideRecordKey, true);
  }
  return isDue;
}

void PetClothingWindow::OnAfterShow(UIWindowContextData*)
{
  if (PetClothingMgr::Instance()->CanPlayUnlockAnim())
    ShowWonThing();
  else if (UIManager::IsRegistered("Guide_PetClothing") && IsGuideDue())
    UIManager::Instance()->ShowWindow("Guide_PetClothing");
}

void PetClothingWindow::OnBeforeHide(UIWindowContextData*)
{
  m_won.Kill();
  m_goUnlockAnimShowEffect->GetParent()->SetActive(false);
  m_mask = nullptr;
  // The guide may still be waiting for its button to appear.
  UIManager::Instance()->HideWindow("Guide_PetClothing");
}

void PetClothingWindow::OnAfterHide(UIWindowContextData*)
{
  if (m_pet)
    m_pet->GetObject().Destroy();
  m_pet = nullptr;
  DataHelper::PlayerHandle_UploadData();
}

void PetClothingWindow::RefreshNotice()
{
  m_noticeTip->SetActive(ServerConfigHelper::GetHidePetTestTextShow());
}

void PetClothingWindow::OnTabClick(Type type)
{
  Send_Act_Gallery_Pet(type == Type::Hat    ? ActionGalleryPet::show_pet_details_hat
                       : type == Type::Coat ? ActionGalleryPet::show_pet_details_clothes
                                            : ActionGalleryPet::show_pet_details_decoration);
  m_curClothingType = type;
  RefreshTabs();
  FillList();
}

void PetClothingWindow::RefreshTabs()
{
  for (const auto& [type, tab] : m_tabs) {
    tab->Find("selected")->SetActive(type == m_curClothingType);
    tab->Find("unselected")->SetActive(type != m_curClothingType);
    for (const char* const dot : {"selected/_goRedDot", "unselected/_goRedDot"})
      tab->Find(dot)->SetActive(PetClothingMgr::CanShowTypeClothingRedDot(type));
  }
}

void PetClothingWindow::FillList()
{
  SceneObject& content = m_clothingScrollView->GetContent();
  content.DestroyChildren();
  m_items.clear();
  std::vector<const SinglePetClothData*> clothes;
  for (const SinglePetClothData& cloth : DataHelper::GetPetClothes()) {
    if (cloth.row->Type == m_curClothingType)
      clothes.push_back(&cloth);
  }
  std::ranges::stable_sort(clothes, {},
                           [](const SinglePetClothData* cloth) { return cloth->row->SortIndex; });
  for (const SinglePetClothData* const cloth : clothes) {
    PetClothingItem& item = *Templates::Make("ui/ClothingItem", content)->Get<PetClothingItem>();
    item.onClick.Subscribe(this, &PetClothingWindow::OnItemClick);
    item.Refresh(*cloth, false);
    m_items[cloth->row->Id] = &item;
  }
  if (!clothes.empty())
    Subscribe(Templates::Make("ui/LockItem", content)->Get<ScaleButton>()->onClick,
              &PetClothingWindow::OnLockItemClick);
  m_clothingScrollView->SetNormalizedPosition({0, 0});
  RefreshItems();
}

void PetClothingWindow::RefreshItems()
{
  const PetClothingMgr& clothes = *PetClothingMgr::Instance();
  const std::vector<int>& worn = clothes.GetOutfit();
  for (const auto& [id, item] : m_items) {
    item->Refresh(*DataHelper::GetPetClothDataById(id), std::ranges::find(worn, id) != worn.end());
    if (clothes.GetChosen() == id && clothes.CanPlayUnlockAnim())
      item->ShowUnpainted();
  }
}

// Returns how far the list must scroll until the whole item is visible. 0 if it already is.
float PetClothingWindow::GetWayIntoView(const PetClothingItem& item) const
{
  constexpr float margin = 45;
  const SceneObject& view = m_clothingScrollView->GetViewport();
  const auto frame = view.GetWorldCorners(), cell = item.GetObject().GetWorldCorners();
  const float unit = (frame[2].x - frame[0].x) / view.GetRect().width;
  const float left = (cell[0].x - frame[0].x) / unit - margin,
              right = (frame[2].x - cell[2].x) / unit - margin;
  return left < 0 ? -left : std::min(right, 0.0f);
}

void PetClothingWindow::OnLockItemClick()
{
  Panel_CommonTipView::ShowView("Coming soon...");
}

void PetClothingWindow::OnItemClick(int id)
{
  if (m_mask)
    return;  // ignores a touch that began before the mask appeared
  const float from = m_clothingScrollView->GetContentPosition().x, way = GetWayIntoView(*m_items.at(id));
  m_clothingScrollView->StopMovement();
  m_scrolling.Kill();
  m_scrolling = Tween(from, from + way, 0.25f, [this](float place) {
    m_clothingScrollView->SetContentPosition({place, 0});
  });
  Send_Act_Gallery_Pet(ActionGalleryPet::clk_details_item, id);
  const SinglePetClothData& cloth = *DataHelper::GetPetClothDataById(id);
  const std::vector<int>& worn = DataHelper::GetWornPetClothes();
  const bool isWorn = std::ranges::find(worn, id) != worn.end();
  // If the picture of a worn thing was deleted or started again, a touch opens the picture, because it may be
  // in no list.
  if (PetClothingMgr::GetState(cloth) != PetClothingMgr::PetClothingState::Got ||
      (isWorn && PetClothingMgr::CanPaintAgain(cloth)))
    PetClothingMgr::Instance()->OpenPetClothingPictureWindow(id);
  else if (!isWorn)
    DataHelper::PlayerHandle_WearCloth(id);
}

void PetClothingWindow::OnCurrentPetStateChanged(const CurrenPetStateChangedArgs& args)
{
  RefreshTabs();
  RefreshItems();
  if (args.reason != CurrenPetStateChangedReason::WearCloth || !m_pet)
    return;
  m_pet->Dress(PetClothingMgr::Instance()->GetOutfit());
  m_pet->PlayRandomIdleAnim();
}

// Animates a thing that the player has won: it comes out of its picture, colours its item in the list, and
// flies to the pet.
void PetClothingWindow::ShowWonThing()
{
  const int id = PetClothingMgr::Instance()->GetChosen();
  const auto item = m_items.find(id);
  if (item == m_items.end())
    return;
  m_mask = std::make_unique<TopMask>();
  m_clothingScrollView->SetContentPosition(m_clothingScrollView->GetContentPosition() +
                                           Vec2(GetWayIntoView(*item->second), 0));
  const SinglePetClothData& cloth = *DataHelper::GetPetClothDataById(id);
  SceneObject& framed = *m_goUnlockAnimShowEffect;
  SceneObject& thing = *m_goUnlockAnimFlyEffect;
  framed.GetAllBelow<BasePictureComp_New>().at(0)->LoadPicture(DataHelper::GetClothPicture(cloth));
  thing.Find("icon")->Get<Image>()->SetSprite(cloth.row->Icon);
  thing.SetPosition({0, 0});
  framed.SetScale(0.2f);
  thing.SetScale(0);
  framed.Get<Group>()->SetAlpha(0);
  framed.GetParent()->SetActive(true);
  const Vec3 cell = item->second->GetIcon().GetWorldPosition();
  const Vec3 head = m_skeletalRoot->GetToWorld() * Vec3{0, 330, 0};
  m_won = Tween();
  m_won.Append(engine::ScaleTo(framed, 1, 0.35f).With(Ease::OutBack))
      .Join(FadeTo(*framed.Get<Group>(), 1, 0.15f))
      .AppendInterval(0.5f)
      .AppendCall([this] { TakeOff(m_curClothingType); })  // happens while the won picture covers the pet
      .Append(engine::ScaleTo(framed, 0.4f, 0.25f).With(Ease::InBack))
      .Join(FadeTo(*framed.Get<Group>(), 0, 0.25f))
      .Join(engine::ScaleTo(thing, 2.2f, 0.25f).With(Ease::OutBack))
      .AppendInterval(0.3f)
      .Append(MoveWorldTo(thing, cell, 0.7f).With(Ease::InOutSine))
      .Join(engine::ScaleTo(thing, 1, 0.7f))
      .AppendCall([item = item->second] { item->PlayPainted(); })
      .AppendInterval(0.35f)
      .Append(MoveWorldTo(thing, head, 0.55f).With(Ease::OutSine))
      .Join(engine::ScaleTo(thing, 1.7f, 0.55f))
      .AppendCall([this] { WearChosen(); });
}

// Shows the pet without its clothes of this type, to make room for the new thing.
void PetClothingWindow::TakeOff(Type type)
{
  std::vector<int> outfit = PetClothingMgr::Instance()->GetOutfit();
  std::erase_if(outfit, [type](int id) { return DataHelper::GetPetClothDataById(id)->row->Type == type; });
  if (m_pet)
    m_pet->Dress(outfit);
}

void PetClothingWindow::WearChosen()
{
  m_goUnlockAnimFlyEffect->GetParent()->SetActive(false);
  m_goWearEffect->SetActive(true);
  After(1, [this] { m_goWearEffect->SetActive(false); });
  m_mask = nullptr;
  PetClothingMgr& clothes = *PetClothingMgr::Instance();
  const int id = clothes.GetChosen();
  clothes.ForgetChosen();
  DataHelper::PlayerHandle_WearCloth(id);
}

void PetClothingWindow::RefreshSwitch(bool animate)
{
  m_switchComp->SetStatus(PetMgr::GetSystemState() == PetSystemState::Show, animate);
}

void PetClothingWindow::OnClickButton(SceneObject& button)
{
  if (m_mask)
    return;
  if (&button == m_btnSetting.Get())
    return PetSettingWindow::ShowView();
  if (&button == m_switchRow.Get())
    return PetMgr::SwitchShown();
  if (&button == m_btnSkeletal.Get() && m_pet)
    return m_pet->PlayRandomIdleAnim();
  for (const auto& [type, tab] : m_tabs) {
    if (button.GetParent() == tab)
      return OnTabClick(type);
  }
  SettingsPage::OnClickButton(button);
}

void PetClothingWindow::Leave()
{
  UIManager& windows = *UIManager::Instance();
  if (windows.IsWindowShown("Guide_PetClothing") && windows.IsWindowShown("ButtonGuide"))
    return windows.HideWindow("ButtonGuide");  // any touch closes the guide's hint, and so does the back key
  Send_Act_Gallery_Pet(ActionGalleryPet::clk_back);
  Hide();
}

}  // namespace vessa
