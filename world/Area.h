#pragma once
#include <functional>
#include <optional>

#include "engine/scene/Loop.h"
#include "world/Player.h"
#include "world/core/Tables.h"

/// AREA(MailArea), in the area's .cpp file and in the namespace World, makes the area a part of every world.
#define AREA(Class) static const World::AreaKind kAreaKind##Class(#Class, []() -> World::Area* { return new Class; });

struct Item_t_item;

namespace World {

struct RoleData;
struct WebAnswer;
struct WebRequest;

/// What a role starts with.
enum class Preset {
    New, // Every role that a person creates, and the prepared account "new".
    Rich, // The prepared accounts "rich" and "richboy": veterans with whom every feature can be tried.
    Resident,
};

/// How the world answers one type of request.
struct RequestHandler {
    GameMsgType m_type{};
    std::unique_ptr<GameMsgBase> (*m_makeRequest)() = nullptr;
    void (*m_run)(const KeptValue& subject, Player&, const GameMsgBase&) = nullptr;
    KeptValue m_subject; // There are hundreds of handlers, and a std::function for each is slow to compile.
    void (*m_refuse)(Player&, u32 code) = nullptr; // It is null when the handler returns no reply with a result code.
    bool m_isFallback = false;

    void Run(Player& player, const GameMsgBase& request) const { m_run(m_subject, player, request); }

    /// The call, a lambda without captures, takes the subject, the player and the request. It returns the reply, an optional
    /// reply or nothing.
    template <class Request, class Subject, class Call>
    static RequestHandler Of(Subject subject, Call call);
    /// The same for a function of the player and the request.
    template <class Request, class F>
    static RequestHandler Of(F function)
    {
        return Of<Request>(
            std::move(function), [](const F& run, Player& player, const Request& msg) { return run(player, msg); });
    }
};

/// The server's side of one feature.
///
///   class MoodArea : public Area {
///   public:
///       void Start() override { Handle<GameMsg_C2S_ChangeMood>(this); }
///       GameMsg_S2C_ChangeMoodRes On(Player& player, const GameMsg_C2S_ChangeMood& request);
///   };
///   AREA(MoodArea)
///
/// A handler runs only for a player who is in the game. It refuses with Require, or by letting Pay or Take throw.
/// The world calls each hook on all areas, in the order of their names.
class Area {
public:
    virtual ~Area() = default;

    /// Declares the handlers and routes. All areas exist by now, but no resident does.
    virtual void Start() {}
    /// Gives a role that was just made this area's part of the preset.
    virtual void Prepare(Player&, Preset) {}
    /// Adds to the role data (world/core/RoleData.h) that the player gets on entering.
    virtual void AddRoleData(Player&, RoleData&) {}
    /// Sends this area's packets. The role data, the bag and the outfits have been sent. A line switch leaves and enters.
    virtual void OnEnter(Player&) {}
    virtual void OnLeave(Player&) {}
    /// Clears what counts by the day. The game's day has changed since the player was last seen, or just now.
    virtual void OnNewDay(Player&) {}
    /// Sends what counts by the day, which the player's client then has anew: after OnEnter, and after OnNewDay while online.
    virtual void SendDay(Player&) {}
    virtual void Step() {}
    /// Lets a resident act, usually through Player::Ask. It is called once a second while the residents are active.
    virtual void Drive(Player& /*resident*/) {}
    /// The record that others have of a player (Player::Info) is out of date. It is called within a second of the change.
    virtual void OnNewInfo(Player&) {}
    /// These add what this area knows to what others see of a player: a VIP level, a group's name, dyes.
    virtual void Describe(Player&, BasePlayerInfo&) {}
    virtual void DescribeWorn(Player&, WornItems&) {}
    virtual void DescribeProfile(Player&, COtherRoleInfo&) {}
    /// Takes an item that has a place of its own, such as baby clothes, and returns true. All others go to the player's bag.
    virtual bool Keep(Player&, const Item_t_item&, u64 /*count*/, u32 /*expiry*/) { return false; }

protected:
    /// Sends each of these requests to the area's overload of On(Player&, const Request&).
    template <class... Request, class Self>
    void Handle(Self* self)
    {
        (Add(RequestHandler::Of<Request>(
             self, [](Self* area, Player& player, const Request& msg) { return area->On(player, msg); })),
            ...);
    }
    /// Always answers the request with this reply.
    template <class Request, class Reply>
    void Answer(Reply reply)
    {
        Add(RequestHandler::Of<Request>([reply](Player&, const Request&) { return reply; }));
    }
    /// Accepts requests that need no reply and change nothing. Another area's handler for one of them takes precedence.
    template <class... Request>
    void Ignore()
    {
        (AddFallback(RequestHandler::Of<Request>([](Player&, const Request&) {})), ...);
    }
    /// Sends each of these pushes, when a resident gets it, to the area's On(Player& resident, const Push&) in the next step.
    template <class... Push, class Self>
    void Hear(Self* self)
    {
        (AddListener(
             RequestHandler::Of<Push>(self, [](Self* area, Player& resident, const Push& msg) { area->On(resident, msg); })),
            ...);
    }
    /// Answers a path of the data server (world/data/DataServer.h), or all below it when it ends in "/*". The handler runs
    /// on that server's thread, never during a step of the world.
    void Route(std::string path, std::function<WebAnswer(const WebRequest&)> handler);

    /// Another area, whose class stands in a header.
    template <class T>
    T& Get() const
    {
        return static_cast<T&>(FindArea(typeid(T)));
    }
    /// The world's one record of a type, which is saved if it has FIELDS.
    template <class T>
    T& State() const
    {
        return WorldRecords().Get<T>();
    }
    /// Use this in place of Config::Singleton(), which belongs to the client.
    template <class Config>
    const Config& Table() const
    {
        return WorldTables().Get<Config>();
    }

    DemoWorld& GetWorld() const { return *m_world; }
    std::vector<Player*> Players() const; // All that have a role, with the offline ones and the residents.
    /// Calls for all of them, one after the other. Whoever has a record that cannot be read does not keep it from the others.
    void EachPlayer(const std::function<void(Player&)>& call) const;
    void EachPerson(const std::function<void(Player&)>& call) const; // The same, without the offline ones and the residents.
    /// The same for a list in which each entry stands for a player, such as a group's members or the results of a round.
    template <class List, class F>
    static void EachOf(List&& list, const F& call)
    {
        for (auto&& entry : list)
            Loop::Guarded("what concerns each player", [&] { call(entry); });
    }
    std::vector<Player*> Residents() const;
    Player* FindPlayer(u32 roleId) const; // Both return null when there is no such player.
    Player* FindPlayer(std::string_view roleName) const;
    Player& RequirePlayer(u32 roleId) const; // It refuses with kNoSuchPlayer.

    i64 Now() const; // The server's time, in seconds since 1970.
    double Time() const; // The same with its fraction.
    i64 Today() const; // The game's day, in days since 1970.
    /// Calls after so many seconds of the world's clock. With 0 the call comes right after the current reply.
    void Later(double seconds, std::function<void()> call);
    u32 Roll(u32 count); // A number below count. Tests get the same ones in every run.
    std::size_t RollByWeight(const std::vector<u32>& weights); // A place in the list.
    RewardItemElem RollDrop(u32 dropId); // One of the items of a row of t_drop.
    /// Adds the item to the list, or to the count of an equal one that is there.
    static void AddReward(std::vector<RewardItemElem>& rewards, const RewardItemElem& won);

private:
    friend class DemoWorld;

    void Add(RequestHandler handler);
    void AddFallback(RequestHandler handler);
    void AddListener(RequestHandler listener);
    Area& FindArea(const std::type_info& type) const;
    Records& WorldRecords() const;
    Tables& WorldTables() const;

    DemoWorld* m_world = nullptr;
};

struct AreaKind {
    AreaKind(std::string_view name, Area* (*make)()) { All()[name] = make; }
    static std::map<std::string_view, Area* (*)()>& All();
};

/// Returns the function that sends this reply with a result code, or null if the reply cannot carry one.
template <class Reply>
auto RefusalSender() -> void (*)(Player&, u32)
{
    constexpr bool hasCode = requires(Reply reply) { reply.m_nMsgCode = 1u; };
    if (Reply probe; !hasCode && !SetResultCode(probe, 1))
        return nullptr;
    return [](Player& player, u32 code) {
        Reply reply;
        if constexpr (hasCode)
            reply.m_nMsgCode = static_cast<decltype(reply.m_nMsgCode)>(code);
        else
            SetResultCode(reply, code);
        player.SendMessage(reply);
    };
}

template <class Request, class Subject, class Call>
RequestHandler RequestHandler::Of(Subject subject, Call)
{
    using Result = std::invoke_result_t<Call, Subject&, Player&, const Request&>;
    RequestHandler handler{Request::kType, [] { return std::unique_ptr<GameMsgBase>(new Request()); }};
    handler.m_subject = KeptValue(std::move(subject));
    handler.m_run = [](const KeptValue& kept, Player& player, const GameMsgBase& msg) {
        const Request& request = static_cast<const Request&>(msg);
        if constexpr (std::is_void_v<Result>)
            Call()(kept.As<Subject>(), player, request);
        else if constexpr (std::is_base_of_v<GameMsgBase, Result>)
            player.Send(Call()(kept.As<Subject>(), player, request));
        else if (Result reply = Call()(kept.As<Subject>(), player, request))
            player.SendMessage(*reply);
    };
    if constexpr (std::is_base_of_v<GameMsgBase, Result>)
        handler.m_refuse = RefusalSender<Result>();
    else if constexpr (!std::is_void_v<Result>)
        handler.m_refuse = RefusalSender<typename Result::value_type>();
    return handler;
}

} // namespace World
