#include "picture/DetailActions.h"

#include "data/DataHelper.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Screens.h"

namespace vessa {

using StatisticsHelper::Action_V_Detail_Page;

StatisticsHelper::Source_V_V_Detail_Page DetailActions::GetSourceOfTab()
{
  using Source = StatisticsHelper::Source_V_V_Detail_Page;
  return ScreenOpeners::GetSelectedTab() == GameMainPanelType::Mine ? Source::MyPaint : Source::gallery;
}

void DetailActions::SendEvent(Action_V_Detail_Page action) const
{
  StatisticsHelper::Send_V_Detail_Page(action, status, source, picName);
}

void DetailActions::Report(DetailBtnType type) const
{
  static const std::pair<DetailBtnType, Action_V_Detail_Page> actions[] = {
      {DetailBtnType::Share, Action_V_Detail_Page::share},
      {DetailBtnType::Save, Action_V_Detail_Page::save},
      {DetailBtnType::Delete, Action_V_Detail_Page::delete_},
      {DetailBtnType::Restart, Action_V_Detail_Page::repaint},
      {DetailBtnType::Close, Action_V_Detail_Page::close},
      {DetailBtnType::Like, Action_V_Detail_Page::like},
      {DetailBtnType::MoreStories, Action_V_Detail_Page::more_stories}};
  for (const auto& [reported, action] : actions) {
    if (reported == type)
      SendEvent(action);
  }
  UIBridge::onDetailViewBtnClick.Raise({.btnType = type, .picName = picName});
}

void DetailActions::Like(ClickLikeRoot& button, bool isPraised) const
{
  if (isPraised)
    DataHelper::RemoveFavouritePic(picName);
  else
    DataHelper::RecordFavouritePic(picName);
  button.SetPraise(!isPraised, true);
  Report(DetailBtnType::Like);
}

}  // namespace vessa
