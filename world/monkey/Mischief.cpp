#include "world/monkey/Mischief.h"

#include <nlohmann/json.hpp>

#include "client/net/CGameClient.h"
#include "engine/base/Json.h"
#include "world/net/GameServer.h"

namespace World {

namespace {

constexpr std::size_t kRecentFrames = 60;
constexpr u32 kRefusalCodes[] = {1, 2, 3, 7, 101, 9999};

/// Overwrites some or all fields of a message with numbers that often mean something and with some that never do.
class Forger final : public Archive {
public:
    Forger(Dice& dice, std::vector<i64> known, std::size_t oneIn)
        : Archive(Mode::Visiting), m_dice(dice), m_known(std::move(known)), m_oneIn(oneIn)
    {}

    void Number(void* value, NumberKind kind) override
    {
        static constexpr std::size_t kSizes[] = {1, 1, 1, 2, 2, 4, 4, 8, 8};
        static constexpr float kFractions[] = {0, 1, -1, 0.5f, 30, 1e9f, -1e30f, INFINITY, NAN};
        if (!Changes())
            return;
        if (kind == NumberKind::F32) {
            *static_cast<float*>(value) = m_dice.Pick(kFractions);
        } else if (kind == NumberKind::F64) {
            *static_cast<double*>(value) = m_dice.Pick(kFractions);
        } else {
            const i64 number = kind == NumberKind::Bool ? m_dice.OneIn(2) : WholeNumber();
            std::memcpy(value, &number, kSizes[static_cast<int>(kind)]);
        }
    }
    void Text(std::string& value) override
    {
        if (Changes())
            value = m_dice.Text();
    }
    void Raw(u8* bytes, std::size_t count) override
    {
        for (u8& byte : std::span(bytes, count))
            Number(&byte, NumberKind::U8);
    }
    std::size_t EnterList(std::size_t count) override { return Changes() ? m_dice.Below(m_dice.OneIn(30) ? 14 : 4) : count; }
    void Repeated() override {}

private:
    bool Changes() { return m_dice.OneIn(m_oneIn); }
    i64 WholeNumber()
    {
        static constexpr i64 kExtremes[] = {-1, 127, 128, 255, 65535, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
        switch (m_dice.Below(10)) {
        case 0:
        case 1:
        case 2: return 0;
        case 3:
        case 4:
        case 5: return static_cast<i64>(m_dice.Below(13));
        case 6: return m_dice.Pick(kExtremes);
        default: return m_dice.Pick(m_known);
        }
    }

    Dice& m_dice;
    const std::vector<i64> m_known;
    const std::size_t m_oneIn;
};

} // namespace

Mischief::Mischief(Tour& tour, Dice& dice, Temper temper, std::function<void(const std::string&)> note)
    : m_tour(tour), m_dice(dice), m_temper(temper), m_note(std::move(note))
{
    if (m_temper == Temper::Calm)
        return;
    for (u32 id = 0; id <= 0xFFFF; ++id)
        if (CGameClient::Singleton().GetMsgMap().Create(static_cast<u16>(id)))
            m_serverMessages.push_back(static_cast<u16>(id));
    GameServer& server = m_tour.GetWorld().Game();
    server.m_drops = [this](Session&, const GameMsgBase& request) { return Drops(request); };
    server.OnSent.Add({m_life, [this](const Bytes& frame) {
                           m_recent.push_back(frame);
                           if (m_recent.size() > kRecentFrames)
                               m_recent.pop_front();
                       }});
}

Mischief::~Mischief()
{
    m_tour.GetWorld().Game().m_drops = {};
    m_tour.m_framesOfSilence = 0;
}

bool Mischief::Drops(const GameMsgBase& request)
{
    if (m_dice.OneIn(60)) {
        m_note(Format("the world loses {0}", request.Type()));
        return true;
    }
    if (m_dice.OneIn(8) && m_tour.GetWorld().CanRefuse(request.Type())) {
        m_note(Format("the world refuses {0}", request.Type()));
        m_tour.GetWorld().RefuseNext(request.Type(), m_dice.Pick(kRefusalCodes));
    }
    return false;
}

void Mischief::Act()
{
    const std::vector<Own<Session>>& sessions = m_tour.GetWorld().Game().Sessions();
    if (m_temper == Temper::Calm || sessions.empty())
        return;
    if (m_dice.OneIn(25)) {
        m_tour.m_framesOfSilence = static_cast<int>(m_dice.Below(90));
        m_note(Format("the world is silent for {0} frames", m_tour.m_framesOfSilence));
    } else if (m_dice.OneIn(250)) {
        m_note("the world cuts the link");
        sessions.back()->Close();
    } else if (m_temper == Temper::Lying && m_dice.OneIn(2)) {
        m_recent.empty() || m_dice.OneIn(2) ? PushMadeUp() : PushAgain();
    }
}

void Mischief::PushMadeUp() { Push(*CGameClient::Singleton().GetMsgMap().Create(m_dice.Pick(m_serverMessages)), 1); }

/// A message that was right a moment ago gets deeper into the client than one that is made up altogether.
void Mischief::PushAgain()
{
    const Bytes frame = m_recent[m_dice.Below(m_recent.size())];
    const auto id = static_cast<u16>(frame.at(2) | frame.at(3) << 8);
    if (const std::unique_ptr<GameMsgBase> msg = CGameClient::Singleton().GetMsgMap().Create(id)) {
        FromBytes(std::span(frame).subspan(kFrameHeader), *msg);
        Push(*msg, 5);
    }
}

void Mischief::Push(GameMsgBase& msg, std::size_t changesOneIn)
{
    const Player& person = *m_tour.GetWorld().Players().back();
    const i64 me = person.Id(), resident = m_dice.Pick(m_tour.GetWorld().Residents())->Id();
    Forger forger(m_dice, {me, me, me, resident, resident, 101, 301, 10008, 30001, m_tour.GetWorld().Now()}, changesOneIn);
    Bytes frame;
    try {
        msg.Fields(forger);
        frame = msg.ToFrame();
    } catch (const std::exception&) { // Contents that cannot be encoded never reach a client.
        return;
    }
    Json contents;
    JsonWriter writer(contents);
    msg.Fields(writer);
    m_note(Format("the world pushes {0} {1}", msg.Type(),
                  contents.dump(-1, ' ', false, Json::error_handler_t::replace).substr(0, 500)));
    m_tour.GetWorld().Game().Sessions().back()->SendBytes(std::move(frame));
}

} // namespace World
