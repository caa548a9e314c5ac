/*
 * Draws two pages full of widgets and saves them as pictures for people to look at; the code
 * itself checks just that a page can be made and a sheet can be saved. Each page is an XML text
 * plus a function that sets what the XML can't, such as textures, progress and running animations.
 * For each page and pixel scale, one sheet collects the light and the dark screenshot. Every
 * screenshot comes from an Application of its own, which gets its modules, skin and template
 * before the page is made, and is then stepped to a fixed moment.
 */
#include <gtest/gtest.h>

#include <cstring>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/TextureImage.h"
#include "ui/buttons/ClickLikeRoot.h"
#include "ui/buttons/FinishAniComp.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/buttons/SetItemSwitchComp.h"
#include "ui/effects/UIColorEffects.h"
#include "ui/effects/UIFlowLight.h"
#include "ui/guides/SettingTipComp.h"
#include "ui/lists/CircleScrollTool.h"
#include "ui/skins/UISkinManager.h"
#include "ui/skins/UISpriteState.h"
#include "ui/texts/ImageText.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// The layout is made for a width of 1080: in a rect, the first number is the distance from the
// named edge and the second the size, so the card with "left 45 990" ends at 1035 and leaves 45
// free on the right as well. Code looks up "on", "off", "line", "liked", "notLiked", "latin",
// "japanese" and "liking" by name, so these names must change in both places. The order of -1 puts
// the page's canvas below those with a higher order.
const char* const common = R"(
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

// Widgets with special effects. All objects with a TextureImage show the test picture.
const char* const festive = R"(
<object name="page" rect="fill">
  <Canvas order="-1"/>
  <Image color="@background"/>
  <object name="hue" rect="left 45 180, top 45 180"><TextureImage/><UIHSV Hue="0.4"/></object>
  <object name="pale" rect="left 245 180, top 45 180"><TextureImage/><UIHSV Saturation="0.3" ColorAddition="0.3"/></object>
  <object name="toColor" rect="left 445 180, top 45 180"><Image sprite="main/bucket"/><UIToColor Amount="0.6" TargetColor="@accent"/></object>
  <object name="overlay" rect="left 645 180, top 45 180"><Image color="@accent"/><UIDiffuseOverlay Amount="0.6"/></object>
  <object name="replaced" rect="left 845 180, top 45 180"><TextureImage/><UIColorReplacement/><UICornerRadius/></object>

  <object name="greyRound" rect="left 45 180, top 245 180"><TextureImage/><UIGray/><UICornerRadius cornerRadius="0.3"/></object>
  <object name="paler" rect="left 245 180, top 245 180"><TextureImage/><UIGrayPro/></object>
  <object name="cake" rect="left 445 180, top 245 180"><TextureImage/><UIFillAmount startAmount="0.1" fillAmount="0.7"/></object>
  <object name="circle" rect="left 645 180, top 245 180"><TextureImage/><CircleImage radius="0.4"/></object>
  <object name="hole" rect="left 845 180, top 245 180"><TextureImage/><UIMask><RectMask left="0.2" right="0.6" down="0.3" up="0.8"/></UIMask></object>

  <object name="flow" rect="left 45 180, top 445 180"><Image sprite="main/bucket"/><UIFlowLight ScrollSpeedX="0.8"/></object>
  <object name="band" rect="left 245 180, top 445 180"><Image color="@second" radius="30"/>
    <UIFlowLightProcedural TweenFactor="0.5" UseLayer2="true" RotateOffset="0.4"><layer1 width="0.15"/><layer2 offsetX="-0.2" width="0.05"/></UIFlowLightProcedural></object>
  <object name="button" template="ui/MainButton" rect="left 445 380, top 479 112">
    <object name="light" rect="fill, fill"><Image takesTouches="false"/>
      <UIFlowLightProceduralOverlay TweenFactor="0.5"><layer1 width="0.1"/><cornerInfo cornerRadius="0.5"/></UIFlowLightProceduralOverlay></object></object>
  <object name="family" rect="left 845 180, top 445 180"><TextureImage/><UICornerRadius cornerRadius="0.3" applyToChildTargets="above"/>
    <object name="above" rect="fill 0 90, fill"><Image color="#00000080"/></object></object>

  <object name="gradient" rect="left 45 990, top 645 100"><Text text="Ein Geschenk für dich" style="@title"/><UIGradient TopColor="@accent" BottomColor="@second"/></object>
  <object name="arc" rect="left 45 480, top 800 80"><Text text="Happy New Year" style="@title"/><CircleText radius="420"/><OutlineEx outlineWidth="5" outlineColor="@accent"/></object>
  <object name="banner" rect="left 555 480, top 800 80"><Text text="花の季節です" style="@title"/><CircleText_pro CenterY="500"/><UIGradient TopColor="@success" BottomColor="@second"/></object>
  <object name="outlined" rect="left 45 480, top 930 80"><Text text="12 × gjpq" style="@title" color="@surface"/><OutlineEx outlineWidth="3" outlineColor="@text"/></object>
  <object name="underlined" rect="left 555 480, top 930 80"><MyText text="to the middle" style="@heading" align="MiddleLeft" color="@text"/><Text_AutoMiddle/></object>
  <object name="line" rect="left 795 0, top 1006 6"><Image color="@accent"/><MyUnderLine myText="underlined"/></object>

  <object name="behind" rect="left 45 480, top 1080 240"><Image color="@second" radius="32"/>
    <object name="water" rect="center 0, top 10 0"><Particles sprite="main/disc" rate="60" loops="true" direction="-95 -85" startSpeed="300 420" startSize="10 16" startColor="#ffffff"/><UiParticles RenderMode="StreachedBillboard" StretchedSpeedScale="0.08"/></object>
    <object name="before" rect="center 200, bottom 20 90"><Image color="@accent" radius="20"/></object></object>
  <object name="row" rect="left 555 480, top 1080 240"><Image color="@surface"/><ClipArea/><CircleScrollToolPro rectList="r0, r1, r2, r3, r4"/>
    <object name="r0" rect="center 140, middle 140"><Image sprite="main/star" color="@accent"/></object>
    <object name="r1" rect="center 140, middle 140"><Image sprite="main/heart" color="@accent"/></object>
    <object name="r2" rect="center 140, middle 140"><Image sprite="main/petal" color="@accent"/></object>
    <object name="r3" rect="center 140, middle 140"><Image sprite="main/disc" color="@accent"/></object>
    <object name="r4" rect="center 140, middle 140"><Image sprite="main/bulb" color="@accent"/></object></object>

  <object name="award" rect="left 45 180, top 1350 180"><Image color="@second" radius="30"/><UIFlowLightProcedural/>
    <AwardAnimation light="." particleObj="sparkles" animationPart0Time="0.4" animationPart1Time="2"/>
    <object name="sparkles" rect="fill 20, fill 20"><Image sprite="main/star"/></object></object>
  <object name="selected" rect="left 245 180, top 1350 180"><Image sprite="main/disc" color="@accent"/><UISpriteState sprite_Selected="main/star" scale_selected="1.1 1.1 1"/></object>
  <object name="stamp" rect="left 445 280, top 1350 180"><Image color="@surface" radius="30"/><FinishAniComp/>
    <object name="tip" rect="fill, fill"><Text text="Done" style="@title" color="@success"/></object></object>
  <object name="clipped" rect="left 745 280, top 1410 40"><Image color="@line"/><ClipArea/><UIMaskClipProgressBar/>
    <object name="progressStartPos" rect="left -280 280, middle 0"/><object name="progressEndPos" rect="fill, middle 0"/>
    <object name="foreground" rect="fill, fill"><Image color="@success" radius="20"/></object></object>

  <object name="scenery" rect="left 45 990, top 1560 180"><TextureImage/><object rect="fill, fill"><Text text="Behind the glass" style="@display" color="@text"/></object></object>
  <object name="belowTip" rect="left 300 0, top 1900 0"/>
  <object name="settingTip" rect="fill, fill"><SettingTipComp BgBtn="."/><Button/>
    <object name="tipPos" rect="center 0, middle 0"><object name="frame" rect="center 560, bottom 0 100"><Image color="@toast" radius="28"/>
      <object name="tip" rect="fill 30, fill"><Text text="Short vibrations when a colour is finished" style="@body" color="@onToast"/></object></object></object></object>
  <object name="glass" rect="left 345 390, top 1590 120"><Canvas order="3"/><TextureImage/><UIFrostedGlass/></object>
</object>)";

// Paints a chequered picture with a colour gradient, so that cropping, stretching or mirroring by
// an effect can be seen at a glance.
std::shared_ptr<Texture> MakePicture()
{
  // With squares of 32 pixels, this gives 8 columns and 12 rows. The picture is higher than wide
  // on purpose of the crop: a square widget can't show all of it without distortion.
  constexpr int width = 256, height = 384;
  Pixels pixels(width, height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Integer division gives the square's column and row, and an even sum makes it dark. Pixel
      // (40, 10) has 1 + 0 = 1 and is bright, (40, 40) has 1 + 1 = 2 and is dark.
      const bool isDark = (x / 32 + y / 32) % 2 == 0;
      // All channels stay within a byte: red falls from 255 in row 0 to 255 - 127 = 128 in row
      // 383, and blue rises from 90 to 90 + 127 = 217 in column 255.
      const Color32 color(std::uint8_t(255 - y / 3), std::uint8_t(isDark ? 120 : 180),
                          std::uint8_t(90 + x / 2));
      // Rows follow each other without gaps, at 4 bytes per pixel: pixel (1, 2) starts at byte (2
      // * 256 + 1) * 4 = 2052. This needs Color32 to be exactly 4 bytes in the order that Pixels
      // uses.
      std::memcpy(pixels.bytes.data() + (y * width + x) * 4, &color, 4);
    }
  }
  return std::make_shared<Texture>(std::move(pixels));
}

// Brings the widgets of the common page into the states to be shown. The results of Find and Get
// are used unchecked, so each name must exist on the page with the component asked for.
void PrepareCommon(const SceneObject& page, const std::shared_ptr<Texture>& picture)
{
  // Asking for the base type reaches both the square and the rectangular corner effects. They have
  // to be told the picture's size to crop it: a centred crop to a square keeps 256 / 384 = 2/3 of
  // the height and cuts 1/6 off at either end.
  for (CornerEffect* thumbnail : page.GetAllBelow<CornerEffect>())
    thumbnail->AdaptTextureSize(picture->GetWidth(), picture->GetHeight(), TextureSizeAdaptStyle::Center);
  // Both switches come from the same template, so this status is what makes them differ in the
  // picture. The same goes for the like buttons below.
  page.Find("on")->Get<SetItemSwitchComp>()->SetStatus(true, false);
  page.Find("off")->Get<SetItemSwitchComp>()->SetStatus(false, false);
  page.Find("line")->Get<SimpleProgressBar>()->SetFillAmount(0.65f);
  page.Find("liked")->Get<ClickLikeRoot>()->SetPraise(true, false);
  page.Find("notLiked")->Get<ClickLikeRoot>()->SetPraise(false, false);
  // Mixes words, inline pictures and a link in one text, so that the picture shows how they share
  // lines within a width of 560.
  page.Find("latin")->Get<ImageText>()->SetImageText(
      "You get <image=coin> 50 and a <image=e_butterfly> today. By going on you accept the <a "
      "href=privacy>privacy policy of this game</a>.");
  // The visible text has no spaces, so breaking its lines can't depend on them as it can in the
  // Latin text.
  page.Find("japanese")
      ->Get<ImageText>()
      ->SetImageText(
          "今日は<image=coin>と<image=e_butterfly>がもらえます。<a "
          "href=privacy>プライバシーポリシー</a>に同意します。");
}

// Returns a colour gradient from violet to yellow that is transparent at both ends.
std::shared_ptr<Texture> MakeRamp()
{
  // A single row is enough, as the colour changes along x alone.
  Pixels pixels(64, 1);
  for (int x = 0; x < 64; ++x) {
    // Multiplying before dividing keeps the integer steps fine and reaches the end values exactly:
    // x = 0 gives red 70 and green 20, x = 63 gives 255 and 220. As 2 * x - 63 is odd, its
    // absolute value runs from 63 down to 1 and up again, so alpha goes from 3 to 251 in the
    // middle and back to 3, without leaving the byte's range.
    const Color32 color(std::uint8_t(70 + x * 185 / 63), std::uint8_t(20 + x * 200 / 63), 120,
                        std::uint8_t(255 - std::abs(2 * x - 63) * 4));
    std::memcpy(pixels.bytes.data() + x * 4, &color, 4);
  }
  return std::make_shared<Texture>(std::move(pixels));
}

// Has the same parameters as PrepareCommon, so that the test can call either through one function
// pointer type. It relies on the names in the festive page in the same unchecked way.
void PrepareFestive(const SceneObject& page, const std::shared_ptr<Texture>& picture)
{
  // This object has an Image and no TextureImage, so the test's loop over the TextureImages
  // doesn't give it the picture.
  page.Find("overlay")->Get<UIDiffuseOverlay>()->SetOverlayTex(picture);
  // Each call of MakeRamp builds a new texture, so this effect and the flow light below don't
  // share one.
  page.Find("replaced")->Get<UIColorReplacement>()->SetReplacement({true, MakeRamp()});
  page.Find("flow")->Get<UIFlowLight>()->SetFlowLightTex(MakeRamp());
  auto& row = *page.Find("row")->Get<CircleScrollToolPro>();
  row.Init(30);
  // The row lists five rects, r0 to r4, so 4 is a valid index and moves the row away from its
  // start. The row has to be initialised first.
  row.MoveToIndex(4, true);
  // The star and the scale of 1.1 are set for the selected state, so without this call the picture
  // would show the plain disc.
  page.Find("selected")->Get<UISpriteState>()->SetSelect(true);
  // The foreground slides from the start position, 280 to the left, to the end position at 0. At
  // 0.7 it stands at -280 + 0.7 * 280 = -84, and the ClipArea hides the 84 that stick out, so 196
  // of 280 remain visible.
  page.Find("clipped")->Get<UIMaskClipProgressBar>()->SetValue(0.7f);
  auto& stamp = *page.Find("stamp")->Get<FinishAniComp>();
  stamp.Init();
  stamp.SetBeforeAni();
  // Starts the animation before the test's steps, so the screenshot shows the stamp as it is 45
  // steps later.
  stamp.PlayAni();
  auto& tip = *page.Find("settingTip")->Get<SettingTipComp>();
  tip.Init();
  // The position comes from an empty object of the page, which keeps the place in the XML with the
  // rest of the layout. The tip hides itself after a while, so the steps up to the screenshot must
  // not take longer than that.
  tip.ShowTip(page.Find("belowTip")->GetWorldPosition());
}

}  // namespace

// Saves the screenshots in the folder for temporary files: widgets-1.png, widgets-2.png, festive-1.png and
// festive-2.png.
TEST(WidgetPictures, SaveScreenshotsForVisualChecks)
{
  using Prepare = void (*)(const SceneObject&, const std::shared_ptr<Texture>&);
  // The first entry becomes the start of the file name. A further page needs a name of its own, or
  // its sheets would overwrite others.
  const std::tuple<std::string, const char*, Prepare> pages[] = {{"widgets", common, PrepareCommon},
                                                                 {"festive", festive, PrepareFestive}};
  for (const auto& [name, xml, prepare] : pages) {
    for (const int scale : {1, 2}) {
      // Lives longer than the loop over the skins, so both screenshots land in the same sheet. Its
      // width grows with the scale, as a page 1080 wide has 2160 pixels at scale 2.
      PictureSheet sheet(2, 1080 * scale);
      for (const bool dark : {false, true}) {
        // A new application for each screenshot keeps skins, templates and running animations of
        // the previous one out of this one. The picture is declared later and so is released
        // before the application ends.
        Application app({.drawing = Drawing::Headless, .pixelScale = float(scale)});
        RegisterModules();
        // The result is dropped: the call just makes sure that the manager exists before the page
        // is made.
        UIManager::Instance();
        // Called for the light skin too, so that the picture doesn't depend on the skin an
        // application starts with. Choosing it before the page is made lets the objects take the
        // right colours from the start.
        UISkinManager::Instance()->TryChangeSkin(dark);
        Templates::SetText("page", xml);
        SceneObject* const page = Templates::Make("page", Scenes::Root());
        // A failure here ends the whole test, not just this round, since everything below uses the
        // page. The logged error tells what is wrong with the XML.
        ASSERT_TRUE(page) << Log::LastError();
        const auto picture = MakePicture();
        for (TextureImage* image : page->GetAllBelow<TextureImage>())
          image->SetTexture(picture);
        prepare(*page, picture);
        // Lets the page settle before the one animation that has to be caught in motion begins.
        for (int i = 0; i < 30; ++i)
          app.Step();
        // The festive page has no such object, so Find returns null there. On the common page the
        // button is clicked late, so that the screenshot comes 15 steps into its animation, while
        // "liked" has long been at rest.
        if (const SceneObject* const liking = page->Find("liking"))
          liking->Get<ClickLikeRoot>()->SetPraise(true, true);
        for (int i = 0; i < 15; ++i)
          app.Step();
        sheet.Add(app.Screenshot(), dark ? "dark" : "light");
      }
      // Does not stop the test on failure, so the other sheets are still written.
      EXPECT_TRUE(sheet.Save(testing::TempDir() + name + "-" + std::to_string(scale) + ".png"));
    }
  }
}
