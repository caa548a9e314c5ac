#include "app/Panel_EnterGame.h"

#include "app/EarlyLocalization.h"
#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "config/SplashCopyTestConfig.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/PostToMain.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Styles.h"
#include "engine/scene/Group.h"
#include "engine/scene/Scenes.h"
#include "framework/ScreenOpeners.h"
#include "framework/tools/GameUtil.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr char gameScene[] = "scenes/Game";

void Panel_EnterGame::OnCreated()
{
  s_instance = s_cover = this;
  GetObject().GetParent()->SetParent(Scenes::Root());
  Styles::SetDarkness(DataHelper::IsDarkMode() ? 1 : 0);
}

void Panel_EnterGame::OnFirstFrame()
{
  std::vector<std::string> templates = GameMainWindow::GetTemplates();
  templates.insert(templates.begin(), gameScene);
  Resources::Preload(templates);
  Sequence fade = Tween();
  ApplyCopy();
  for (const Maybe<Text>& title : {m_ATitle, m_BTitle, m_CTitle}) {
    if (!title)
      continue;
    title->SetAlpha(0);
    if (title->GetObject().IsActive())
      fade.Insert(0.1f, FadeTo(*title, 1, 1.1f).With(Ease::InCubic));
  }
  Skeleton* const skeleton = m_skeletonAnimation ? m_skeletonAnimation->GetSkeleton() : nullptr;
  if (skeleton && skeleton->Play(0, "CC6", false)) {
    skeleton->onComplete.Subscribe(this, &Panel_EnterGame::OnAnimationComplete);
    return;
  }
  Log::Error("The splash has no animation \"CC6\"");
  EnterGame();
}

void Panel_EnterGame::ApplyCopy()
{
  const std::string mode = SplashCopyTestConfig::GetCachedMode();
  const std::string greeting = EarlyLocalization::GetText(EarlyLocalization::GetLoadingTextKey());
  const auto show = [](const Maybe<Text>& title, const std::string& text, bool isShown) {
    if (!title)
      return;
    title->SetText(text);
    title->GetObject().SetActive(isShown);
  };
  show(m_ATitle, EarlyLocalization::GetText("Calm_Relax_Focus"), mode != "B");
  show(m_BTitle, greeting, mode == "B");
  show(m_CTitle, greeting, mode == "C");
}

void Panel_EnterGame::OnAnimationComplete()
{
  m_skeletonAnimation->GetSkeleton()->onComplete.Unsubscribe(this, &Panel_EnterGame::OnAnimationComplete);
  Resources::Preload({gameScene}, this, [this] { EnterGame(); });
}

void Panel_EnterGame::EnterGame()
{
  if (Scenes::Load("Game"))
    GameManager::Instance();
}

void Panel_EnterGame::FadeAway()
{
  s_instance = nullptr;
  m_panel->SetParent(*GetObject().GetParent());
  FadeOverGallery(this).Start(this);
}

// Waits for the gallery's first pictures before fading out, but at most 0.8 s. If they arrived later, the
// list would change while the player is trying to touch a picture.
Routine Panel_EnterGame::FadeOverGallery(Panel_EnterGame* self)
{
  constexpr double longest = 0.8;
  const double end = Clock::GameTime() + longest;
  do
    co_yield Frames{2};
  while (ScreenOpeners::IsGalleryLoading() && Clock::GameTime() < end);
  s_cover = nullptr;
  Group& group = self->m_panel->GetOrAdd<Group>();
  group.m_takesTouches = false;
  self->Tween().Join(FadeTo(group, 0, 0.25f)).OnComplete([self] {
    self->Release();
    // Clears the memory in a later call, after the splash screen's images are released.
    PostToMain(UIManager::Instance(), [] { GameUtil::ClearMemory(true); });
  });
}

void Panel_EnterGame::Release()
{
  GetObject().GetParent()->Destroy();
}

}  // namespace vessa
