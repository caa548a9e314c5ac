#include "ui/windows/MessageBox.h"

#include "config/Texts.h"
#include "engine/base/Log.h"
#include "framework/OwnedCallback.h"
#include "ui/windows/Panel_MessageBox.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void MessageBox::Show(Owner owner, MessageBoxContent content, bool animate)
{
  UIManager* const manager = UIManager::Instance();
  if (!manager)
    return;
  const auto answer = [back = content.onAndroidOrBackClcik](bool) {
    if (back)
      back();
  };
  OwedAnswer<bool> untouched(owner, answer);
  if (manager->IsWindowShown<Panel_MessageBox>())
    return Log::Info("A message box is dropped, as another one is still open: " + content.title + " " +
                     content.content);
  for (Callback* callback : {&content.onOkClick, &content.onNoClick, &content.onAndroidOrBackClcik,
                             &content.onOkClick_later, &content.onNoClick_later})
    *callback = OwnedBy(owner, std::move(*callback));
  const auto data = std::make_shared<UIWindowContextData>("MessageBoxData");
  data->Add("contentData", std::move(content));
  if (auto* const box = manager->ShowWindow<Panel_MessageBox>(data, animate))
    box->SetAnswerAtEnd(std::move(untouched));
}

void MessageBox::Hide(bool animate)
{
  if (UIManager* const manager = UIManager::InstanceNotAutoCreate())
    manager->HideWindow<Panel_MessageBox>(animate);
}

void MessageBox::PreLoad()
{
  if (UIManager* const manager = UIManager::Instance())
    manager->PreLoadWindow<Panel_MessageBox>();
}

void MessageBox::Show(Owner owner, const std::string& content, Callback onOkClick, Callback onNoClick,
                      bool autoCloseWhenClickButton, bool autoCloseWhenClickBg)
{
  Show(std::move(owner), "", content, std::move(onOkClick), std::move(onNoClick), autoCloseWhenClickButton,
       autoCloseWhenClickBg);
}

void MessageBox::Show(Owner owner, const std::string& title, const std::string& content, Callback onOkClick,
                      Callback onNoClick, bool autoCloseWhenClickButton, bool autoCloseWhenClickBg)
{
  Show(std::move(owner), {.title = title,
                          .content = content,
                          .onOkClick = std::move(onOkClick),
                          .onNoClick = onNoClick,
                          .onAndroidOrBackClcik = onNoClick,
                          .autoCloseWhenClickButton = autoCloseWhenClickButton,
                          .autoCloseWhenClickBg = autoCloseWhenClickBg});
}

void MessageBox::ShowWith1Button(Owner owner, const std::string& title, const std::string& content,
                                 Callback onOkClick, Callback onAndroidOrBackClick,
                                 bool autoCloseWhenClickButton, bool autoCloseWhenClickBg)
{
  Show(std::move(owner), {.okBtnOnly = true,
                          .title = title,
                          .content = content,
                          .onOkClick = std::move(onOkClick),
                          .onAndroidOrBackClcik = std::move(onAndroidOrBackClick),
                          .autoCloseWhenClickButton = autoCloseWhenClickButton,
                          .autoCloseWhenClickBg = autoCloseWhenClickBg});
}

void MessageBox::ShowWith1ButtonOnlyContent(Owner owner, const std::string& content, Callback onOkClick,
                                            Callback onAndroidOrBackClick, bool autoCloseWhenClickButton,
                                            bool autoCloseWhenClickBg)
{
  ShowWith1Button(std::move(owner), "", content, std::move(onOkClick), std::move(onAndroidOrBackClick),
                  autoCloseWhenClickButton, autoCloseWhenClickBg);
}

void MessageBox::ShowWith1ButtonNeedChangeButtonWords(Owner owner, const std::string& title,
                                                      const std::string& content, Callback onOkClick,
                                                      Callback onAndroidOrBackClick,
                                                      const std::string& wordShowKey,
                                                      bool autoCloseWhenClickButton)
{
  Show(std::move(owner), {.okBtnOnly = true,
                          .title = title,
                          .content = content,
                          .onOkClick = std::move(onOkClick),
                          .onAndroidOrBackClcik = std::move(onAndroidOrBackClick),
                          .autoCloseWhenClickButton = autoCloseWhenClickButton,
                          .btnOkStrKey = wordShowKey});
}

void MessageBox::ShowNetError(Owner owner)
{
  ShowWith1Button(std::move(owner), DataHelper::GetLocalizationText("Net Error"),
                  DataHelper::GetLocalizationText("Somethins went wrong"));
}

}  // namespace vessa
