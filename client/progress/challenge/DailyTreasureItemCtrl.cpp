/*
 * Fills one cell of the chest list and asks the server for its chest on a tap. The handler is set
 * once in Awake but reads m_treasureId at the tap, so a cell refilled by InitInfo claims the chest
 * it shows now.
 */
#include "client/progress/challenge/DailyTreasureItemCtrl.h"

#include "client/config/progress/ChallengeTables.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(DailyTreasureItemCtrl)

void DailyTreasureItemCtrl::Awake()
{
    getRewardBtn->OnClick(m_life([this] { ClientChallenge::Singleton().SendMsgGetTreasure(m_treasureId); }));
}

void DailyTreasureItemCtrl::InitInfo(const DancePartyDailyTreasure& entry)
{
    m_treasureId = entry.nTreasureID;
    if (const Row<Item_t_challenge_treasure> row = Config_t_challenge_treasure::Singleton().GetConfig(entry.nTreasureID))
        boxRewards->ShowBySex(row->f_RewardM, row->f_RewardF, entry.bIsReceived);
    degreeLbl->SetText(Format(Localization::Get("Challenge_TreasureTarget"), entry.nTargetCount));
    boxSpr->SetSprite(entry.bIsReceived ? "lihedakai" : "lihe");
    receivedMark->SetActive(entry.bIsReceived);
    // A received chest loses its button, so it can't be claimed again from here.
    getRewardBtn->Object().SetActive(!entry.bIsReceived);
}

} // namespace Modules::UI
