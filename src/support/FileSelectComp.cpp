#include "support/FileSelectComp.h"

#include <algorithm>
#include <filesystem>

#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/files/Files.h"
#include "sdk/SDKManager.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

static constexpr std::size_t MaxFileCount = 5;
static constexpr std::int64_t MaxFileSize = 20'971'520;  // in bytes, for all files together
static constexpr char workingFolder[] = "_ImagePickCache";

void FileItemComp::OnInit()
{
  Subscribe(m_removeBtn->onClick, &FileItemComp::OnRemoveBtnClick);
}

void FileItemComp::SetFileData(const SelectFileData& data)
{
  m_fileData = data;
  m_isUsed = true;
  const auto pixels =
      data.thumbnailFilePath.empty() ? std::nullopt : DecodeImage(Files::Read(data.thumbnailFilePath));
  m_rawImage->SetTexture(pixels ? std::make_shared<Texture>(*pixels) : nullptr);
  m_defaultIcon->SetActive(!pixels);
  Show();
  GetObject().SetSiblingIndex(1);
}

void FileItemComp::ResetData()
{
  m_isUsed = false;
  m_fileData = {};
  m_rawImage->SetTexture(nullptr);
  Hide();
}

void FileSelectComp::OnInit()
{
  Subscribe(m_AddBtn->onClick, &FileSelectComp::OnAddBtnClick);
  Subscribe(SDKManager::Instance()->onImagePickResult, &FileSelectComp::OnImagePickResult);
  m_fileItems = GetObject().GetAllBelow<FileItemComp>();
  for (FileItemComp* const item : m_fileItems) {
    item->Init();
    Subscribe(item->onRemove, &FileSelectComp::OnItemRemoveClick);
    item->ResetData();
  }
  CheckFileDatas();
}

bool FileSelectComp::IsAttachmentFull() const
{
  return m_selectFileDatas.size() >= MaxFileCount;
}

void FileSelectComp::CheckFileDatas()
{
  const char* const form =
      DataHelper::IsDarkMode() ? "(<color=#ffffff>{0}</color>/{1}):" : "(<color=#7b7b7b>{0}</color>/{1}):";
  m_countTip->SetText(Format(form, m_selectFileDatas.size(), MaxFileCount));
  m_AddBtn->GetObject().SetActive(!IsAttachmentFull());
  m_AddBtn->GetObject().SetSiblingIndex(0);
}

void FileSelectComp::SetCompBtnEnable(bool enable)
{
  m_AddBtn->SetInteractable(enable);
  for (FileItemComp* const item : m_fileItems)
    item->SetButtonEnable(enable);
}

void FileSelectComp::OnAddBtnClick()
{
  constexpr int thumbnailSize = 110;
  m_isPicking = true;
  SDKManager::Instance()->ShowImagePicker(thumbnailSize, thumbnailSize, Files::DataFolder() + workingFolder);
}

void FileSelectComp::OnImagePickResult(const ImagePickItemInfo& info)
{
  if (!std::exchange(m_isPicking, false))
    return;  // Ignores the file if the form was closed while the player was choosing it.
  if (info.resultType == ImagePickResultType::Failed_Other)
    return Panel_CommonTipView::ShowView("Attachment upload failed");
  if (info.resultType == ImagePickResultType::Failed_FileTooLarge)
    return Panel_CommonTipView::ShowView("Attachments cannot be larger than 20MB");
  if (info.resultType == ImagePickResultType::Success && Files::Exists(info.filePath))
    AddFileData({std::filesystem::path(info.filePath).filename(), info.thumbnailFilePath, info.filePath,
                 info.fileType, Files::GetSize(info.filePath)});
}

void FileSelectComp::AddFileData(const SelectFileData& newFile)
{
  if (IsAttachmentFull())
    return;
  std::int64_t size = newFile.fileLength;
  for (const SelectFileData& file : m_selectFileDatas) {
    if (file.filePath == newFile.filePath && file.fileLength == newFile.fileLength)
      return;
    size += file.fileLength;
  }
  if (size > MaxFileSize)
    return Panel_CommonTipView::ShowView("Attachments cannot be larger than 20MB");
  const auto item = std::ranges::find_if(m_fileItems, [](const auto* item) { return !item->IsUsed(); });
  if (item == m_fileItems.end())
    return;
  m_selectFileDatas.push_back(newFile);
  (*item)->SetFileData(newFile);
  CheckFileDatas();
}

void FileSelectComp::OnItemRemoveClick(const std::string& path)
{
  const std::string removed = path;  // copied, because the item is about to clear its path
  for (FileItemComp* const item : m_fileItems) {
    if (item->IsFile(removed))
      item->ResetData();
  }
  std::erase_if(m_selectFileDatas, [&](const SelectFileData& file) { return file.filePath == removed; });
  CheckFileDatas();
}

// Deletes the copies of the attached files. A message that is being sent has already opened its files.
void FileSelectComp::OnAfterHide()
{
  BaseUIComponent::OnAfterHide();
  m_isPicking = false;
  Files::DeleteFolder(workingFolder);
  for (FileItemComp* const item : m_fileItems)
    item->ResetData();
  m_selectFileDatas.clear();
  CheckFileDatas();
}

}  // namespace vessa
