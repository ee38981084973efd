#pragma once
#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "world/DemoWorld.h"
#include "world/data/DataServer.h"

namespace World {

/// Injects one fault around the client, and lists all faults that it could have injected. A fault is named by its kind, its
/// subject and its occurrence: "load ui_login/ui_login.xml 1", "send-cut MSG_C2S_Login 2". Such a name means the same in
/// every run, whatever order the threads run in.
///
///   load          a file of the catalog arrives damaged
///   web-refused   a request is answered with status 503; web-cut: the answer breaks off; web-foreign: a captive portal answers
///   send-cut      the link breaks instead of delivering a message; send-lost: the message is never answered
///   read          a file cannot be read, now and from now on
///   write         the disk is full for one file
class Saboteur {
public:
    Saboteur(DemoWorld& world, std::string content, std::string data, std::string fault);
    ~Saboteur();

    bool HasStruck() const { return m_hasStruck; }
    std::vector<std::string> Occasions() const;

    // The program puts these in front of the system's file operations; any thread may ask.
    static bool FailsToRead(const std::string& path);
    static bool FailsToWrite(const std::string& path);

private:
    bool Strikes(std::string_view kind, const std::string& subject);
    std::optional<WebAnswer> Intercept(const WebRequest& request);
    bool Drops(Session& session, const GameMsgBase& msg);
    std::string NameOfFile(const std::string& path) const;

    DemoWorld& m_world;
    const std::string m_content; // The world's own files never fail.
    const std::string m_data;
    const std::string m_builtin;
    const std::string m_fault;
    std::atomic<bool> m_hasStruck = false;
    mutable std::mutex m_lock; // It guards the next two members.
    std::map<std::string, int> m_times;
    std::vector<std::string> m_occasions;
};

} // namespace World
