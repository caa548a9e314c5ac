#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// Texts, buttons and callbacks of a message box.
struct MessageBoxContent {
  using Callback = std::function<void()>;

  bool okBtnOnly = false;
  std::string title;  // title and content must be translated already; empty ones are hidden
  std::string content;
  Callback onOkClick;
  Callback onNoClick;
  // Called for the close button, the back key and a touch beside the box that closes it. Also called if the
  // box is dropped or closed by code.
  Callback onAndroidOrBackClcik;
  Callback onOkClick_later;  // called after the box has closed
  Callback onNoClick_later;
  bool autoCloseWhenClickButton = true;
  bool autoCloseWhenClickBg = false;
  // Text keys of the buttons. If they are empty, the buttons show "Yes" (a single button "OK") and "No".
  std::string btnOkStrKey;
  std::string btnNoStrKey;
  bool showCloseBtn = true;
  int titleFontSize = 0;  // font sizes; 0: the default size
  int conentFontSize = 0;
};

// The game's standard dialog. The callbacks aren't called if their owner is null or destroyed. While one box
// is shown, others are dropped. A box that is dropped, or closes without a touch, calls the callback of the
// back key.
//
//   MessageBox::Show(this, {.title = DataHelper::GetLocalizationText("Delete"),
//                           .content = ..., .onOkClick = [this] { Delete(); }});
namespace MessageBox {

using Owner = Ref<const Tracked>;
using Callback = MessageBoxContent::Callback;

void Show(Owner owner, MessageBoxContent content, bool animate = true);
void Hide(bool animate = true);
void PreLoad();

// Shows a box with two buttons. The back key and the close button also call onNoClick.
void Show(Owner owner, const std::string& content, Callback onOkClick, Callback onNoClick = {},
          bool autoCloseWhenClickButton = true, bool autoCloseWhenClickBg = false);
void Show(Owner owner, const std::string& title, const std::string& content, Callback onOkClick,
          Callback onNoClick = {}, bool autoCloseWhenClickButton = true, bool autoCloseWhenClickBg = false);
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
// Tells the player that an action has failed because of the network.
void ShowNetError(Owner owner);

}  // namespace MessageBox
}  // namespace vessa
