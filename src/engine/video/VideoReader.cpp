/*
 * Plays a video with two textures: one is shown while the background thread decodes the next
 * picture into the other. Prepare() opens the file there and hands the result to Begin(), which
 * shows the first picture and starts ReadNext(). From then on, OnFrame() advances the position,
 * swaps the textures when the next picture is due and requests another one. Stop() resets this
 * cycle and drops pending results.
 */
#include "engine/video/VideoReader.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/WorkQueue.h"
#include "engine/pictures/Pixels.h"
#include "engine/scene/SceneObject.h"
#include "engine/video/OpenVideoModule.h"
#include "engine/widgets/TextureImage.h"

namespace engine {

static PerRun<WorkQueue> readingWorker;

// Result of opening a file on the background thread.
struct VideoReader::Opened {
  std::shared_ptr<video::Decoder> decoder;  // null if the file can't be played
  Pixels picture;
  Times times;
};

void VideoReader::Prepare(const std::string& path)
{
  Stop();
  m_reading = std::make_unique<Tracked>();
  const auto open = [path] {
    Opened opened;
    Log::Guard("The video " + path + " can't be played", [&] {
      std::shared_ptr<video::Decoder> decoder = OpenVideo(path);
      opened.picture = Pixels(decoder->width, decoder->height);
      decoder->GetPicture(opened.picture.bytes.data());
      opened.times = {decoder->GetBegin(), decoder->GetEnd()};
      // Comes last, so that an error in any step above leaves the decoder null and Begin() reports
      // the failure.
      opened.decoder = std::move(decoder);
    });
    return opened;
  };
  readingWorker->Run(m_reading.get(), open, [this](Opened opened) { Begin(std::move(opened)); });
}

void VideoReader::Begin(Opened opened)
{
  if (!opened.decoder) {
    // Stops before raising the event, so that a listener can call Prepare() again without having
    // its new video stopped here.
    Stop();
    onError.Raise();
    return;
  }
  m_decoder = std::move(opened.decoder);
  m_length = m_decoder->length;
  m_pixelAspect = float(m_decoder->pixelAspect);
  // Videos are opaque, so their colours needn't be multiplied by an alpha.
  const TextureOptions options{.isPremultiplied = true};
  // Takes the size from the first picture, so this must happen before that picture is moved into
  // m_shown.
  m_next.texture =
      std::make_shared<Texture>(opened.picture.width, opened.picture.height, PixelFormat::Rgba8, options);
  m_shown = {opened.times, std::make_shared<Texture>(std::move(opened.picture), options)};
  Show();
  ReadNext();
  onPrepared.Raise();
}

void VideoReader::Play()
{
  // Also works while the file is still being opened: OnFrame() waits until there is a texture.
  m_isPlaying = m_reading != nullptr;
}

void VideoReader::Stop()
{
  m_reading = nullptr;
  m_decoder = nullptr;
  m_shown = m_next = {};
  m_position = m_length = 0;
  m_isPlaying = false;
}

// Reads the next picture on the background thread. Skips pictures whose time is already over, except the last
// one.
void VideoReader::ReadNext()
{
  m_nextState = Next::Awaited;
  // Copies everything the thread needs. The shared pointers keep the decoder and the pixels alive
  // if Stop() is called meanwhile.
  const auto read = [decoder = m_decoder, pixels = m_next.texture->SharePixels(), now = m_position] {
    Answer answer;
    const bool isReadable = Log::Guard("A video is stopped by an error", [&] {
      // The times start at 0, so at least one picture is requested. At position 1.0, a picture
      // from 0.9 to 1.0 is skipped and one from 1.0 to 1.1 is kept. If the video ends during
      // skipping, the last picture read still counts as ready.
      while (answer.times.end <= now && decoder->Next())
        answer = {Next::Ready, {decoder->GetBegin(), decoder->GetEnd()}};
      if (answer.state == Next::Ready)
        decoder->GetPicture(pixels->bytes.data());
    });
    return isReadable ? answer : Answer{Next::Damaged, {}};
  };
  readingWorker->Run(m_reading.get(), read, [this](const Answer& answer) {
    m_nextState = answer.state;
    static_cast<Times&>(m_next) = answer.times;
  });
}

void VideoReader::Show()
{
  m_shown.texture->MarkChanged();
  if (auto* const image = GetObject().Get<TextureImage>())
    image->SetTexture(m_shown.texture);
}

void VideoReader::OnFrame()
{
  if (!m_isPlaying || !m_shown.texture)
    return;
  m_position += Clock::FrameTime();
  if (m_nextState == Next::Ready && m_position >= m_next.begin) {
    // Show() must come before ReadNext(), which lets the thread overwrite the texture that was
    // visible until now.
    std::swap(m_shown, m_next);
    Show();
    ReadNext();
  } else if ((m_nextState == Next::None && m_position >= m_shown.end) || m_nextState == Next::Damaged) {
    m_isPlaying = false;
    (m_nextState == Next::None ? onEnd : onError).Raise();
  }
}

}  // namespace engine
