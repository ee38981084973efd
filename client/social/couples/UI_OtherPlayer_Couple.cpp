/*
 * Fills the couple tab of another player's profile in two steps. Reset shows what the profile
 * record holds, namely the heads, the wedding day and the ring, and gives the right head
 * AskForCouple as its callback. That sends the request whose reply ShowCouple turns into
 * declarations and intimacy. Both later steps read m_selfInfo, so Reset has to run before them.
 */
#include "client/social/couples/UI_OtherPlayer_Couple.h"

#include "client/assets/AssetHelp.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/AppInterface.h"
#include "client/core/CommonFunc.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/player/record/OtherPlayerInfo.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/ui/requests/Ask.h"
#include "engine/draw/TextLayout.h"

namespace Modules::UI {

COMPONENT(UI_OtherPlayer_Couple)

void UI_OtherPlayer_Couple::Reset(const Shared<OtherPlayerInfo>& otherPlayerInfo)
{
    m_selfInfo = otherPlayerInfo;
    m_SearchCouple->SetActive(m_selfInfo->IsSingle());
    m_CoupleRoot->SetActive(!m_selfInfo->IsSingle());
    if (m_selfInfo->IsSingle())
        return;
    m_PlayerHeadLeft->Show(m_selfInfo->BaseInfo());
    m_PlayerHeadRight->Ask(m_selfInfo->CoupleID(), {this, &UI_OtherPlayer_Couple::AskForCouple});

    const u32 weddingDay = m_selfInfo->CoupleDayData();
    // A wedding day of 0 means that there is none. The line is hidden then, and the date and the
    // ring effect below are skipped.
    m_weddingLine->SetActive(weddingDay != 0);
    if (weddingDay == 0)
        return;
    const DateTime date = CommonFunc::ConvertIntDateTime(weddingDay);
    m_labelMarryDate->SetText(Format("{0:D4}/{1:D2}/{2:D2}", date.Year(), date.Month(), date.Day()));
    // A ring without a row in the table leaves the effect slot untouched.
    if (const Row<Item_t_marry_ring> ring = Config_t_marry_ring::Singleton().GetConfig(m_selfInfo->RingID()))
        effectRing.Show(EffectAssetHelp::Subfolder_UI_Ring, ring->f_RingEffect, *m_coupleRing);
}

void UI_OtherPlayer_Couple::AskForCouple()
{
    AppInterface::Requests<CoupleRequests>().SendMsg_Couple_GetCoupleInfo(m_selfInfo->RoleID(),
                                                                          Masked(this, &UI_OtherPlayer_Couple::ShowCouple));
}

void UI_OtherPlayer_Couple::ShowCouple(const GameMSG_S2C_GetCoupleInfoResult& reply)
{
    // One reply holds the declarations of both partners, so each is picked by role id. The text
    // starts out empty.
    const auto declarationOf = [&](u32 roleID) {
        std::string text;
        reply.m_coupleInfo.TryGetDeclaration(roleID, text);
        return PlainText(text);
    };
    m_labelLoveDeclarationLeft->SetText(declarationOf(m_selfInfo->RoleID()));
    m_labelLoveDeclarationRight->SetText(declarationOf(m_selfInfo->CoupleID()));
    // A negative intimacy counts as 0. Cast directly, -1 would become 4294967295 and give the
    // progress of a huge value.
    const LoversProgress intimacy =
        Config_t_lovers_level::Singleton().GetProgress(static_cast<u32>(std::max(reply.m_coupleInfo.m_nIntimacy, 0)));
    m_labelIntimacyLevel->SetText(Format("LV{0}", intimacy.m_level));
    m_labelIntimacyExp->SetText(Format("{0}/{1}", intimacy.m_gathered, intimacy.m_wanted));
    // If nothing more is wanted, the bar is full, which also avoids a division by zero. Otherwise
    // 30 gathered of 120 wanted fill it to 0.25.
    m_BarIntimacyExp->Set(
        intimacy.m_wanted == 0 ? 1 : static_cast<float>(intimacy.m_gathered) / static_cast<float>(intimacy.m_wanted));
}

} // namespace Modules::UI
