#include "video/File.h"

#include <cstdio>

#include "video/Ffmpeg.h"

namespace video {

File::File(Use use)
{
  constexpr int bufferSize = 1 << 16;
  // "auto" instead of a type, since "from" is const only in some versions of FFmpeg.
  const auto write = [](void* self, auto* from, int size) { return WriteNext(self, from, size); };
  m_context = avio_alloc_context(static_cast<std::uint8_t*>(av_malloc(bufferSize)), bufferSize,
                                 use == Use::Write, this, &ReadNext, write, &Seek);
}

File::~File()
{
  av_freep(&m_context->buffer);
  avio_context_free(&m_context);
}

int File::ReadNext(void* self, std::uint8_t* to, int size)
{
  File& file = *static_cast<File*>(self);
  const std::size_t count = file.m_place < file.GetSize() ? file.Read(file.m_place, to, size) : 0;
  file.m_place += count;
  return count > 0 ? int(count) : AVERROR_EOF;
}

int File::WriteNext(void* self, const std::uint8_t* from, int size)
{
  File& file = *static_cast<File*>(self);
  file.Write(file.m_place, from, size);
  file.m_place += size;
  return size;
}

std::int64_t File::Seek(void* self, std::int64_t offset, int from)
{
  File& file = *static_cast<File*>(self);
  const std::int64_t size = file.GetSize();
  if (from & AVSEEK_SIZE)
    return size;
  const int origin = from & ~AVSEEK_FORCE;
  const std::int64_t place = offset + (origin == SEEK_CUR ? file.m_place : origin == SEEK_END ? size : 0);
  if (place < 0)
    return AVERROR(EINVAL);
  return file.m_place = place;
}

}  // namespace video
