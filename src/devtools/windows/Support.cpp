#include "devtools/WindowSamples.h"
#include "support/FAQDataProxy.h"
#include "support/FeedbackSecondWindow.h"
#include "support/FeedbackThirdWindow.h"

namespace vessa {

// Returns an entry of the help centre. Adds sample entries first if there are none.
static FAQEntry FindEntry(FAQShowLevel level)
{
  FAQMgr& faq = *FAQMgr::Instance();
  if (!faq.HaveData())
    faq.UpdateData({{10000, "Painting", "painting", {}},
                    {10010, "I can't find the last small area", "", {}},
                    {10011, "Tap the lamp.<img_1>It brings you there.", "", {"last-area.png"}}});
  return faq.GetEntries(level).front();
}

void AddSupportWindows()
{
  static const std::string Hesitates = "over the screen on which somebody hesitates";
  WindowSamples::Add({
      {.window = "FeedbackSecondWindow",
       .open = [] { FeedbackSecondWindow::ShowView(FindEntry(FAQShowLevel::First)); }},
      {.window = "FeedbackThirdWindow",
       .open = [] { FeedbackThirdWindow::ShowView(FindEntry(FAQShowLevel::Third)); }},
      {.window = "Guide_ClickPaint", .comesOnly = Hesitates},
      {.window = "Guide_GalleryDragUp", .comesOnly = Hesitates},
      {.window = "Guide_PetClothing", .comesOnly = Hesitates},
      {.window = "Panel_Guide_ForuCatalog", .comesOnly = Hesitates},
  });
}

}  // namespace vessa
