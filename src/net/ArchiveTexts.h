#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

// Thousands of texts that another thread writes while they go on changing. They stand in blocks: a writer
// takes hold of the blocks, and one that has been taken gives way to a copy when a text of it changes.
class ArchiveTexts {
public:
  ArchiveTexts() = default;
  ArchiveTexts(ArchiveTexts&&) = default;  // a copy would share what only one may change
  ArchiveTexts& operator=(ArchiveTexts&&) = default;

  // The next one after the last is added.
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

  // Writes them one after another, with commas between, on any thread.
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
  mutable unsigned m_version = 0;  // counts the writers
};

}  // namespace vessa
