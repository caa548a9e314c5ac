#pragma once

#include "engine/drawing/Texture.h"
#include "engine/scene/Component.h"

namespace video {
class Decoder;
}

namespace engine {

// Plays an MP4 file by the game's clock, without sound. A background thread decodes the pictures, and the
// TextureImage of the same object shows them.
class VideoReader : public Component {
public:
  // Stops the previous video and opens the file in the background. Then shows the first picture and raises
  // onPrepared, or raises onError.
  void Prepare(const std::string& path);
  void Play();  // plays to the end, without looping
  void Pause() { m_isPlaying = false; }
  void Stop();  // closes the file; the last picture stays on the screen

  bool IsPlaying() const { return m_isPlaying; }
  double GetPosition() const { return m_position; }  // position in the video, in seconds
  // Null until the file is open. Changes with each picture, since two textures take turns.
  const std::shared_ptr<Texture>& GetTexture() const { return m_shown.texture; }
  float GetPixelAspect() const { return m_pixelAspect; }  // width of a pixel divided by its height
  double GetLength() const { return m_length; }           // length of the video, in seconds

  Event<> onPrepared;
  Event<> onEnd;
  Event<> onError;  // the file can't be played, or is damaged further on

  void OnFrame() override;

private:
  struct Times {  // when a picture is shown, in seconds
    double begin = 0, end = 0;
  };
  struct Picture : Times {
    std::shared_ptr<Texture> texture = nullptr;
  };
  struct Opened;
  enum class Next : std::uint8_t { Awaited, Ready, None, Damaged };
  // Result of reading the next picture on the background thread.
  struct Answer {
    Next state = Next::None;
    Times times;
  };
  void Begin(Opened opened);
  void ReadNext();
  void Show();

  // Owns the background work for the present file; destroyed to ignore the results.
  std::unique_ptr<Tracked> m_reading;
  std::shared_ptr<video::Decoder> m_decoder;  // decoder of the present file; used by the background thread
  Picture m_shown, m_next;
  Next m_nextState = Next::None;
  double m_position = 0, m_length = 0;
  float m_pixelAspect = 1;
  bool m_isPlaying = false;

  REFLECT_FIELDS(VideoReader)
};

}  // namespace engine
