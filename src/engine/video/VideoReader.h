#pragma once

#include "engine/drawing/Texture.h"
#include "engine/scene/Component.h"

namespace video {
class Decoder;
}

namespace engine {

// Plays an MP4 file by the game's clock, without its sound. The TextureImage beside it shows the pictures;
// they are read beside the main thread.
class VideoReader : public Component {
public:
  // Shows the first picture and waits there. What was played before is over.
  void Prepare(const std::string& path);
  void Play();  // to the end
  void Pause() { m_isPlaying = false; }
  void Stop();  // lets go of the file; its last picture stays on the screen

  bool IsPlaying() const { return m_isPlaying; }
  double GetPosition() const { return m_position; }  // in seconds
  // Null until it is prepared. Another one with each picture, as two take turns.
  const std::shared_ptr<Texture>& GetTexture() const { return m_shown.texture; }
  float GetPixelAspect() const { return m_pixelAspect; }  // the width of a pixel by its height
  double GetLength() const { return m_length; }           // in seconds

  Event<> onPrepared;
  Event<> onEnd;
  Event<> onError;  // the file can't be played, or not to its end

  void OnFrame() override;

private:
  struct Times {  // of a picture, in which it is seen
    double begin = 0, end = 0;
  };
  struct Picture : Times {
    std::shared_ptr<Texture> texture = nullptr;
  };
  struct Opened;
  enum class Next : std::uint8_t { Awaited, Ready, None, Damaged };
  struct Answer {
    Next state = Next::None;
    Times times;
  };
  void Begin(Opened opened);
  void ReadNext();
  void Show();

  std::unique_ptr<Tracked> m_reading;         // gets the worker's answers about the present file
  std::shared_ptr<video::Decoder> m_decoder;  // the worker's
  Picture m_shown, m_next;
  Next m_nextState = Next::None;
  double m_position = 0, m_length = 0;
  float m_pixelAspect = 1;
  bool m_isPlaying = false;

  REFLECT_FIELDS(VideoReader)
};

}  // namespace engine
