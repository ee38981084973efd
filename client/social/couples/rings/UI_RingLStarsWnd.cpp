/*
 * Raises one ring by a star at a time, showing the price and look of the next star. OnShowWnd
 * finds the ring's row, ShowFormulaInfo draws the row after it, and a click sends the request. A
 * good answer moves both the model and m_currentRing one row on, plays the materials' flight, and
 * then either shows the following star or closes the window at the top.
 */
#include "client/social/couples/rings/UI_RingLStarsWnd.h"

#include "client/core/events/Messenger.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/record/Purse.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/rings/UI_ChurchRingWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_RingLStarsWnd, ui_ring_star, ui_church)

void UI_RingLStarsWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_RingLStarsWnd::CloseAndTell});
    m_btnRaise->OnClick({this, &UI_RingLStarsWnd::ClickLStarBtn});
    m_NeedItems.Make(*itemsGroup, *m_needPattern);
}

void UI_RingLStarsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Data without a number counts as id 0. A ring that isn't found leaves the row null, and
    // NextRing then closes the window, just as it does for a ring at its top star.
    const Shared<Ring>* ring = ClientCouple::Singleton().ringManager.ringDic().Find(wndData.Number<u32>().value_or(0));
    m_currentRing = ring ? (*ring)->data : Row<Item_t_marry_ring>();
    if (!NextRing())
        return Close();
    ShowFormulaInfo();
}

void UI_RingLStarsWnd::RegisterMessage()
{
    Messenger::AddListener(ClientCouple::str_RingLevelUpRes, {m_shown, this, &UI_RingLStarsWnd::RingLevelUpCallBack});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &UI_RingLStarsWnd::CountMaterials});
}

Row<Item_t_marry_ring> UI_RingLStarsWnd::NextRing() const
{
    const Row<Item_t_marry_ring> next =
        m_currentRing ? Config_t_marry_ring::Singleton().GetConfig(m_currentRing->f_IndexID + 1) : Row<Item_t_marry_ring>();
    // Indexes run on from one ring to the next, so the ring id has to be compared. If ring 1 ends
    // at index 3, index 4 belongs to ring 2 and the result is null.
    return next && next->f_RingID == m_currentRing->f_RingID ? next : Row<Item_t_marry_ring>();
}

void UI_RingLStarsWnd::ShowFormulaInfo()
{
    // Callers must have made sure that there is a next star, since its row is used unchecked.
    const Row<Item_t_marry_ring> next = NextRing();
    const ClientFormulaData formula(next);
    m_NeedItems.Show(
        formula.ListNeed().size(), [&](UI_Cell_SynthesisNeedItem& cell, int i) { cell.Show(formula.ListNeed()[i]); });
    // Reads the cells, so it has to come after they are filled.
    CountMaterials();
    m_labelPrice->SetText(std::to_string(formula.SynthesisPrices()));
    m_labelRingName->SetText(next->f_RingName());
    m_ringAsset.Show(*m_ringIcon, New<ImageAssetItem>(TextureFolders::Str_RingIcon, next->f_RingIcon));
    SetRingStar(next->f_RingStar, true);
}

void UI_RingLStarsWnd::CountMaterials()
{
    // Starts from true, so a raise that needs no materials counts as affordable. This runs again
    // whenever the bag changes.
    m_IsEnough = true;
    m_NeedItems.Each([this](UI_Cell_SynthesisNeedItem& cell, int) { m_IsEnough &= cell.CheckMaterialIsEnought(1); });
    m_btnRaise->SetOn(m_IsEnough);
}

/// The star that the next raise would bring blinks.
void UI_RingLStarsWnd::SetRingStar(u32 star, bool isLastBlinking)
{
    for (u32 i = 0; i < u32(std::size(m_stars)); ++i) {
        // For star 2 the first two sprites are bright and the second blinks. The tween is switched
        // before the alpha is set, so that a star which stops blinking ends at its proper
        // brightness.
        m_stars[i].Object().Need<TweenAlpha>().SetEnabled(isLastBlinking && i + 1 == star);
        m_stars[i].SetAlpha(i < star ? 1 : 0.18f);
    }
}

void UI_RingLStarsWnd::ClickLStarBtn()
{
    const Row<Item_t_marry_ring> next = NextRing();
    // The materials and the gold are checked again here, so that the player is told what is
    // lacking.
    if (!next || Refused({{!m_IsEnough, "Synthetise_UnenoughMaterial", Tell::Box},
                     {!Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gold, next->f_GoldOfEnhance), "货币不足!",
                         Tell::Box}}))
        return;
    // Sends the index of the present star, not of the wanted one.
    ClientCouple::Singleton().SendMsgRingLevelUp(m_currentRing->f_IndexID);
}

void UI_RingLStarsWnd::RingLevelUpCallBack(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("升星成功", Tell::Tip);
    // The model and this window's own row advance separately and must do so by the same step. The
    // new star is then shown steady, until ShowFormulaInfo makes the next one blink.
    ClientCouple::Singleton().ringManager.StarLevelUp(m_currentRing->f_RingID);
    m_currentRing = NextRing();
    SetRingStar(m_currentRing->f_RingStar, false);
    m_shown.Run(PlayRaise());
}

Task<> UI_RingLStarsWnd::PlayRaise()
{
    m_NeedItems.Each([this](UI_Cell_SynthesisNeedItem& cell, int) { cell.FlyTo(*m_effectRoot); });
    co_await MaterialsArrive(m_effectRoot.Get());
    // m_currentRing has already moved on, so this asks whether yet another star can follow.
    if (NextRing())
        ShowFormulaInfo();
    else
        CloseAndTell();
}

void UI_RingLStarsWnd::CloseAndTell()
{
    // A raise is broadcast only if it opens an effect, so the ring window has to be told directly.
    // The cast gives null if that window isn't there.
    if (auto* rings = dynamic_cast<UI_ChurchRingWnd*>(UIManager::GetUIWnd(UIFlag::ui_church_ring)))
        rings->RefreshRingListUI();
    Close();
}

} // namespace Modules::UI
