/*
 * Covers the running of a dance group: its name, announcement and titles, its leader, its mail and
 * its members. A change such as a new name takes three messages: a ClientMsg asks for it, a
 * ResultMsg answers the request, and a Notify message carries the new state. The results add no
 * fields of their own, so a client brings its copy of the group up to date from the Notify
 * messages. Sending mail has only a request and a result.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/social/DanceGroupMsgType.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {

struct GameMsg_C2S_DanceGroup_Rename : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Rename> {
    std::string m_strNewName;
    FIELDS(m_strNewName)
};
struct GameMsg_S2C_DanceGroup_RenameRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_RenameRes> {};

// The new name is listed as a name as well as a field here, which the request doesn't do.
struct GameMsg_S2C_DanceGroup_NotifyRename : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyRename> {
    std::string m_strNewName;
    NAMES_AND_FIELDS((m_strNewName), m_strNewName)
};

struct GameMsg_C2S_DanceGroup_UpdateAnnouncement : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_UpdateAnnouncement> {
    std::string m_strAnnouncement;
    FIELDS(m_strAnnouncement)
};
struct GameMsg_S2C_DanceGroup_UpdateAnnouncementRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_UpdateAnnouncementRes> {};

struct GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement
    : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyUpdateAnnouncement> {
    std::string m_strAnnouncement;
    FIELDS(m_strAnnouncement)
};

struct GameMsg_C2S_DanceGroup_AddTitle : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_AddTitle> {
    // The result adds no fields, so the ID that the server chose becomes known through m_title in
    // GameMsg_S2C_DanceGroup_NotifyUpdateTitle.
    DanceGroupTitle m_title; // id 0; the server gives it one
    FIELDS(m_title)
};
struct GameMsg_S2C_DanceGroup_AddTitleRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_AddTitleRes> {};

struct GameMsg_C2S_DanceGroup_UpdateTitle : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_UpdateTitle> {
    // The title travels whole, not just the part that has changed. Start from the present one, or
    // members left at their defaults go out as well.
    DanceGroupTitle m_title;
    FIELDS(m_title)
};
struct GameMsg_S2C_DanceGroup_UpdateTitleRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_UpdateTitleRes> {};

/// A new title, or one that has changed.
struct GameMsg_S2C_DanceGroup_NotifyUpdateTitle : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyUpdateTitle> {
    // Look its ID up first: an unknown one is an addition, a known one replaces the title held so
    // far.
    DanceGroupTitle m_title;
    FIELDS(m_title)
};

struct GameMsg_C2S_DanceGroup_RemoveTitle : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_RemoveTitle> {
    u32 m_nTitleID{};
    FIELDS(m_nTitleID)
};
struct GameMsg_S2C_DanceGroup_RemoveTitleRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_RemoveTitleRes> {};

struct GameMsg_S2C_DanceGroup_NotifyRemoveTitle : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyRemoveTitle> {
    u32 m_nTitleID{};
    FIELDS(m_nTitleID)
};

struct GameMsg_C2S_DanceGroup_ChangeLeader : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_ChangeLeader> {
    u32 m_nNewLeader{};
    FIELDS(m_nNewLeader)
};
struct GameMsg_S2C_DanceGroup_ChangeLeaderRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_ChangeLeaderRes> {};

// With both role IDs at hand, the receiver can correct the old leader and the new one in one step.
struct GameMsg_S2C_DanceGroup_NotifyChangeLeader : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyChangeLeader> {
    u32 m_nNewLeader{};
    u32 m_nOldLeader{};
    FIELDS(m_nNewLeader, m_nOldLeader)
};

struct GameMsg_C2S_DanceGroup_Dismiss : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Dismiss> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_DismissRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_DismissRes> {};

struct GameMsg_S2C_DanceGroup_NotifyDismiss : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyDismiss> {
    NO_FIELDS
};

struct GameMsg_C2S_DanceGroup_SendMail : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_SendMail> {
    std::string m_strMailTitle;
    std::string m_strMailContent;
    std::vector<u32> m_listTitleID; // whoever holds one of these gets the mail
    FIELDS(m_strMailTitle, m_strMailContent, m_listTitleID)
};
struct GameMsg_S2C_DanceGroup_SendMailRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_SendMailRes> {};

struct GameMsg_C2S_DanceGroup_AssignTitle : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_AssignTitle> {
    u32 m_nRoleId{};
    u32 m_nTitleId{};
    FIELDS(m_nRoleId, m_nTitleId)
};
struct GameMsg_S2C_DanceGroup_AssignTitleRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_AssignTitleRes> {};

struct GameMsg_S2C_DanceGroup_NotifyAssignTitle : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyAssignTitle> {
    u32 m_nRoleID{};
    u32 m_nTitleID{};
    // Isn't in the request, which gives only the two IDs; the server supplies it.
    u8 m_nTitleLevel{};
    FIELDS(m_nRoleID, m_nTitleID, m_nTitleLevel)
};

struct GameMsg_C2S_DanceGroup_KickMember : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_KickMember> {
    u32 m_nKickedRoleID{};
    FIELDS(m_nKickedRoleID)
};
struct GameMsg_S2C_DanceGroup_KickMemberRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_KickMemberRes> {};

// Holds only a player's base info and presence. Merge it into the member already held instead of
// replacing him, or data such as his m_nBuild is lost.
struct GameMsg_S2C_DanceGroup_UpdateMemberInfo : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_UpdateMemberInfo> {
    BasePlayerInfo m_playerBaseInfo;
    bool m_bOnline{};
    u32 m_nOfflineTime{};
    FIELDS(m_playerBaseInfo, m_bOnline, m_nOfflineTime)
};

struct GameMsg_S2C_DanceGroup_NotifyMemberIn : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyMemberIn> {
    DanceGroupMember m_member;
    FIELDS(m_member)
};

// Serves for members who were kicked too, hence the second role ID; DanceGroupMsgType has no
// separate notice for a kick.
struct GameMsg_S2C_DanceGroup_NotifyMemberOut : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyMemberOut> {
    u32 m_nRoleID{};
    u32 m_nKickerRoleID{};
    FIELDS(m_nRoleID, m_nKickerRoleID)
};

/// Every member's m_nBuild begins at 0 again.
struct GameMsg_S2C_DanceGroup_NotifyResetContribute : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyResetContribute> {
    // With an empty body, it leaves it to the receiver to go through its members and set each
    // m_nBuild to 0.
    NO_FIELDS
};

} // namespace GMClient
