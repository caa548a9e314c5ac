#include "gallery/lists/TotalListItems.h"

#include "app/PictureTouch.h"
#include "engine/base/Log.h"
#include "framework/events/Opening.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

void TotalListBaseItem::OnRefreshData(int index, const std::any& data)
{
  const PictureRowPtr* const infos = std::any_cast<PictureRowPtr>(&data);
  if (infos && *infos)
    (*infos)->extraData.dataIndex = index;
  SetTotalItem(infos ? *infos : nullptr);
}

void TotalListBaseItem::SetTotalItem(const PictureRowPtr& infos)
{
  if (!infos)
    return;
  const float scale = Sizes::Get_Orign_PadItemScale(infos->GetKind(), infos->listAdapt) *
                      Sizes::GetListItemScaleX(infos->listAdapt);
  m_scaleRoot->SetScale({scale, scale, scale});
  SetSize(infos->itemSize);
  infos->extraData.itemScale = scale;
  if (m_cover)
    m_cover->ShowRow(infos);
}

bool TotalListBaseItem::IsMatch(const std::any& picName) const
{
  const auto* const name = std::any_cast<std::string>(&picName);
  const ScrollViewCustomItemData* const row = ScrollViewCustomItemData::In(GetMyData());
  return name && row && row->ContainsPic(*name);
}

SceneObject* TotalListBaseItem::FindPicture(const ScrollView& list, const std::string& picName)
{
  for (ScrollViewItem* const item : list.GetItems()) {
    auto* const row = dynamic_cast<TotalListBaseItem*>(item);
    if (SceneObject* const found = row ? row->FindSinglePictureItem(picName) : nullptr)
      return found;
  }
  return nullptr;
}

void NormalTotalListItem::OnInit()
{
  TotalListBaseItem::OnInit();
  m_singleItem->Init();
}

void NormalTotalListItem::SetTotalItem(const PictureRowPtr& infos)
{
  TotalListBaseItem::SetTotalItem(infos);
  if (!infos)
    return Log::Error("info =null");
  if (infos->singleInfos.empty())
    return Log::Error("info count =0");
  if (infos->singleInfos.size() > 1)
    Log::Warning("info count =" + std::to_string(infos->singleInfos.size()));
  m_singleItem->SetItem(infos->singleInfos[0].picNameID, ScrollViewCustomItemData::ShareExtraData(infos));
}

void NormalTotalListItem::OnRefresh()
{
  if (m_singleItem->GetPicData())
    m_singleItem->Refresh();
}

void NormalTotalListItem::OnRecycle()
{
  TotalListBaseItem::OnRecycle();
  m_singleItem->RecycleItem();
}

NormalListPictureItem* NormalTotalListItem::GetSingleListPictureItem(const std::string& picName)
{
  return !picName.empty() && m_singleItem->GetPicName() == picName ? m_singleItem.Get() : nullptr;
}

SceneObject* NormalTotalListItem::FindSinglePictureItem(const std::string& picName)
{
  NormalListPictureItem* const item = GetSingleListPictureItem(picName);
  return item ? item->GetPictureRectTransform() : nullptr;
}

void JigsawTotalListItem::OnInit()
{
  TotalListBaseItem::OnInit();
  Subscribe(m_jigsawBtn->onClick, &JigsawTotalListItem::OnJigsawBtnClick);
  for (const auto& item : m_allSingleItems)
    item->Init();
}

void JigsawTotalListItem::SetTotalItem(const PictureRowPtr& infos)
{
  TotalListBaseItem::SetTotalItem(infos);
  m_curInfo = infos;
  if (!infos)
    return Log::Error("info =null");
  const int count = int(infos->singleInfos.size());
  if (count == 0 || count % 2 != 0)
    Log::Error("拼图图片数有错误， infos.singleInfos.count=" + std::to_string(count));
  m_isAllFinish = infos->IsJgsawGroupAllFinish();
  AddSlots((count + 1) / 2);
  ShowState();
}

void JigsawTotalListItem::AddSlots(int lines)
{
  while (int(m_allSingleItems.size() + 1) / 2 < lines) {
    for (int column = 0; column < 2; ++column) {
      const SceneObject& slot = m_allSingleItems[column]->GetObject();
      auto* const copy = slot.CopyTo(*slot.GetParent()).Get<NormalListPictureItem>();
      copy->Init();
      m_allSingleItems.push_back(copy);
    }
  }
}

void JigsawTotalListItem::ShowState()
{
  using enum PicPaintStatusComp::RightUpFlagEnum;
  m_totalStatus->HideAllTag();
  m_totalStatus->SetRightDownFlag(PicPaintStatusComp::RightDownFlagEnum::JigsawFlag);
  m_totalStatus->SetRightUpFlag(m_isAllFinish ? FinishedFlag : NoFlag);

  const auto phone = ListAdaptType::normal;
  const int count = int(m_curInfo->singleInfos.size());
  const Sizes::RowKind kind{.isJigsaw = true, .isJigsawAllFinish = m_isAllFinish};
  m_scaleRoot->SetSize(Sizes::Get_Orgin_OneListItemSize(count, kind, phone));
  m_picLayout->SetCellSize(Sizes::Get_Orign_ItemSize(kind, phone));
  m_picLayout->SetSpacing(Sizes::GetItemInnerSpace(kind));

  const ExtraDataPtr extraData = ScrollViewCustomItemData::ShareExtraData(m_curInfo);
  for (int i = 0; i < int(m_allSingleItems.size()); ++i) {
    m_allSingleItems[i]->SetItem(i < count ? m_curInfo->singleInfos[i].picNameID : "", extraData);
    if (i < count)
      m_allSingleItems[i]->SetCorners(i, count, m_isAllFinish);
  }
  m_jigsawBtn->GetObject().SetActive(m_isAllFinish);
}

void JigsawTotalListItem::OnRefresh()
{
  for (const auto& item : m_allSingleItems) {
    if (item->GetPicData())
      item->Refresh();
  }
}

void JigsawTotalListItem::OnRecycle()
{
  TotalListBaseItem::OnRecycle();
  m_curInfo = nullptr;
  for (const auto& item : m_allSingleItems)
    item->RecycleItem();
}

void JigsawTotalListItem::OnJigsawBtnClick()
{
  if (!AcceptsPictureTouch())
    return;
  if (!m_curInfo || m_curInfo->singleInfos.empty())
    return Log::Error("allSingleItems =null||0");
  const std::string& first = m_curInfo->singleInfos[0].picNameID;
  UIBridge::onPictureItemClick.Raise(
      {.picName = first, .extraData = m_curInfo->extraData.GetPicClickExtraData(first)});
}

NormalListPictureItem* JigsawTotalListItem::GetSingleListPictureItem(const std::string& picName)
{
  for (const auto& item : m_allSingleItems) {
    if (!picName.empty() && item->GetPicName() == picName)
      return item.Get();
  }
  return nullptr;
}

SceneObject* JigsawTotalListItem::FindSinglePictureItem(const std::string& picName)
{
  NormalListPictureItem* const item = GetSingleListPictureItem(picName);
  if (!item)
    return nullptr;
  return m_isAllFinish ? &m_picLayout->GetObject() : item->GetPictureRectTransform();
}

}  // namespace vessa
