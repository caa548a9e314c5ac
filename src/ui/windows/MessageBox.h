#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

struct MessageBoxContent {
  using Callback = std::function<void()>;

  bool okBtnOnly = false;
  std::string title;  // both are shown as they are; an empty one is left out
  std::string content;
  Callback onOkClick;
  Callback onNoClick;
  Callback onAndroidOrBackClcik;  // the close button, the back key, and the dark around it if that closes it
  Callback onOkClick_later;       // once the box has gone
  Callback onNoClick_later;
  bool autoCloseWhenClickButton = true;
  bool autoCloseWhenClickBg = false;
  std::string btnOkStrKey;  // text keys; empty: "Yes" or "OK", and "No"
  std::string btnNoStrKey;
  bool showCloseBtn = true;
  int titleFontSize = 0;  // 0: as the box has them
  int conentFontSize = 0;
};

// The game's dialog. The callbacks end with their owner. While one box is up, others are dropped. A box that
// is dropped, or goes without a touch, answers as its back key would.
//
//   MessageBox::Show(this, {.title = DataHelper::GetLocalizationText("Delete"),
//                           .content = ..., .onOkClick = [this] { Delete(); }});
namespace MessageBox {

using Owner = Ref<const Tracked>;
using Callback = MessageBoxContent::Callback;

void Show(Owner owner, MessageBoxContent content, bool animate = true);
void Hide(bool animate = true);
void PreLoad();

// Two buttons
void Show(Owner owner, const std::string& content, Callback onOkClick, Callback onNoClick = {},
          bool autoCloseWhenClickButton = true, bool autoCloseWhenClickBg = false);
void Show(Owner owner, const std::string& title, const std::string& content, Callback onOkClick,
          Callback onNoClick = {}, bool autoCloseWhenClickButton = true, bool autoCloseWhenClickBg = false);
// One button
void ShowWith1Button(Owner owner, const std::string& title, const std::string& content,
                     Callback onOkClick = {}, Callback onAndroidOrBackClick = {},
                     bool autoCloseWhenClickButton = true, bool autoCloseWhenClickBg = false);
void ShowWith1ButtonOnlyContent(Owner owner, const std::string& content, Callback onOkClick = {},
                                Callback onAndroidOrBackClick = {}, bool autoCloseWhenClickButton = true,
                                bool autoCloseWhenClickBg = false);
void ShowWith1ButtonNeedChangeButtonWords(Owner owner, const std::string& title, const std::string& content,
                                          Callback onOkClick, Callback onAndroidOrBackClick,
                                          const std::string& wordShowKey,
                                          bool autoCloseWhenClickButton = true);
// What the player wants needs the network, which has failed.
void ShowNetError(Owner owner);

}  // namespace MessageBox
}  // namespace vessa
