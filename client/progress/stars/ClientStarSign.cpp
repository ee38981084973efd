/*
 * Keeps the player's stars and star signs and sends the requests that change them. A sync from the
 * server rebuilds the lot: stars from their table, then the player's records on top, then the
 * signs, whose opening depends on which stars are finished. Stars and signs refer to each other by
 * id and look each other up in the ClientStarSign singleton at each call. Later answers change the
 * kept objects in place and are broadcast, whether they succeeded or not.
 */
#include "client/progress/stars/ClientStarSign.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/StarSignRequests.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/ui/requests/Ask.h"
#include "engine/base/Random.h"

namespace ClientData {

CLIENT_DATA(ClientStarSign)

namespace {

StarSignRequests StarSignServer() { return AppInterface::Requests<StarSignRequests>(); }

/// The ids of a cell between bars. What is no number names nothing.
std::vector<u32> IdsOf(Cell cell) { return ReadNumbers<u32>(cell, "|"); }

// A missing row counts as 0.
u32 Setting(u32 id)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(id);
    return row ? ParseOrZero<u32>(row->f_value) : 0;
}

} // namespace

// ---- Stars and signs

ClientStarData::ClientStarData(const Item_t_light_star& row) : m_Config(&row)
{
    const std::vector<i32> place = ReadNumbers<i32>(row.f_StarCoordinate, "|");
    // A place such as "120|-40" becomes (120, -40, 0). With fewer than two numbers m_LocalPos
    // keeps its default.
    if (place.size() >= 2)
        m_LocalPos = {place[0], place[1], 0};
}

Shared<ClientStarData> ClientStarData::CreateStar(Row<Item_t_light_star> row)
{
    return row ? MakeShared<ClientStarData>(*row) : Shared<ClientStarData>();
}

const Item_t_light_star& ClientStarData::Config() const { return *m_Config; }
u32 ClientStarData::ID() const { return m_Config->f_StarID; }
i32 ClientStarData::StarType() const { return static_cast<i32>(m_Config->f_StarType); }
Shared<ClientStarData> ClientStarData::PreStar() const
{
    return ClientStarSign::Singleton().GetStarData(m_Config->f_FrontStarID);
}
Shared<ClientStarSignData> ClientStarData::SignData() const { return ClientStarSign::Singleton().GetStarSignData(m_signID); }

std::vector<Shared<ClientStarData>> ClientStarData::PostStar() const
{
    std::vector<Shared<ClientStarData>> stars;
    // Ids that match no star are skipped, so the result can be shorter than the cell and holds no
    // nulls.
    for (const u32 id : IdsOf(m_Config->f_PostStarID))
        if (const Shared<ClientStarData> star = ClientStarSign::Singleton().GetStarData(id))
            stars.push_back(star);
    return stars;
}

bool ClientStarData::TakesSand() const
{
    const Shared<ClientStarData> before = PreStar();
    // A star takes sand while it is unfinished and the star before it is finished. One with no
    // star before it, such as the first, can start at once.
    return !m_isFinished && (!before || before->IsFinished());
}

ClientStarSignData::ClientStarSignData(const Item_t_star_sign& row) : m_Config(&row) {}

const Item_t_star_sign& ClientStarSignData::Config() const { return *m_Config; }
u32 ClientStarSignData::ID() const { return m_Config->f_StarSignID; }
Shared<ClientStarSignData> ClientStarSignData::PreSign() const
{
    return ClientStarSign::Singleton().GetStarSignData(m_Config->f_FrontID);
}
Shared<ClientStarSignData> ClientStarSignData::PostSign() const
{
    return ClientStarSign::Singleton().GetStarSignData(m_Config->f_ActivationID);
}
Row<Item_t_star_sign_boss> ClientStarSignData::Boss() const
{
    return Config_t_star_sign_boss::Singleton().GetConfig(m_Config->f_BossID);
}
u32 ClientStarSignData::CountLit() const
{
    return static_cast<u32>(
        std::ranges::count_if(m_ListStar, [](const Shared<ClientStarData>& star) { return star->IsFinished(); }));
}

// ---- The module

void ClientStarSign::RegisterMessage()
{
    StarSignServer().RegPushMsgGetStarSignInfo({this, &ClientStarSign::OnGetStarSignInfoRes});
}
void ClientStarSign::RemoveMessage() { StarSignServer().RemoveAllStarSignRegisterMsg(); }

void ClientStarSign::ClearData()
{
    m_CurrStarSignID = 0;
    m_DicAllStar.Clear();
    m_DicAllStarSign.Clear();
    m_ListAllSign.clear();
}

Shared<ClientStarSignData> ClientStarSign::GetStarSignData(u32 id) const
{
    // Find gives a pointer to the stored entry, or null for an unknown id, which is passed on as
    // an empty Shared.
    const Shared<ClientStarSignData>* const sign = m_DicAllStarSign.Find(id);
    return sign ? *sign : nullptr;
}

Shared<ClientStarData> ClientStarSign::GetStarData(u32 id) const
{
    const Shared<ClientStarData>* const star = m_DicAllStar.Find(id);
    return star ? *star : nullptr;
}

Shared<ClientStarData> ClientStarSign::GetItemDropStar(u32 itemID) const
{
    // Signs are searched in the order of m_ListAllSign, and the first star that matches wins.
    for (const Shared<ClientStarSignData>& sign : m_ListAllSign)
        for (const Shared<ClientStarData>& star : sign->ListStar())
            if (star->BoutiqueDropID == itemID)
                return star;
    return nullptr;
}

void ClientStarSign::OnGetStarSignInfoRes(const GameMsg_S2C_StarSign_SyncInfo& msg)
{
    m_CurrStarSignID = msg.m_nCurrStarSign;
    m_StarChartItemID = Setting(SystemSetting::kStarChartItem);
    m_StarChartPrice = Setting(SystemSetting::kStarChartPrice);
    // New objects replace the old ones, so a star or sign kept from before this sync is no longer
    // updated. Look them up by id again instead.
    m_DicAllStar.Clear();
    for (const Row<Item_t_light_star>& row : Config_t_light_star::Singleton().KeyedRows())
        m_DicAllStar.Set(row->f_StarID, ClientStarData::CreateStar(row));
    for (const StarSignRecord& record : msg.m_mapStarSignInfo) {
        if (const Shared<ClientStarData> star = GetStarData(record.nStarID)) {
            star->SetCurrentCount(record.nStarCount);
            star->SetIsFinished(record.bFinished);
        } else {
            // A record for a star that the table lacks is logged and skipped, and the remaining
            // records still apply.
            Log::Error("OnGetStarSignInfoRes  Star ID : {0} not find!", record.nStarID);
        }
    }
    // This must come last: it collects the stars made above and asks whether signs are finished,
    // which rests on the records just applied.
    MakeSigns();
}

void ClientStarSign::MakeSigns()
{
    m_DicAllStarSign.Clear();
    m_ListAllSign.clear();
    for (const Row<Item_t_star_sign>& row : Config_t_star_sign::Singleton().KeyedRows()) {
        const Shared<ClientStarSignData> sign = MakeShared<ClientStarSignData>(*row);
        for (const u32 id : IdsOf(row->f_StarsID)) {
            if (const Shared<ClientStarData> star = GetStarData(id)) {
                // This is the way back from a star to its sign, used by SignData. If two rows
                // named the same star, the later one would win.
                star->m_signID = row->f_StarSignID;
                sign->m_ListStar.push_back(star);
            }
        }
        m_DicAllStarSign.Set(row->f_StarSignID, sign);
        m_ListAllSign.push_back(sign);
    }
    // Sorting by the id of the sign in front puts a sign with none, stored as 0, at the head. That
    // sign is open from the start. Signs with equal front ids keep their table order.
    std::ranges::stable_sort(m_ListAllSign, {}, [](const Shared<ClientStarSignData>& sign) { return sign->Config().f_FrontID; });
    if (!m_ListAllSign.empty())
        m_ListAllSign.front()->IsOpen = true;
    // A finished sign opens the one it leads to. In a chain 1, 2, 3 with only 1 finished, 1 and 2
    // are open and 3 stays shut.
    for (const Shared<ClientStarSignData>& sign : m_ListAllSign)
        if (const Shared<ClientStarSignData> next = sign->PostSign(); next && sign->CheckFinished())
            next->IsOpen = true;
}

// ---- Requests

void ClientStarSign::ChangeCurrStarSign(u32 targetID)
{
    const auto onAnswer = [this, targetID](const GameMsg_S2C_StarSign_SwitchRes& reply) {
        const u32 code = static_cast<u32>(reply.m_nMsgCode);
        // The current sign changes only once the server agrees, and before the broadcast, so that
        // listeners already find the new id.
        if (code == 0)
            m_CurrStarSignID = targetID;
        Messenger::Broadcast(Str_OnChangeCurrStarSignRes, code);
    };
    GameMsg_C2S_StarSign_Switch msg;
    msg.m_nStarSignID = static_cast<u8>(targetID);
    StarSignServer().SendMsgChangeStarSign(msg, m_life(onAnswer));
}

void ClientStarSign::InjectStarSand(u32 starID, u32 count)
{
    GameMsg_C2S_StarSign_InjectSand msg;
    msg.m_nStarID = static_cast<u16>(starID);
    msg.m_nSandCount = static_cast<u16>(count);
    StarSignServer().SendMsgInjectStarSand(msg, {this, &ClientStarSign::OnInjectStarSandRes});
}

void ClientStarSign::OnInjectStarSandRes(const GameMsg_S2C_StarSign_InjectSandRes& reply)
{
    // A refusal and an unknown star both give null here. Nothing is changed then, but the answer
    // is still broadcast below so that listeners hear of the failure.
    const Shared<ClientStarData> star = reply.m_nMsgCode == 0 ? GetStarData(reply.m_record.nStarID) : nullptr;
    if (star) {
        star->SetIsFinished(reply.m_record.bFinished);
        // The record holds the star's new total, not the amount added, so it replaces the old
        // count.
        star->SetCurrentCount(reply.m_record.nStarCount);
        const Shared<ClientStarSignData> sign = star->SignData();
        const Shared<ClientStarSignData> next = sign ? sign->PostSign() : nullptr;
        // The star must be updated before this check, because the star just finished may be the
        // last one its sign was waiting for.
        if (next && star->IsFinished() && sign->CheckFinished())
            next->IsOpen = true;
    }
    Messenger::Broadcast(Str_OnInjectStarSandRes, reply);
}

void ClientStarSign::ChartCall(u32 callType)
{
    GameMsg_C2S_StarSign_OpenChart msg;
    msg.m_nTimes = static_cast<u8>(callType);
    // Nothing is stored here; the answer goes out as Str_OnChartCallRes for listeners to handle.
    StarSignServer().SendMsgChartCall(msg, Modules::UI::Masked(m_life, Modules::UI::Relay(Str_OnChartCallRes)));
}

void ClientStarSign::RandBossLanguage(Row<Item_t_star_sign_boss> boss, std::string& taunt)
{
    if (!boss)
        return;
    std::vector<std::string_view> others = Split(boss->f_BossLanguage, "|", Empty::Drop);
    // The present taunt is taken out so that the same one does not come twice in a row. From
    // "a|b|c" with "b" showing, the choice is between "a" and "c". If nothing else is left, or
    // there is no boss, taunt stays unchanged.
    std::erase(others, taunt);
    if (!others.empty())
        taunt = others[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(others.size())))];
}

} // namespace ClientData
