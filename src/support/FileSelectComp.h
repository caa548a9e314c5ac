#pragma once

#include <vector>

#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"
#include "support/FeedBackDataUpLoader.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// A photo or video that is attached to a message.
class FileItemComp : public BaseUIComponent {
public:
  void SetFileData(const SelectFileData& data);
  void ResetData();
  bool IsUsed() const { return m_isUsed; }
  bool IsFile(const std::string& path) const { return m_isUsed && m_fileData.filePath == path; }
  void SetButtonEnable(bool enable) { m_removeBtn->SetInteractable(enable); }

  Event<std::string> onRemove;  // the value is the file's path

protected:
  void OnInit() override;

private:
  void OnRemoveBtnClick() { onRemove.Raise(m_fileData.filePath); }

  Ref<ScaleButton> m_removeBtn;
  Ref<TextureImage> m_rawImage;
  Ref<SceneObject> m_defaultIcon;  // shown if there is no thumbnail
  bool m_isUsed = false;
  SelectFileData m_fileData;

  REFLECT_FIELDS_FROM(FileItemComp, BaseUIComponent, m_removeBtn, m_rawImage, m_defaultIcon)
};

// The attachments of a message: first the button that adds one, then the attachments, newest first. All
// attachments are removed when this object is hidden.
class FileSelectComp : public BaseUIComponent {
public:
  const std::vector<SelectFileData>& GetSelectFiles() const { return m_selectFileDatas; }
  void SetCompBtnEnable(bool enable);
  void AddFileData(const SelectFileData& newFile);

protected:
  void OnInit() override;
  void OnAfterHide() override;

private:
  bool IsAttachmentFull() const;
  void OnAddBtnClick();
  void OnImagePickResult(const ImagePickItemInfo& info);
  void OnItemRemoveClick(const std::string& path);
  void CheckFileDatas();

  Ref<Text> m_countTip;
  Ref<ScaleButton> m_AddBtn;
  std::vector<FileItemComp*> m_fileItems;
  std::vector<SelectFileData> m_selectFileDatas;
  bool m_isPicking = false;

  REFLECT_FIELDS_FROM(FileSelectComp, BaseUIComponent, m_countTip, m_AddBtn)
};

}  // namespace vessa
