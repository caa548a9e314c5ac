#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cmath>
#include <csignal>
#include <filesystem>
#include <functional>
#include <optional>
#include <thread>
#include <vector>

#include "engine/app/Application.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/VirtualScreen.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Speaker.h"
#include "engine/sound/Voice.h"

using namespace engine;
using namespace std::chrono_literals;

namespace {

// Simulates a sound server with a pipe into which SDL writes its samples. SDL can't open its device before
// Install(), waits for an answer until Start(), and loses the device after Stop(). SDL is blocked while the
// test doesn't read the pipe.
class SoundServer {
public:
  SoundServer()
  {
    std::signal(SIGPIPE, SIG_IGN);
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", m_pipe.c_str(), 1);
  }
  ~SoundServer() { Stop(); }

  void Install()
  {
    std::filesystem::create_directory(m_folder.path + "/server");
    mkfifo(m_pipe.c_str(), 0600);
  }
  void Start() { m_file = open(m_pipe.c_str(), O_RDONLY | O_NONBLOCK); }
  void Stop() { close(std::exchange(m_file, -1)); }

  // Reads all samples that have arrived. Returns the loudest one, or -1 if no device is open.
  float Listen()
  {
    std::vector<float> samples(100'000);
    const ssize_t size = read(m_file, samples.data(), samples.size() * sizeof(float));
    if (size == 0)
      return -1;
    float peak = 0;
    for (ssize_t i = 0; i < size / ssize_t(sizeof(float)); ++i)
      peak = std::max(peak, std::abs(samples[i]));
    return peak;
  }

private:
  const LastingFolder m_folder;
  const std::string m_pipe = m_folder.path + "/server/pipe";
  int m_file = -1;
};

struct SoundDeviceTest : testing::Test {
  SoundDeviceTest() { StartGame(); }
  void StartGame()
  {
    app.emplace(RunOptions{.drawing = Drawing::Window, .size = {500, 1000}});
    music = &AddVoice("Music/test_bgm_01");
    music->SetLooping(true);
    click = &AddVoice("Sound/btn_0813");
  }
  static Voice& AddVoice(const std::string& path)
  {
    Voice& voice = Scenes::Current().AddChild("voice").Add<Voice>();
    voice.SetSound(Sound::Get(path));
    return voice;
  }
  // Steps the game in real time, as the device plays, until the condition is true. Returns false if that
  // takes too long.
  bool WaitUntil(const std::function<bool()>& condition, std::chrono::milliseconds longest = 20s)
  {
    const auto end = std::chrono::steady_clock::now() + longest;
    while (std::chrono::steady_clock::now() < end) {
      if (condition())
        return true;
      std::this_thread::sleep_for(5ms);
      app->Step();
    }
    return false;
  }
  void Wait(std::chrono::milliseconds time)
  {
    WaitUntil([] { return false; }, time);
  }
  bool IsHeard()
  {
    return WaitUntil([this] { return server.Listen() > 0.01f; });
  }
  bool IsClosed()
  {
    return WaitUntil([this] { return server.Listen() < 0; });
  }

  SoundServer server;
  const VirtualScreen screen;
  std::optional<Application> app;
  Voice *music = nullptr, *click = nullptr;
};

}  // namespace

TEST_F(SoundDeviceTest, IsReopenedWhenTheSoundServerReturns)
{
  music->Play();
  Wait(100ms);
  server.Install();
  server.Start();
  EXPECT_TRUE(IsHeard()) << "a server that starts after the game";
  server.Stop();
  Wait(100ms);
  server.Start();
  EXPECT_TRUE(IsHeard());
  EXPECT_EQ(Speaker::WhatPlays().size(), 1u);
}

TEST_F(SoundDeviceTest, IsClosedWhilePausedOrSwitchedOff)
{
  static bool isOn;
  isOn = true;
  Speaker::SetSwitch([] { return isOn; });
  server.Install();
  server.Start();
  music->Play();
  EXPECT_TRUE(IsHeard());
  app->SetPaused(true);
  EXPECT_TRUE(IsClosed());
  app->SetPaused(false);
  EXPECT_TRUE(IsHeard());
  isOn = false;
  EXPECT_TRUE(IsClosed());
  isOn = true;
  EXPECT_TRUE(IsHeard());
}

TEST_F(SoundDeviceTest, DropsShortSoundsButKeepsMusicWhileBlocked)
{
  server.Install();
  server.Start();
  EXPECT_TRUE(WaitUntil([this] {
    if (!click->IsPlaying())
      click->Play();  // again, as a single click can be late on a busy machine
    return server.Listen() > 0.01f;
  }));
  Wait(1s);  // the pipe isn't read, so the device is blocked
  click->Play();
  music->Play();
  EXPECT_TRUE(click->IsPlaying());
  Wait(400ms);
  EXPECT_FALSE(click->IsPlaying());
  EXPECT_TRUE(music->IsPlaying());
  EXPECT_TRUE(IsHeard());
}

TEST_F(SoundDeviceTest, GameCanEndWhileTheSoundServerHangs)
{
  server.Install();
  music->Play();
  Wait(100ms);
  app.reset();

  StartGame();
  server.Start();
  music->Play();
  EXPECT_TRUE(IsHeard()) << "the next game";
  Wait(1s);  // the pipe isn't read, so the device is blocked
  app.reset();
}
