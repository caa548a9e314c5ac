#pragma once

#include <cstddef>
#include <cstdint>

struct AVIOContext;

namespace video {

// Base class for files that FFmpeg reads or writes. Derived classes decide where the bytes are stored.
class File {
public:
  enum class Use : bool { Read, Write };

  virtual ~File();
  File(const File&) = delete;
  AVIOContext* GetContext() const { return m_context; }

protected:
  explicit File(Use use);
  virtual std::size_t GetSize() const = 0;
  // Returns the number of bytes that were read.
  virtual std::size_t Read(std::size_t place, std::uint8_t* to, std::size_t size) = 0;
  // Only called for files that are created with Use::Write.
  virtual void Write(std::size_t /*place*/, const std::uint8_t* /*from*/, std::size_t /*size*/) {}

private:
  static int ReadNext(void* self, std::uint8_t* to, int size);
  static int WriteNext(void* self, const std::uint8_t* from, int size);
  static std::int64_t Seek(void* self, std::int64_t offset, int from);

  std::size_t m_place = 0;
  AVIOContext* m_context;
};

}  // namespace video
