#pragma once

#include <vector>

#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"
#include "support/FeedBackDataUpLoader.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// A photo or film that goes along with the letter.
class FileItemComp : public BaseUIComponent {
public:
  void SetFileData(const SelectFileData& data);
  void ResetData();
  bool IsUsed() const { return m_isUsed; }
  bool IsFile(const std::string& path) const { return m_isUsed && m_fileData.filePath == path; }
  void SetButtonEnable(bool enable) { m_removeBtn->SetInteractable(enable); }

  Event<std::string> onRemove;  // its path

protected:
  void OnInit() override;

private:
  void OnRemoveBtnClick() { onRemove.Raise(m_fileData.filePath); }

  Ref<ScaleButton> m_removeBtn;
  Ref<TextureImage> m_rawImage;
  Ref<SceneObject> m_defaultIcon;  // where there is no thumbnail
  bool m_isUsed = false;
  SelectFileData m_fileData;

  REFLECT_FIELDS_FROM(FileItemComp, BaseUIComponent, m_removeBtn, m_rawImage, m_defaultIcon)
};

// What goes along with a letter: first the button that adds something, then the newest. It is empty at each
// showing.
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
