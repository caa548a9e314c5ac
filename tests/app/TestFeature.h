#pragma once

#include <string>

#include "app/Entrances.h"
#include "engine/base/Format.h"
#include "engine/scene/Templates.h"
#include "framework/events/Screens.h"

namespace vessa {

// A feature for tests with an entrance on every tab, a card and a banner. The names of their templates begin
// with the feature's name.
struct TestFeature {
  explicit TestFeature(std::string featureName, const char* icon = "icon/flower-tulip-bold", int order = 0)
      : name(std::move(featureName))
  {
    const auto fill = [&](FeaturePlace& place, const std::string& kind, const std::string& body) {
      place.templateName = name + kind;
      place.order = order;
      place.canShow = [this] { return isOn; };
      place.open = [this] { ++opened; };
      place.getBadge = [this] { return badge; };
      Templates::SetText("ui/" + place.templateName,
                         Format("<object name=\"{0}\" {1}</object>", place.templateName, body));
    };
    Entrance entrance;
    entrance.tabs = {GameMainPanelType::Gallery, GameMainPanelType::Daily, GameMainPanelType::News,
                     GameMainPanelType::Mine};
    entrance.marksTab = true;
    fill(entrance, "Entrance",
         Format(R"(template="ui/EntranceButton"><in name="icon"><Image sprite="{0}"/></in>
                   <in name="caption"><Text text="{1}"/></in>)",
                icon, name));
    Entrances::Add(entrance);
    FeaturePlace card;
    fill(card, "Card", R"(rect="fill"><FeatureButton/><Image color="@surface" radius="32"/><ScaleButton/>
                          <object name="badge" template="ui/EntranceBadge" rect="left 20 0, bottom 40 0"/>)");
    ListCards::Add(card);
    fill(banner, "Banner",
         R"(rect="fill"><FeatureButton/><Image color="@second" radius="32"/><ScaleButton/>)");
  }
  void Turn(bool on)
  {
    isOn = on;
    Entrances::Refresh();
  }

  const std::string name;
  bool isOn = false;
  int badge = 0;
  int opened = 0;
  BannerPlace banner;  // shown only after a call of TopBanners::Add()
};

}  // namespace vessa
