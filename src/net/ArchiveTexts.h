#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

// The JSON texts of thousands of records. A background thread can write them to a file while the main thread
// changes them: the texts are stored in blocks, and a block that a writer uses is copied before a change
// (copy-on-write).
class ArchiveTexts {
public:
  ArchiveTexts() = default;
  // not copyable: copies would share blocks that only one owner may change
  ArchiveTexts(ArchiveTexts&&) = default;
  ArchiveTexts& operator=(ArchiveTexts&&) = default;

  // Replaces the text with this index. The index after the last one appends a text.
  void Put(std::size_t place, std::string text)
  {
    if (place / blockSize == m_blocks.size())
      m_blocks.push_back(std::make_shared<Block>());
    std::shared_ptr<Block>& block = m_blocks[place / blockSize];
    if (block->version != m_version)
      block = std::make_shared<Block>(m_version, block->texts);
    const std::size_t inBlock = place % blockSize;
    block->texts.resize(std::max(block->texts.size(), inBlock + 1));
    block->texts[inBlock] = std::make_shared<const std::string>(std::move(text));
  }

  // Returns a function that appends the present texts to "json", separated by commas. It may run on any
  // thread.
  std::function<void(std::string& json)> GetWriter() const
  {
    ++m_version;
    return [blocks = std::make_shared<const Blocks>(m_blocks.begin(), m_blocks.end())](std::string& json) {
      bool isFirst = true;
      for (const auto& block : *blocks) {
        for (const auto& text : block->texts)
          (std::exchange(isFirst, false) ? json : json += ',') += *text;
      }
    };
  }

private:
  static constexpr std::size_t blockSize = 128;
  struct Block {
    unsigned version = 0;
    std::vector<std::shared_ptr<const std::string>> texts;
  };
  using Blocks = std::vector<std::shared_ptr<const Block>>;

  std::vector<std::shared_ptr<Block>> m_blocks;
  mutable unsigned m_version = 0;  // number of GetWriter() calls; older blocks are copied before a change
};

}  // namespace vessa
