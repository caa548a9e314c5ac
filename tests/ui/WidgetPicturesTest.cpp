#include <gtest/gtest.h>

#include <cstring>

#include "app/Modules.h"
#include "engine/Application.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/TextureImage.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "ui/ClickLikeRoot.h"
#include "ui/ImageText.h"
#include "ui/ProgressBars.h"
#include "ui/SetItemSwitchComp.h"
#include "ui/UICornerRadius.h"
#include "ui/UIManager.h"
#include "ui/UISkinManager.h"

using namespace vessa;

namespace {

const char* const page = R"(
<object name="page" rect="fill">
  <Canvas order="-1"/>
  <Image color="@background"/>
  <object name="all" rect="left 45 300, top 45 300"><TextureImage/><UICornerRadius/></object>
  <object name="one" rect="left 375 300, top 45 300"><TextureImage/>
    <UICornerRadius cornerRadius="0.3"><cornerPosInfo enable="true" bottomLeft="false" topLeft="false" topRight="false"/></UICornerRadius></object>
  <object name="none" rect="left 705 300, top 45 300"><TextureImage/><UICornerRadius cornerRadius="0"/></object>
  <object name="round" rect="left 45 200, top 385 200"><TextureImage/><UICornerRadius cornerRadius="0.5"><outline enable="true" size="0.04" color="@accent"/></UICornerRadius></object>
  <object name="frame" rect="left 285 200, top 385 200"><TextureImage/><UICornerRadius cornerRadius="0.2" innerSize="0.06"/></object>
  <object name="wide" rect="left 525 480, top 385 200"><TextureImage/><UICornerRadius_Rectangle cornerRadius="0.16"/></object>

  <object name="ring" rect="left 45 160, top 625 160"><Image color="@accent"/><UIFillAmount_RoundCorner innerRadius="0.8" fillAmount="0.7"/></object>
  <object name="fullRing" rect="left 235 160, top 625 160"><Image color="@second"/><UIFillAmount_RoundCorner innerRadius="0.6"/></object>
  <object name="wave" rect="left 425 160, top 625 160"><Image sprite="main/disc" color="@second"/><UIWaveMask amount="0.55"/></object>
  <object name="grey" rect="left 625 160, top 625 160"><Image sprite="main/bucket"/><UIGray/></object>
  <object name="plain" rect="left 815 160, top 625 160"><Image sprite="main/bucket"/></object>

  <object name="main" template="ui/MainButton" rect="left 45 360, top 835 112"/>
  <object name="quiet" template="ui/QuietButton" rect="left 435 360, top 835 112"/>
  <object name="greyButton" rect="left 825 210, top 835 112"><Image color="@accent" radius="56"/><UIGray/></object>

  <object name="on" template="ui/Switch" rect="left 45 132, top 1000 76"/>
  <object name="off" template="ui/Switch" rect="left 205 132, top 1000 76"/>
  <object name="line" template="ui/ProgressLine" rect="left 375 480, top 1028 20"/>
  <object name="liked" template="ui/LikeButton" rect="left 45 200, top 1110 120"/>
  <object name="notLiked" template="ui/LikeButton" rect="left 285 200, top 1110 120"/>
  <object name="liking" template="ui/LikeButton" rect="left 525 200, top 1110 120"/>
  <object name="spinner" template="ui/Spinner" rect="left 815 72, top 1134 72"/>

  <object name="latin" rect="left 45 560, top 1270 260"><LinkImageText style="@body" color="@text" align="UpperLeft"/></object>
  <object name="japanese" rect="left 645 390, top 1270 260"><LinkImageText style="@body" color="@text" align="UpperLeft"/></object>
  <object name="card" rect="left 45 990, top 1580 280"><Image sprite="main/card" color="@surface"/></object>
</object>)";

std::shared_ptr<Texture> MakePicture()
{
  constexpr int width = 256, height = 384;
  Pixels pixels(width, height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const bool isDark = (x / 32 + y / 32) % 2 == 0;
      const Color32 color(std::uint8_t(255 - y / 3), std::uint8_t(isDark ? 120 : 180),
                          std::uint8_t(90 + x / 2));
      std::memcpy(pixels.bytes.data() + (y * width + x) * 4, &color, 4);
    }
  }
  return std::make_shared<Texture>(std::move(pixels));
}

}  // namespace

// Draws two sheets to look at, widgets-1.png and widgets-2.png among the temporary files.
TEST(WidgetPictures, EachInBothSkins)
{
  for (const int scale : {1, 2}) {
    PictureSheet sheet(2, 1080 * scale);
    for (const bool dark : {false, true}) {
      Application app({.drawing = Drawing::Headless, .pixelScale = float(scale)});
      RegisterModules();
      UIManager::Instance();
      UISkinManager::Instance()->TryChangeSkin(dark);
      Templates::SetText("page", page);
      SceneObject* const shown = Templates::Make("page", Scenes::Root());
      ASSERT_TRUE(shown) << Log::LastError();
      const auto picture = MakePicture();
      for (CornerEffect* thumbnail : shown->GetAllBelow<CornerEffect>()) {
        thumbnail->GetObject().Get<TextureImage>()->SetTexture(picture);
        thumbnail->AdaptTextureSize(picture->GetWidth(), picture->GetHeight(), TextureSizeAdaptStyle::Center);
      }
      shown->Find("on")->Get<SetItemSwitchComp>()->SetStatus(true, false);
      shown->Find("off")->Get<SetItemSwitchComp>()->SetStatus(false, false);
      shown->Find("line")->Get<SimpleProgressBar>()->SetFillAmount(0.65f);
      shown->Find("liked")->Get<ClickLikeRoot>()->SetPraise(true, false);
      shown->Find("notLiked")->Get<ClickLikeRoot>()->SetPraise(false, false);
      shown->Find("latin")->Get<ImageText>()->SetImageText(
          "You get <image=coin> 50 and a <image=e_butterfly> today. By going on you accept the <a "
          "href=privacy>privacy policy of this game</a>.");
      shown->Find("japanese")
          ->Get<ImageText>()
          ->SetImageText(
              "今日は<image=coin>と<image=e_butterfly>がもらえます。<a "
              "href=privacy>プライバシーポリシー</a>に同意します。");
      for (int i = 0; i < 30; ++i)
        app.Step();
      shown->Find("liking")->Get<ClickLikeRoot>()->SetPraise(true, true);
      for (int i = 0; i < 15; ++i)
        app.Step();
      sheet.Add(app.Screenshot(), dark ? "dark" : "light");
    }
    EXPECT_TRUE(sheet.Save(testing::TempDir() + "widgets-" + std::to_string(scale) + ".png"));
  }
}
