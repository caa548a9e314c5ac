/*
 * Keeps each data set's format version in the preferences and brings older data up to date one
 * version at a time. It also encrypts and decrypts archive texts, both with the same pass phrase
 * from the settings.
 */
#include "data/DataProxy.h"

#include <algorithm>

#include "data/GamePrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "framework/formats/SExtensions.h"

namespace vessa {

int VitalDataProxy::GetDataVersion() const
{
  // Without a stored version the current one is returned, so new data runs no patches.
  return std::max(1, GamePrefs::GetInt("__" + m_name + "Version", m_defineVersion));
}

void VitalDataProxy::SetDataVersion(int version)
{
  GamePrefs::SetInt("__" + m_name + "Version", version);
}

// Stores the version even if nothing has changed. Otherwise a later game version would take the data for new
// and skip its updates.
void VitalDataProxy::SetDone()
{
  SetDataVersion(GetDataVersion());
  m_isDone = true;
}

void VitalDataProxy::CheckVersion()
{
  const int origin = GetDataVersion();
  for (int version = origin; version < m_defineVersion; ++version) {
    if (!DoPatch(version, version + 1))
      return Log::Error(
          Format("{0} DoPatch Failed, oldVersion = {1}, newVersion = {2}, originVersion = {3}, "
                 "defineVersion = {4}",
                 m_name, version, version + 1, origin, m_defineVersion));
    // Stored after each step, so a failure resumes there: from 2 to 4, if 3 to 4 fails, 3 remains.
    SetDataVersion(version + 1);
    GamePrefs::Save();
  }
}

std::string VitalDataProxy::EncryptArchive(const std::string& text)
{
  return SExtensions::Encrypt(text, Settings::Get("archive-pass-phrase"));
}

std::string VitalDataProxy::DecryptArchive(const std::string& text)
{
  // A failed decryption gives an empty text, which LoadArchive rejects as unreadable.
  return SExtensions::Decrypt(text, Settings::Get("archive-pass-phrase")).value_or("");
}

}  // namespace vessa
