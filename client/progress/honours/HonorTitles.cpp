/*
 * Holds a record for each title of the table, grouped by series, and keeps in it what the server
 * tells about possession and wear. InitAllTitleInfo has to build the records before UpdateTitle or
 * EquipTitleRes can find them. A request to wear a title changes nothing by itself; EquipTitleRes
 * sets the flags when the answer comes. Apart from this, m_dicNewTitle and a setting for each
 * title remember which ones are new to the player.
 */
#include "client/progress/honours/HonorTitles.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/time/GameTime.h"
#include "client/net/requests/progress/AchievementRequests.h"
#include "client/progress/honours/HonourEvents.h"
#include "client/protocol/progress/AchievementMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/Setting.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(HonorTitles)
RED_DOT_CONDITION(Honor, HonorTitles, HadNewTitle)

namespace {

// Titles with this series number stand alone: each is shown by itself, and none replaces another.
constexpr u32 kNoSeries = 0;

/// It is there until the player has looked at the title.
constexpr Setting<bool> kIsNewTitle("newTitleKey_{0}_{2}", false, SettingScope::Role);

} // namespace

void HonorTitles::RegisterMessage()
{
    InitAllTitleInfo();
    AppInterface::Requests<AchievementRequests>().UpdateTitle({this, &HonorTitles::UpdateTitle});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &HonorTitles::InitAllNewTitleData});
}

void HonorTitles::ClearData()
{
    seriesTitleDic.Clear();
    // The next UpdateTitle is then taken as the opening list again, which marks nothing as new.
    m_hasTitles = false;
}

void HonorTitles::InitAllTitleInfo()
{
    seriesTitleDic.Clear();
    for (const Item_t_title& row : Config_t_title::Singleton().Array)
        seriesTitleDic[row.f_SeriesTitle].push_back(MakeShared<TitleInfo>(&row));
    // GetCoverTitle relies on this order, since it takes the last owned title of a series as its
    // highest.
    for (auto& [series, titles] : seriesTitleDic.Entries())
        std::ranges::stable_sort(titles, TitleInfoSortCompare::sortById);
}

Shared<TitleInfo> HonorTitles::CurrEquipTitle() const
{
    Shared<TitleInfo> worn;
    for (const auto& [series, titles] : seriesTitleDic)
        for (const Shared<TitleInfo>& title : titles)
            if (title->TitleStatus() == eTitleStatus::Equiped)
                worn = title;
    return worn;
}

u32 HonorTitles::CurrTitleId() const
{
    const Shared<TitleInfo> worn = CurrEquipTitle();
    // 0 stands for no title, as it does in the request that takes the worn one off.
    return worn ? worn->config->f_TitleID : 0;
}

void HonorTitles::ResetAllTitleUnEquip()
{
    for (const auto& [series, titles] : seriesTitleDic)
        for (const Shared<TitleInfo>& title : titles)
            title->SetIsEquiped(false);
}

Shared<TitleInfo> HonorTitles::GetTitleInfoById(u32 id) const
{
    for (const auto& [series, titles] : seriesTitleDic)
        for (const Shared<TitleInfo>& title : titles)
            if (title->config->f_TitleID == id)
                return title;
    return {};
}

void HonorTitles::SendMsgEquipTitle(u32 m_nTitleID)
{
    AppInterface::Requests<AchievementRequests>().SendMsgEquipTitle(m_nTitleID, {this, &HonorTitles::EquipTitleRes});
}

// ---- Series

bool HonorTitles::CheckSeriesTitleIsGot(u32 series) const
{
    const TitleList* titles = seriesTitleDic.Find(series);
    return titles && std::ranges::any_of(*titles, [](const auto& title) { return title->IsGot(); });
}

/* static */ Shared<TitleInfo> HonorTitles::GetCoverTitle(const TitleList& list)
{
    // The last owned title wins, or the first of the list if none is owned. In a series of 11, 12
    // and 13 with 11 and 12 owned, the cover is 12. An empty list gives null.
    Shared<TitleInfo> cover = list.empty() ? nullptr : list.front();
    for (const Shared<TitleInfo>& title : list)
        if (title->IsGot())
            cover = title;
    return cover;
}

TitleList HonorTitles::RefreshShowTitleDataList() const
{
    TitleList shown;
    // Titles without a series are listed one by one, while a series takes a single place.
    for (const auto& [series, titles] : seriesTitleDic)
        if (series == kNoSeries)
            shown.insert(shown.end(), titles.begin(), titles.end());
        else
            shown.push_back(GetCoverTitle(titles));
    return shown;
}

/// Lets a title that was just earned replace the lower one of its series that the player wears.
void HonorTitles::SendMsgCoverTitle()
{
    const Shared<TitleInfo> worn = CurrEquipTitle();
    // The worn title is itself owned, so the cover of its series is either this title or a later
    // one.
    if (worn && worn->config->f_SeriesTitle != kNoSeries)
        SendMsgEquipTitle(GetCoverTitle(seriesTitleDic.At(worn->config->f_SeriesTitle))->config->f_TitleID);
}

// ---- What the server tells

void HonorTitles::UpdateTitle(const GameMsg_S2C_UpdateTitleRes& res)
{
    for (const TitleData& told : res.m_listUpdate) {
        if (const Shared<TitleInfo> title = GetTitleInfoById(told.m_nTitleID))
            title->Update(told);
        // The first message brings titles that were owned before and are no news. This is why
        // m_hasTitles is set only after the loop.
        if (m_hasTitles)
            SaveNewTitleStatus(told.m_nTitleID);
    }
    for (const u16 id : res.m_listDelete)
        RefreshTitlePastDueById(id);
    m_hasTitles = true;
    Messenger::Broadcast(MessengerEventDef::RefreshTitlePanel);
    Messenger::Broadcast(MessengerEventDef::RefreshLocalPlayerTopUI);
}

void HonorTitles::RefreshTitlePastDueById(u32 id)
{
    // A title that is unknown, or of which the server has told nothing, has nothing to lose.
    const Shared<TitleInfo> title = GetTitleInfoById(id);
    if (!title || !title->data)
        return;
    title->IsPastDue = true;
    // The zero makes IsGot false, yet the data stays, so IsEquiped can still tell whether the
    // title has to be taken off.
    title->data->m_nGetTime = 0;
    if (title->IsEquiped())
        SendMsgEquipTitle(0);
    DeleteTitle(id);
}

void HonorTitles::EquipTitleRes(const GameMsg_S2C_EquipTitleRes& res)
{
    if (res.m_nMsgCode == 0) {
        // Clearing all flags first leaves at most one title worn. An id that matches no title
        // leaves none.
        ResetAllTitleUnEquip();
        if (const Shared<TitleInfo> title = GetTitleInfoById(res.m_nTitleID))
            title->SetIsEquiped(true);
        Messenger::Broadcast(MessengerEventDef::RefreshLocalPlayerTopUI);
    }
    // Failures are broadcast too, with no flag changed.
    Messenger::Broadcast(MessengerEventDef::EquipTitleRes, res);
}

// ---- Titles that the player has not looked at

/* static */ bool HonorTitles::GetTitleStatus(u32 titleId) { return kIsNewTitle.For(titleId).Get(); }

void HonorTitles::SaveNewTitleStatus(u32 titleId)
{
    // An existing entry is left as it is. DeleteTitle removes it, so a title that is earned again
    // later is marked afresh.
    if (!kIsNewTitle.For(titleId).IsSet())
        kIsNewTitle.For(titleId).Set(true);
    m_dicNewTitle[titleId] = true;
}

void HonorTitles::DeleteTitle(u32 titleId)
{
    // The stored mark and the one in memory go together. If only the second went,
    // InitAllNewTitleData would bring it back.
    kIsNewTitle.For(titleId).Clear();
    m_dicNewTitle.Remove(titleId);
}

void HonorTitles::DeleteAllNewTitle()
{
    // The loop walks the table instead of m_dicNewTitle, so it also clears stored marks that were
    // not loaded.
    for (const Item_t_title& row : Config_t_title::Singleton().Array)
        DeleteTitle(row.f_TitleID);
    m_dicNewTitle.Clear();
}

void HonorTitles::InitAllNewTitleData()
{
    m_dicNewTitle.Clear();
    for (const Item_t_title& row : Config_t_title::Singleton().Array)
        if (GetTitleStatus(row.f_TitleID))
            m_dicNewTitle[row.f_TitleID] = true;
}

// ---- Texts

/* static */ int HonorTitles::GetTitleLabelOffYByLevel(int level)
{
    constexpr int kOffsets[] = {0, 0, -2, -2, -4, -3};
    // Levels outside 0 to 5 get no offset: 4 gives -4, but 6 gives 0.
    return level >= 0 && level < std::ssize(kOffsets) ? kOffsets[level] : 0;
}

/* static */ std::string HonorTitles::GetStringOfLeftTime(u32 matureTimestamp, bool& overdue)
{
    // Widening to a signed type lets a moment in the past give a negative number instead of
    // wrapping round.
    const i64 left = i64{matureTimestamp} - ServerClock::SavedServerTime();
    // A timestamp of 0 means that there is no end, so it is not overdue and gives an empty text.
    // One of 1000 is overdue as soon as the server time reaches 1000, when nothing is left.
    overdue = matureTimestamp > 0 && left < 1;
    return matureTimestamp == 0 ? "" : overdue ? Localization::Get("ItemBag_HaveExpired") : GetStringDurationTime(left);
}

/* static */ std::string HonorTitles::GetStringDurationTime(i64 duration) { return duration < 1 ? "" : RoughDuration(duration); }

} // namespace ClientData
