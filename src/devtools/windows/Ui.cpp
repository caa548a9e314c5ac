#include "config/Texts.h"
#include "devtools/WindowSamples.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/TopTipWindow.h"

namespace vessa {

static constexpr char title[] = "Delete confirm", content[] = "You’ll lose your progress";

void AddUiWindows()
{
  WindowSamples::Add({
      {.window = "Panel_CommonDownPopView",
       .open = [] { Panel_CommonDownPopView::ShowView(nullptr, {.title = title, .des = content}); }},
      {.window = "Panel_CommonTipView", .open = [] { Panel_CommonTipView::ShowView("Network error"); }},
      {.window = "Panel_MessageBox",
       .open =
           [] {
             MessageBox::Show(nullptr, {.title = DataHelper::GetLocalizationText(title),
                                        .content = DataHelper::GetLocalizationText(content)});
           }},
      {.window = "Panel_TopMaskWindow", .comesOnly = "while something must not be disturbed"},
      {.window = "TopTipWindow", .comesOnly = "with the main window"},
  });
}

}  // namespace vessa
