/*
 * Works out the rite's progress, notices finished stages and gods, and fills the ranking row and
 * the attempts counter that the rite windows use. StagePercent turns a fraction such as that of
 * ShareOfStage into text. TellRiteNews compares the god and stage remembered in GuardianGod with
 * the present ones and renews the memory on the way. The counter repaints from GuardianGod when an
 * attempt or a purchase is answered.
 */
#include "client/social/groups/god/rite/RiteCells.h"

#include "client/config/ConstantsOf.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ShopTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(FetaRankItemCtrl)
COMPONENT(BuyFetaTimesCtrl)

double ShareOfStage(const GodSacrificeInfo& info)
{
    // No target counts as no progress, which also avoids a division by zero. A score of 150 for a
    // target of 100 is cut to 1.
    return info.m_nTarget == 0 ? 0 : std::min(static_cast<double>(info.m_nScore) / info.m_nTarget, 1.0);
}

std::string StagePercent(double share)
{
    constexpr i64 kParts = 10'000; // of one per cent: 0.29 is a little less than 29 hundredths
    // Rounding to parts and then dividing whole numbers cuts downwards: 0.29 becomes 290000 parts
    // and 29%, while 0.999 becomes 999000 parts and stays at 99%.
    return Format("{0}%", std::llround(share * 100 * kParts) / kParts);
}

RiteNews TellRiteNews()
{
    const Shared<GodFeteStart> before = GuardianGod::Singleton().FeteStartTmpData;
    const Shared<GodSacrificeInfo> now = GuardianGod::Singleton().CurrGodSacrificeInfo;
    if (!now)
        return RiteNews::Nothing;
    // Moves the memory on to the present stage, so that the same news is not told twice. The old
    // ids stay in before for the comparison; without them this call only sets a starting point.
    GuardianGod::Singleton().RefreshGodFeteStart(now->m_nGodID, now->m_nStageID);
    const bool isNewGod = before && before->CheckIsNewGod(now->m_nGodID);
    if (!before || (!isNewGod && !before->CheckIsNewStage(now->m_nStageID)))
        return RiteNews::Nothing;
    // A new stage after the god's last one finishes the god, even while the god's id is unchanged.
    if (isNewGod || before->CheckIsCurrGodLastStage()) {
        if (const auto god = Config_t_god::Singleton().GetConfig(before->godId))
            UIMessageMgr::ShowMessageBoxOnlyOK(Format(Localization::Get("FinishAllGodStage"), god->f_GodName));
        return RiteNews::God;
    }
    if (const auto stage = Config_t_god_sacrifice::Singleton().GetConfig(before->stageId))
        UIMessageMgr::ShowMessageBoxOnlyOK(Format(
            Localization::Get("FinishGodStage"), Localization::Get(NameOf(static_cast<eDanceGameMode>(stage->f_Pattern)))));
    return RiteNews::Stage;
}

void FetaRankItemCtrl::ShowInfo(const SacrificeRankInfo& info)
{
    rankLbl->SetText(std::to_string(info.m_nRank));
    scoreLbl->SetText(std::to_string(info.m_nValue));
    // Rows are filled again for each ranking, so without the Clear the previous person would stay
    // beside the new score.
    if (const Shared<DanceGroupMember> member = ClientDanceRegiment::Singleton().GetMember(info.m_nRoleId))
        m_person->Show(*member);
    else
        m_person->Clear();
}

void BuyFetaTimesCtrl::Awake()
{
    addBtn->OnClick({this, &BuyFetaTimesCtrl::OnClickAddBtn});
    Messenger::AddListener(MessengerEventDef::Str_BuyFetaTimesRes, {this, &BuyFetaTimesCtrl::RefreshLeftTimes});
    Messenger::AddListener(
        MessengerEventDef::Str_God_SacrificeRes, m_life([this](const GameMsg_S2C_God_SacrificeRes&) { RefreshLeftTimes(); }));
}

void BuyFetaTimesCtrl::RefreshLeftTimes()
{
    timesLbl->SetText(Format(Localization::Get("TodayLeftTimes"), GuardianGod::Singleton().GodSacrificeLeftCount));
}

void BuyFetaTimesCtrl::OnClickAddBtn()
{
    const Row<Item_t_vip> vip = Config_t_vip::Singleton().GetConfig(ClientPlayer::Singleton().RoleInfo()->VipLevel());
    const Row<Item_t_god_constant> constants = ConstantsOf(Config_t_god_constant::Singleton());
    if (!vip || !constants)
        return;
    // Stops at zero: with a limit of 3 and 5 already bought, plain unsigned subtraction would wrap
    // to a huge number.
    const u32 left =
        vip->f_SacrificeBuyNum - std::min<u32>(vip->f_SacrificeBuyNum, GuardianGod::Singleton().GodSacrificeBuyCount);
    if (left == 0)
        return UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("次数不足,提升VIP等级可增加次数。是否前去提升VIP等级？"), [] { UIManager::Open(UIFlag::ui_vip); });
    const u32 price = constants->f_SacrificeExtraNumPrice;
    // The purchase is sent only from the box's callback, after the gem check has passed.
    if (Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, price))
        GameHelper::ShowMsgBoxWithCurrency(Format(Localization::Get("BuyFetaTimes"), price, left),
            MallCurrencyType::MallCurrencyType_Gem, [] { GuardianGod::Singleton().SendMsgGod_BuySacrificeCount(); });
}

} // namespace Modules::UI
