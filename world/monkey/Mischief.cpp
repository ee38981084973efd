/*
 * Disturbs the client from the world's side by losing, refusing, delaying and forging messages.
 * Remember listens to what the server sends and keeps honest frames; Drops judges each request
 * once Begin has hooked it in; Act picks a disturbance between the monkey's steps. Forged messages
 * start either empty or from a remembered frame. Both ways end in Push, which overwrites fields
 * with a Forger fed by numbers that a Collector read from real traffic.
 */
#include "world/monkey/Mischief.h"

#include <nlohmann/json.hpp>

#include "client/net/CGameClient.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "engine/base/Json.h"
#include "world/net/GameServer.h"

namespace World {

namespace {

constexpr std::size_t kNewestTypes = 8;
constexpr u32 kRefusalCodes[] = {1, 2, 3, 7, 101, 9999};

/// Overwrites some or all fields of a message with numbers that often mean something and with some that never do.
class Forger final : public Archive {
public:
    Forger(Dice& dice, std::vector<i64> known, std::size_t oneIn)
        : Archive(Mode::Visiting), m_dice(dice), m_known(std::move(known)), m_oneIn(oneIn)
    {}

    void Number(void* value, NumberKind kind) override
    {
        // The table is indexed by NumberKind, so its order and length must follow that enum.
        static constexpr std::size_t kSizes[] = {1, 1, 1, 2, 2, 4, 4, 8, 8};
        static constexpr float kFractions[] = {0, 1, -1, 0.5f, 30, 1e9f, -1e30f, INFINITY, NAN};
        if (!Changes())
            return;
        if (kind == NumberKind::F32) {
            *static_cast<float*>(value) = m_dice.Pick(kFractions);
        } else if (kind == NumberKind::F64) {
            *static_cast<double*>(value) = m_dice.Pick(kFractions);
        } else {
            // A bool gets only 0 or 1, since any other byte in it would be undefined behaviour.
            const i64 number = kind == NumberKind::Bool ? m_dice.OneIn(2) : WholeNumber();
            // Copies the low bytes of a little-endian number, so 65535 becomes 255 in a U8 field.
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
        // Each byte draws its own chance, so a block is usually changed in spots.
        for (u8& byte : std::span(bytes, count))
            Number(&byte, NumberKind::U8);
    }
    // A changed list gets 0 to 3 entries, or 0 to 13 in one change of 30, whatever its length was.
    std::size_t EnterList(std::size_t count) override { return Changes() ? m_dice.Below(m_dice.OneIn(30) ? 14 : 4) : count; }
    void Repeated() override {}

private:
    bool Changes() { return m_dice.OneIn(m_oneIn); }
    i64 WholeNumber()
    {
        static constexpr i64 kExtremes[] = {-1, 127, 128, 255, 65535, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
        // Of ten draws three give 0, three give 0 to 12, one an extreme and three a known number.
        // The known ones must not be empty, as Pick divides by their count.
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

/// Collects the whole numbers of a real message: ids of rooms, roles, items and songs.
class Collector final : public Archive {
public:
    explicit Collector(std::vector<i64>& numbers) : Archive(Mode::Visiting), m_numbers(numbers) {}

    void Number(void* value, NumberKind kind) override
    {
        if (kind == NumberKind::U16)
            m_numbers.push_back(*static_cast<u16*>(value));
        else if (kind == NumberKind::U32 || kind == NumberKind::I32)
            m_numbers.push_back(*static_cast<i32*>(value));
    }
    void Text(std::string&) override {}
    void Raw(u8*, std::size_t) override {}
    std::size_t EnterList(std::size_t count) override { return count; }
    void Repeated() override {}

private:
    std::vector<i64>& m_numbers;
};

// The id lies low byte first at offset 2: the bytes 0x34 0x12 give 0x1234. A frame that is too
// short throws.
u16 IdOf(const Bytes& frame) { return static_cast<u16>(frame.at(2) | frame.at(3) << 8); }

// The result is null if the client's map has no message for the id.
std::unique_ptr<GameMsgBase> Decoded(const Bytes& frame)
{
    std::unique_ptr<GameMsgBase> msg = CGameClient::Singleton().GetMsgMap().Create(IdOf(frame));
    if (msg)
        FromBytes(std::span(frame).subspan(kFrameHeader), *msg);
    return msg;
}

} // namespace

Mischief::Mischief(Tour& tour, Dice& dice, Temper temper, std::function<void(const std::string&)> note)
    : m_tour(tour), m_dice(dice), m_temper(temper), m_note(std::move(note))
{
    m_tour.GetWorld().Game().OnSent.Add(m_life([this](const Bytes& frame) { Remember(frame); }));
}

void Mischief::Remember(const Bytes& frame)
{
    // A push passes through OnSent as well, and without the flag forged frames would be taken for
    // honest ones.
    if (m_isPushing || IdOf(frame) == static_cast<u16>(GameMsg_HeartBeatRequest::kType))
        return;
    // Removing the older frame first keeps one per type and moves a type that is sent again to the
    // back.
    std::erase_if(m_recent, [&](const Bytes& older) { return IdOf(older) == IdOf(frame); });
    m_recent.push_back(frame);
}

void Mischief::Begin()
{
    if (m_temper == Temper::Calm)
        return;
    // The counter is wider than an id, because a u16 would wrap from 65535 to 0 and never end the
    // loop.
    for (u32 id = 0; id <= 0xFFFF; ++id)
        if (CGameClient::Singleton().GetMsgMap().Create(static_cast<u16>(id)))
            m_serverMessages.push_back(static_cast<u16>(id));
    m_tour.GetWorld().Game().m_drops = [this](Session&, const GameMsgBase& request) { return Drops(request); };
}

Mischief::~Mischief()
{
    // The hook holds this object's address, so it must go before the object does. The silence is
    // reset so that it does not outlast the mischief.
    m_tour.GetWorld().Game().m_drops = {};
    m_tour.m_framesOfSilence = 0;
}

bool Mischief::Drops(const GameMsgBase& request)
{
    // One request in 60 is lost. Of the others that can be refused, one in 8 is; it still returns
    // false, because the world itself has to answer with the refusal.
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
    // The draws follow each other, so a cut comes about once in 260 calls: 24/25 of 1/250.
    if (m_dice.OneIn(25)) {
        m_tour.m_framesOfSilence = static_cast<int>(m_dice.Below(90));
        m_note(Format("the world is silent for {0} frames", m_tour.m_framesOfSilence));
    } else if (m_dice.OneIn(250)) {
        m_note("the world cuts the link");
        sessions.back()->Break();
    } else if (m_temper == Temper::Lying) {
        // With no frame remembered there is nothing to push again, and RecentFrame must not be
        // called.
        m_recent.empty() || m_dice.OneIn(2) ? PushMadeUp() : PushAgain();
    }
}

const Bytes& Mischief::RecentFrame()
{
    // Needs at least one frame, since Below(0) would divide by zero. Of 20 types each of the
    // newest 8 has a chance of 1/40 + 1/16 = 0.0875, each older one 0.025.
    const std::size_t count = m_dice.OneIn(2) ? m_recent.size() : std::min(kNewestTypes, m_recent.size());
    return m_recent[m_recent.size() - 1 - m_dice.Below(count)];
}

/// The message is mostly of a family that is in use just now, because the client ignores most others.
void Mischief::PushMadeUp()
{
    std::vector<u16> ids = m_serverMessages;
    // The high byte of an id is its family: 0x0312 and 0x0345 share 3. If the client accepts none
    // of that family, nothing is pushed this time.
    if (!m_recent.empty() && !m_dice.OneIn(4))
        std::erase_if(ids, [family = IdOf(RecentFrame()) >> 8](u16 id) { return id >> 8 != family; });
    // Create gives no null here, as Begin kept only ids for which it made a message. The 1 changes
    // every field.
    if (!ids.empty())
        Push(*CGameClient::Singleton().GetMsgMap().Create(m_dice.Pick(ids)), 1);
}

/// A message that was right a moment ago gets deeper into the client than one that is made up altogether.
void Mischief::PushAgain()
{
    if (const std::unique_ptr<GameMsgBase> msg = Decoded(RecentFrame()))
        Push(*msg, m_dice.OneIn(2) ? 4 : 20);
}

void Mischief::Push(GameMsgBase& msg, std::size_t changesOneIn)
{
    const Player& person = *m_tour.GetWorld().Players().back();
    const i64 me = person.Id(), resident = m_dice.Pick(m_tour.GetWorld().Residents())->Id();
    // Repeated entries are likelier: the player's own id fills three of the first ten places.
    std::vector<i64> known{me, me, me, resident, resident, 101, 301, 10008, 30001, m_tour.GetWorld().Now()}, seen;
    Collector collector(seen);
    // This frame is drawn anew and need not be the one being forged, so ids from one message turn
    // up in another.
    if (const std::unique_ptr<GameMsgBase> real = m_recent.empty() ? nullptr : Decoded(RecentFrame()))
        real->Fields(collector);
    for (int i = 0; i < 5 && !seen.empty(); ++i)
        known.push_back(m_dice.Pick(seen));
    Forger forger(m_dice, std::move(known), changesOneIn);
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
    // Replacing bad bytes is needed because the forged texts can be invalid UTF-8, on which dump
    // would otherwise throw.
    m_note(Format(
        "the world pushes {0} {1}", msg.Type(), contents.dump(-1, ' ', false, Json::error_handler_t::replace).substr(0, 500)));
    m_isPushing = true;
    m_tour.GetWorld().Game().Sessions().back()->SendBytes(std::move(frame));
    m_isPushing = false;
}

} // namespace World
