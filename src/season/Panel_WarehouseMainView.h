#pragma once

#include "activities/common/ActivityWindow.h"
#include "ui/lists/GridView.h"

namespace vessa {

// The collection (warehouse): shelves with the flowers and vases of the current season, and those that the
// player has earned before.
class Panel_WarehouseMainView : public ActivityWindow {
public:
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

protected:
  void OnClickBack() override;
  // The garden window behind this one unloads the pictures when the player leaves it.
  void GiveBack() override {}

private:
  enum class Page : std::int32_t { Flowers, Cups };

  void Fill(GridView& list, const char* item, std::vector<int> ids, float height);
  void Show(Page page);
  void OnDataChanged();

  Ref<SceneObject> m_flowerTag, m_cupTag;  // tabs; each has the child objects "selected" and "unSelected"
  Ref<GridView> m_flowerDetailComp, m_cupDetailComp;
  Page m_page{};

  REFLECT_FIELDS_FROM(Panel_WarehouseMainView, ActivityWindow, m_flowerTag, m_cupTag, m_flowerDetailComp,
                      m_cupDetailComp)
};

}  // namespace vessa
