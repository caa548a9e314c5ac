#pragma once

#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <string>

// Runs the sample server as a separate process.
class ServerProgram {
public:
  explicit ServerProgram(const std::string& port)
  {
    const std::string path =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("sample_server");
    int out[2];
    EXPECT_EQ(pipe(out), 0);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, out[1], 1);
    char* const arguments[] = {const_cast<char*>(path.c_str()), const_cast<char*>(port.c_str()), nullptr};
    EXPECT_EQ(posix_spawn(&m_process, path.c_str(), &actions, nullptr, arguments, environ), 0);
    posix_spawn_file_actions_destroy(&actions);
    close(out[1]);
    for (char letter; read(out[0], &letter, 1) == 1 && letter != '\n';)
      m_greeting += letter;
    close(out[0]);
  }
  ~ServerProgram()
  {
    kill(m_process, SIGTERM);
    int status;
    waitpid(m_process, &status, 0);
    EXPECT_EQ(status, 0);
  }
  // Returns the host and port that the program prints when it starts.
  std::string GetHost() const
  {
    const std::size_t start = m_greeting.find("127.0.0.1:");
    return m_greeting.substr(start, m_greeting.find(' ', start) - start);
  }

private:
  pid_t m_process = 0;
  std::string m_greeting;
};
