/*
 * Shows one page of the rite ranking and turns the page when the list is pulled past an end.
 * Requests go out through GuardianGod; the reply arrives as a messenger event, and
 * GetSacrificeRankRes then reads the page, the rows and the player's own rank back from
 * GuardianGod. m_isTurned separates pages the player asked for from refreshes after group news,
 * which keep the scroll position.
 */
#include "client/assets/AssetItems.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/social/groups/god/rite/RiteCells.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The members by what they have danced for the present god, twenty at a time. A pull past either end of the list turns the page.
class UI_FetaRankWnd : public UI_GuardianAngleParentWnd {
    WIDGET(UITexture, bgTex);
    WIDGET(UILabel, bossNameLbl);
    WIDGET(UILabel, selfRankLbl);
    WIDGET(SceneObject, rankGrid);
    WIDGET(SceneObject, rankPattern);
    WIDGET(UIScrollView, contentSV);

public:
    UI_FetaRankWnd() { SetIsHideAllPreWnd(true); }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void GetSacrificeRank(i32 page);
    void AskAgain();
    void GetSacrificeRankRes();
    void SVDragFinished();

    CellList<FetaRankItemCtrl> m_rankItemList;
    ImageSlot m_imageAssetItem;
    bool m_isTurned = false; // The player has asked for a page, which begins at its top.
    std::optional<float> m_dragStart; // The list's height when the drag began. A tap has none.
};
WINDOW(UI_FetaRankWnd, ui_feta_rank, ui_guardian_angle)

void UI_FetaRankWnd::InitWndOnAwake()
{
    UI_GuardianAngleParentWnd::InitWndOnAwake();
    // The list has to be made before the first reply, which fills it.
    m_rankItemList.Make(*rankGrid, *rankPattern);
    contentSV->m_onDragStarted.Add(m_life([this] { m_dragStart = contentSV->Object().LocalPosition().y; }));
    contentSV->m_onPressEnded.Add({this, &UI_FetaRankWnd::SVDragFinished});
}

void UI_FetaRankWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Str_GetSacrificeRankRes, {m_shown, this, &UI_FetaRankWnd::GetSacrificeRankRes});
    Messenger::AddListener(MessengerEventDef::PushMsgDanceGroupBaseInfo, {m_shown, this, &UI_FetaRankWnd::AskAgain});
}

void UI_FetaRankWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_GuardianAngleParentWnd::OnShowWnd(wndData);
    m_imageAssetItem.Show(*bgTex, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "RankBG"));
    if (const Shared<GodSacrificeInfo>& rite = GuardianGod::Singleton().CurrGodSacrificeInfo)
        ShowBossImage(rite->m_nGodID);
    GetSacrificeRank(0);
}

void UI_FetaRankWnd::OnHideWnd()
{
    UI_GuardianAngleParentWnd::OnHideWnd();
    m_imageAssetItem.Clear();
}

void UI_FetaRankWnd::GetSacrificeRank(i32 page)
{
    // Besides sending the list to its top, this lets the reply pass the page check in
    // GetSacrificeRankRes.
    m_isTurned = true;
    GuardianGod::Singleton().SendMsg_GetSacrificeRank(static_cast<u16>(page));
}

void UI_FetaRankWnd::AskAgain()
{
    // Leaves m_isTurned alone, so the reply redraws the page without a jump to the top.
    GuardianGod::Singleton().SendMsg_GetSacrificeRank(static_cast<u16>(GuardianGod::Singleton().CurrFetaRankPage));
}

void UI_FetaRankWnd::GetSacrificeRankRes()
{
    // Serves here as the highest page index, with pages counted from 0.
    const i32 last = GuardianGod::Singleton().FetaRankTotakPages();
    // If page 2 is shown and the last is now 1, page 1 is requested and this reply is not drawn.
    // That request sets m_isTurned, so its own reply is drawn whatever the page count says, and
    // the two cannot go round in circles.
    if (!m_isTurned && GuardianGod::Singleton().CurrFetaRankPage > last) // Its members have left the group.
        return GetSacrificeRank(last);
    m_rankItemList.Show(GuardianGod::Singleton().CurrSacrificeRankList.size(), [&](FetaRankItemCtrl& row, int i) {
        row.ShowInfo(GuardianGod::Singleton().CurrSacrificeRankList[static_cast<std::size_t>(i)]);
    });
    if (std::exchange(m_isTurned, false))
        contentSV->ResetPosition();
    else if (!m_dragStart) // The list goes back by itself when the finger lets go.
        contentSV->RestrictWithinBounds(true);
    // Rank 0 stands for not being on the list.
    selfRankLbl->SetText(GuardianGod::Singleton().mySelfRank == 0 ? Localization::Get("未上榜")
                                                                  : std::to_string(GuardianGod::Singleton().mySelfRank));
    const Shared<GodSacrificeInfo>& rite = GuardianGod::Singleton().CurrGodSacrificeInfo;
    // Without a rite or a row for its god, the label keeps its earlier text.
    if (const Row<Item_t_god> god = rite ? Config_t_god::Singleton().GetConfig(rite->m_nGodID) : nullptr)
        bossNameLbl->SetText(god->f_GodName);
}

void UI_FetaRankWnd::SVDragFinished()
{
    constexpr float kTop = 0.08f, kBottom = 0.95f;
    // Taken out at once, so that a later tap is not measured from this drag and the next reply no
    // longer treats the list as held.
    const std::optional<float> start = std::exchange(m_dragStart, {});
    if (!start)
        return;
    // pulled is positive when the list's y has fallen since the drag began: from 0 to -120 gives
    // 120. Near the top that asks for the page before; near the bottom a rise asks for the next.
    // Both are clamped, so such a pull on page 0 loads page 0 again.
    const float place = contentSV->Position().y, pulled = *start - contentSV->Object().LocalPosition().y;
    if (place <= kTop && pulled > 0)
        GetSacrificeRank(std::max(GuardianGod::Singleton().CurrFetaRankPage - 1, 0));
    else if (place >= kBottom && pulled < 0)
        GetSacrificeRank(std::min(GuardianGod::Singleton().CurrFetaRankPage + 1, GuardianGod::Singleton().FetaRankTotakPages()));
}

} // namespace Modules::UI
