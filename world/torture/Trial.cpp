#include "world/torture/Trial.h"

#include <fstream>

#include "client/app/Launch.h"
#include "client/app/login/ClientLogin.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "world/torture/Saboteur.h"
#include "world/tour/Road.h"

namespace World {

using namespace Newcomer;

namespace {

constexpr const char* kEarlier = "set on an earlier day";
constexpr const char* kWaitMask = "UI_MsgWait/m_ObjRoot";
constexpr const char* kTryAgain = "UI_SystemMessageBox/m_btnConfirm";

constexpr const char* kWhereMessagesStand[] = {"UI_SystemMessageBox/m_labelContent", "UI_MessageBox/m_Content", kTip};
constexpr const char* kWaysOn[] = {"UI_MessageBox/m_BtnOK", "UI_MessageBox/m_BtnOnlyOK", "ui_change_line/m_btnClose"};

/// A message fits a fault whose name begins so when it holds these words.
constexpr std::pair<std::string_view, std::string_view> kFittingWords[] = {
    {"send", "connection"},
    {"send", "cannot be reached"},
    {"load", "could not be loaded"},
    {"web", "could not be loaded"},
};

/// Keeps the log in a file, and the first error that nobody has handled.
class LogWatch {
public:
    explicit LogWatch(const std::string& file) : m_file(file)
    {
        Log::SetSink([this](LogLevel, const std::string& line) {
            const std::scoped_lock lock(m_lock);
            m_file << line << std::endl;
            if (m_unhandled.empty() && line.starts_with("unhandled"))
                m_unhandled = line;
        });
    }
    ~LogWatch() { Log::SetSink({}); }

    std::string Unhandled() const
    {
        const std::scoped_lock lock(m_lock);
        return m_unhandled;
    }

private:
    mutable std::mutex m_lock;
    std::ofstream m_file;
    std::string m_unhandled;
};

/// A newcomer who reads what he is told, tries again when that is offered, and does not give up.
class Sufferer {
public:
    Sufferer(DemoWorld& world, const Saboteur& saboteur, std::string fault)
        : m_tour(world), m_saboteur(saboteur), m_fault(std::move(fault))
    {
        m_tour.m_watch = [this] { ReadMessages(); };
        m_tour.m_clearTheWay = [this] { return TryAgain(); };
    }

    const std::string& Told() const { return m_told; }

    void Walk()
    {
        bool isAstray = false; // the stations that build on a missed one are left out
        for (const Station& station : Road())
            if (!isAstray || station.m_beginsOnTheFloor)
                isAstray = !Visit(station);
        m_tour.Frames(30);
        if (Tour::Sees(kWaitMask) || Tour::Sees(kLoadingScreen) || !IsOnTheFloor())
            throw std::runtime_error("something stays in front of the dance floor");
    }

private:
    bool Visit(const Station& station)
    {
        m_read.clear();
        try {
            station.m_steps(m_tour);
            return true;
        } catch (const std::exception& error) {
            if (m_read.empty() || !m_told.empty()) // one fault may stop him once
                throw std::runtime_error(Format("at '{0}' the player {1}, and was not told why", station.m_name, error.what()));
        }
        m_told = m_read;
        FindTheFloor();
        return false;
    }

    void FindTheFloor()
    {
        const auto wayOn = [] { return std::ranges::find_if(kWaysOn, Tour::Reaches); };
        const auto isAtAccounts = [] { return IsAtLogin() || Tour::Reaches(kCreateAccount); };
        for (int step = 0; step < 8; ++step) {
            m_tour.Until("a usable screen", [&] {
                return wayOn() != std::end(kWaysOn) || IsOnTheFloor() || Tour::Reaches(kCreateRole) || isAtAccounts();
            });
            if (wayOn() != std::end(kWaysOn)) {
                m_tour.Touch(*wayOn());
            } else if (IsOnTheFloor()) {
                return;
            } else if (!isAtAccounts()) {
                CreateRole(m_tour, kDancer);
            } else if (m_tour.GetWorld().HasAccount(kAccount)) {
                if (Tour::Sees(kCreateAccount))
                    m_tour.Touch("m_RegisterWnd/m_BtnGoBackLogin");
                LogIn(m_tour, kAccount, kPassword);
            } else {
                FillInAccount(m_tour, kAccount);
                m_tour.Touch(kCreateAccount);
            }
            m_tour.Frames(15); // until what was touched has folded away
        }
        throw std::runtime_error("the screens lead the player in a circle");
    }

    void ReadMessages()
    {
        if (!m_saboteur.HasStruck() || !m_read.empty())
            return;
        for (const char* place : kWhereMessagesStand)
            for (const std::string text = Tour::TextOf(place); const auto& [fault, words] : kFittingWords)
                if (m_fault.starts_with(fault) && text.find(words) != text.npos)
                    m_read = text;
    }

    bool TryAgain()
    {
        if (m_read.empty() || !m_told.empty() || !Tour::Reaches(kTryAgain))
            return false;
        m_told = m_read;
        m_tour.Touch(kTryAgain);
        return true;
    }

    Tour m_tour;
    const Saboteur& m_saboteur;
    const std::string m_fault;
    std::string m_read; // a fitting message at this station
    std::string m_told; // the one that has stopped him
};

/// Accounts with their passwords, as the login would offer them.
std::string SavedAccounts()
{
    std::string all;
    for (const auto& account : ClientData::ClientLogin::Singleton().GetSavedAccountList())
        all += account.name + " " + account.password.Reveal() + "\n";
    return all;
}

/// As after a restart of the program.
void Restart(const std::string& data)
{
    Singletons::EndAll();
    Files::SetDataFolder(data);
}

/// False when the client refuses to start; which it may only for a file that it cannot read, and by naming it.
bool Launch(const std::string& fault, Verdict& verdict)
{
    try {
        Quovella::Launch();
        return true;
    } catch (const std::exception& error) {
        verdict.m_told = error.what();
        const std::size_t name = fault.rfind('/');
        if (!fault.starts_with("read") || verdict.m_told.find(fault.substr(name, fault.rfind(' ') - name)) == std::string::npos)
            throw;
        return false;
    }
}

} // namespace

Verdict RunTrial(const std::string& content, const std::string& folder, const std::string& fault)
{
    const std::string data = folder + "/data";
    Files::SetDataFolder(data);
    Files::DataFolder();
    const LogWatch log(folder + "/log.txt");
    auto world = New<DemoWorld>(DemoWorld::Options{.m_content = content});
    PrepareClient(*world, data);
    Preferences::SetInt(kEarlier, 1);
    SecretStore::Set(kEarlier, kEarlier);
    Restart(data);

    Verdict verdict;
    std::string accounts;
    {
        const Saboteur saboteur(*world, content, data, fault);
        Sufferer sufferer(*world, saboteur, fault);
        try {
            if (Launch(fault, verdict)) {
                sufferer.Walk();
                accounts = SavedAccounts();
            }
        } catch (const std::exception& error) {
            verdict.m_complaint = error.what();
            Tour::SavePicture(folder + "/end.png");
        }
        verdict.m_told += sufferer.Told();
        Restart(data); // what is saved at the end can fail too
        verdict.m_hasStruck = saboteur.HasStruck();
        verdict.m_occasions = saboteur.Occasions();
    }

    // A file that cannot be read keeps what it has, and so gains nothing.
    const bool canSave = !fault.starts_with("read data/preferences") && !fault.starts_with("read data/secrets");
    if (!log.Unhandled().empty())
        verdict.m_complaint = log.Unhandled();
    else if (Preferences::GetInt(kEarlier) != 1 || SecretStore::Get(kEarlier) != kEarlier)
        verdict.m_complaint = "an earlier setting is lost";
    else if (verdict.m_complaint.empty() && canSave && SavedAccounts() != accounts)
        verdict.m_complaint = "the account was not kept";
    return verdict;
}

} // namespace World
