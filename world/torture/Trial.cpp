#include "world/torture/Trial.h"

#include "client/app/login/ClientLogin.h"
#include "client/core/app/GameApp.h"
#include "client/ui/windows/UIManager.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/torture/Saboteur.h"
#include "world/tour/Chapter.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/Replay.h"
#include "world/tour/windows/Newcomer.h"

namespace World {

namespace {

constexpr const char* kEarlier = "set on an earlier day";
constexpr const char* kTryAgain = "UI_SystemMessageBox/m_btnConfirm";
constexpr const char* kNothingAwaited = "(no reply was awaited)";
constexpr int kMostRecoverySteps = 12;
constexpr int kPatientFrames = 150; // So long the player goes on waiting after reading what went wrong.
constexpr int kFramesOfLoads = 30;
constexpr int kFramesToAnswer = 30; // A chapter that awaits a request answers it sooner.

constexpr const char* kMessagePlaces[] = {"UI_SystemMessageBox/m_labelContent", "UI_MessageBox/m_Content", Tour::kTip};
constexpr const char* kAcceptFriend = "ui_friend_apply_box/okBtn";
constexpr const char* kBoxButtons[] = {"UI_MessageBox/m_BtnOK", "UI_MessageBox/m_BtnOnlyOK"};

/// A message explains a fault when the fault's name begins with the first text and the message contains the second.
constexpr std::pair<std::string_view, std::string_view> kFittingWords[] = {
    {"send", "connection"},
    {"send", "与服务器的连接已断开"},
    {"send", "can't be reached"},
    {"send-lost", "answer couldn't be loaded"},
    {"load", "couldn't be loaded"},
    {"load", "can't be played"},
    {"web", "couldn't be loaded"},
    {"web", "can't be played"},
    {"web", "Your message couldn't be sent"},
    {"web", "The photo server didn't answer"},
    {"web", "The shop didn't accept the order"},
    {"web", "Your diary entry couldn't be saved"},
    {"read", "The photo couldn't be loaded"},
    {"write", "The photo couldn't be loaded"},
};

/// Plays a chapter like a patient person, who reads the messages, tries again when that is offered and does not give up.
class TestPlayer {
public:
    TestPlayer(Tour& tour, const Chapter& chapter, const Saboteur& saboteur, std::string fault)
        : m_tour(tour), m_chapter(chapter), m_saboteur(saboteur), m_fault(std::move(fault))
    {
        m_tour.m_afterFrame = [this] { Watch(); };
        m_tour.m_whileWaiting = [this] {
            if (m_mayGiveUp && m_told.empty() && m_framesSinceMessage > kPatientFrames)
                throw std::runtime_error("gave up waiting");
            return TryAgain() || AnswerRequest();
        };
    }
    ~TestPlayer()
    {
        m_tour.m_afterFrame = nullptr;
        m_tour.m_whileWaiting = nullptr;
    }

    const std::string& Told() const { return m_told; }
    int Frames() const { return m_frames; }

    void Play()
    {
        if (!m_chapter.m_account.empty())
            Attempt("login", [this] { m_tour.EnterGame(m_chapter.m_account); });
        bool hasMissed = false; // The stations that build on a missed one are left out.
        for (const Station& station : m_chapter.m_stations)
            if (!hasMissed || station.m_beginsInCity) {
                const bool hasRecovered = !m_told.empty();
                hasMissed = !Attempt(station.m_name, [&] {
                    station.m_steps(m_tour);
                    m_tour.Frames(station.m_framesToSettle);
                });
                // One more station in the city shows that the game goes on. A silent fault may show at any later station.
                if (hasRecovered && Tour::IsInCity())
                    break;
            }
        m_tour.Until("the wait mask and the loading screen to go",
            [] { return !Tour::Sees(Tour::kWaitMask) && !Tour::Sees(Tour::kLoadingScreen); });
    }

private:
    bool Attempt(const char* name, const std::function<void()>& steps)
    {
        AwaitLoadsAfterInput(); // An earlier station may have restarted the client.
        try {
            // A message from an earlier station is no reason to give up, unless it is still in the way.
            m_mayGiveUp = m_read.empty() || std::ranges::any_of(kBoxButtons, Tour::Reaches);
            steps();
            m_mayGiveUp = false;
            return true;
        } catch (const std::exception& error) {
            m_mayGiveUp = false;
            if (m_read.empty() && m_saboteur.HasStruck()) { // A station may be less patient than the wait mask.
                m_tour.UntilGone(Tour::kWaitMask);
                m_tour.Frames(15);
            }
            if (m_read.empty() || !m_told.empty()) // One fault may stop the player only once.
                throw std::runtime_error(Format("at '{0}' the player {1}, and was not told why", name, error.what()));
        }
        m_told = m_read;
        for (int step = 0; !StepTowardsCity(); ++step) {
            if (step == kMostRecoverySteps)
                throw std::runtime_error("the screens lead the player in a circle");
            m_tour.Frames(15);
        }
        return false;
    }

    /// The window that was opened last, apart from those that belong to the city itself.
    std::optional<UIFlag> TopWindow() const
    {
        std::vector<UIFlag> shown = Modules::UI::UIManager::GetAllShowingUI();
        std::erase_if(shown, [this](UIFlag window) { return m_cityWindows && std::ranges::count(*m_cityWindows, window) > 0; });
        return shown.empty() ? std::nullopt : std::optional(shown.back());
    }

    /// Deals with whatever is on top, and returns true when nothing covers the city any more.
    bool StepTowardsCity()
    {
        const auto boxButton = [] { return std::ranges::find_if(kBoxButtons, Tour::Reaches); };
        const auto isAtAccounts = [] { return Newcomer::IsAtLogin() || Tour::Reaches(Newcomer::kCreateAccount); };
        m_tour.Until("a usable screen", [&] {
            if (boxButton() != std::end(kBoxButtons) || isAtAccounts() || Tour::Reaches(Newcomer::kCreateRole))
                return true;
            return m_cityWindows && !Tour::Sees("ui_login") && !Tour::Sees(Tour::kWaitMask) && !Tour::Sees(Tour::kLoadingScreen);
        });
        if (boxButton() != std::end(kBoxButtons))
            m_tour.Touch(*boxButton());
        else if (isAtAccounts())
            LogInAgain();
        else if (Tour::Reaches(Newcomer::kCreateRole))
            Newcomer::CreateRole(m_tour, Newcomer::kDancer);
        else if (!Tour::IsInCity())
            Quovella::GameApp::Singleton().BackToLogin(); // This is the one way out that every room and round has.
        else if (const std::optional<UIFlag> window = TopWindow())
            Modules::UI::UIManager::HideUIWnd(*window);
        else
            return true;
        return false;
    }

    void LogInAgain()
    {
        if (!m_chapter.m_account.empty()) {
            m_tour.EnterGame(m_chapter.m_account);
        } else if (m_tour.GetWorld().FindAccount(Newcomer::kAccount)) {
            if (Tour::Sees(Newcomer::kCreateAccount))
                m_tour.Touch("m_RegisterWnd/m_BtnGoBackLogin");
            Newcomer::LogIn(m_tour, Newcomer::kAccount, Newcomer::kPassword);
        } else {
            Newcomer::FillInAccount(m_tour, Newcomer::kAccount);
            m_tour.Touch(Newcomer::kCreateAccount);
        }
    }

    void Watch()
    {
        ++m_frames;
        if (!m_read.empty() && m_read != kNothingAwaited)
            ++m_framesSinceMessage;
        if (!m_cityWindows && Tour::IsInCity())
            m_cityWindows = Modules::UI::UIManager::GetAllShowingUI();
        if (!m_saboteur.HasStruck() || !m_read.empty())
            return;
        // The client can miss a reply only where it waits for one behind the mask. A mask that goes at once was up for a load.
        if (m_framesSinceStrike++ < kFramesOfLoads && m_fault.starts_with("send-lost") && !Tour::Sees(Tour::kWaitMask))
            m_read = kNothingAwaited;
        for (const char* place : kMessagePlaces)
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

    /// Whoever wants to be her friend asks once more, at any time, if the link was lost with her answer.
    bool AnswerRequest()
    {
        m_framesAsked = m_saboteur.HasStruck() && Tour::Reaches(kAcceptFriend) ? m_framesAsked + 1 : 0;
        if (m_framesAsked != kFramesToAnswer)
            return false;
        m_tour.Touch(kAcceptFriend);
        return true;
    }

    Tour& m_tour;
    const Chapter& m_chapter;
    const Saboteur& m_saboteur;
    const std::string m_fault;
    std::optional<std::vector<UIFlag>> m_cityWindows; // Those that were shown on the first arrival.
    std::string m_read; // The first message that explains the fault.
    bool m_mayGiveUp = false;
    int m_frames = 0, m_framesSinceStrike = 0, m_framesSinceMessage = 0, m_framesAsked = 0;
    std::string m_told; // The message that stopped the player.
};

/// Returns the accounts and passwords that the login would offer.
std::string SavedAccounts()
{
    std::string all;
    for (const auto& account : ClientData::ClientLogin::Singleton().GetSavedAccountList())
        all += account.name + " " + account.password.Reveal() + "\n";
    return all;
}

/// Ends the client as a restart of the program would.
void Restart(const std::string& data)
{
    Shutdown();
    Files::SetDataFolder(data);
}

/// Returns false when the client refuses to start. It may do so only for a file that it cannot read, and must name the file.
bool Launch(Tour& tour, const std::string& fault, Verdict& verdict)
{
    try {
        tour.Launch(false);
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

Verdict RunTrial(const Chapter& chapter, const std::string& content, const std::string& folder, const std::string& fault)
{
    const std::string data = folder + "/data";
    Files::SetDataFolder(data);
    Files::DataFolder();
    LogWatch log(folder + "/log.txt");
    Tour tour(content, data);
    Preferences::SetInt(kEarlier, 1);
    SecretStore::Set(kEarlier, kEarlier);
    Restart(data);

    Verdict verdict;
    std::string accounts;
    {
        const Saboteur saboteur(tour.GetWorld(), content, data, fault);
        TestPlayer player(tour, chapter, saboteur, fault);
        try {
            if (Launch(tour, fault, verdict)) {
                player.Play();
                accounts = SavedAccounts();
            }
        } catch (const std::exception& error) {
            verdict.m_complaint = error.what();
            Tour::SavePicture(folder + "/end.png");
        }
        verdict.m_told += player.Told();
        verdict.m_frames = player.Frames();
        Restart(data); // What is saved at the end can fail too.
        verdict.m_hasStruck = saboteur.HasStruck();
        verdict.m_occasions = saboteur.Occasions();
    }

    // The client does not overwrite a file that it cannot read, so nothing new is saved in it.
    const bool canSave = !fault.starts_with("read data/preferences") && !fault.starts_with("read data/secrets");
    if (const std::vector<std::string> faults = log.TakeFaults(); !faults.empty())
        verdict.m_complaint = faults.front();
    else if (Preferences::GetInt(kEarlier) != 1 || SecretStore::Get(kEarlier) != kEarlier)
        verdict.m_complaint = "an earlier setting is lost";
    else if (verdict.m_complaint.empty() && canSave && SavedAccounts() != accounts)
        verdict.m_complaint = "the account was not kept";
    return verdict;
}

} // namespace World
