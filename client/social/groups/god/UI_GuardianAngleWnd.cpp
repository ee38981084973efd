/*
 * Runs the main window of the group's guardian god. Choosing a tab leaves the current page, opens
 * the window behind the new tab and shows, hides or clears the god's panel as kPages says; when
 * the player closes the page, the panel returns. Events about the god and the bag refresh
 * experience, blessing and evolution price from the group's data and the tables. An evolution runs
 * from the click through the server's answer to a coroutine that waits for the new god and plays
 * the scene.
 */
#include "client/social/groups/god/UI_GuardianAngleWnd.h"

#include "client/config/ConstantsOf.h"
#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/time/DateTime.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/hall/GodEvolutionController.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(BlessEffectItem)
WINDOW(UI_GuardianAngleWnd, ui_guardian_angle)

namespace {

constexpr Color kNotYetOpen{0.4f, 0.4f, 0.5f, 1}; // The button of an evolution that has yet to open.

/// The window behind each tab, and whether the god's panel shows beside it.
struct GuardianPage {
    UIFlag m_window;
    // m_showsGod makes the panel visible, while m_keepsGod decides whether the loaded model stays.
    // Of the four pages only the rite drops it, so going from the rite to the offerings loads the
    // god again, and going there from the tree does not.
    bool m_showsGod, m_keepsGod;
};
// A tab's number is the index here, so the rows must keep the order of the Tab enum.
constexpr GuardianPage kPages[] = {{UIFlag::ui_sacrifice, true, true}, {UIFlag::ui_tree_asksign, false, true},
    {UIFlag::ui_dance_facility, false, true}, {UIFlag::ui_feta, false, false}};

/// It is empty for a player who has just left the group.
DanceGroupBaseInfo OwnGroup()
{
    const Shared<DanceGroupInfo>& group = ClientDanceRegiment::Singleton().CurrDanceGroupInfo();
    return group ? group->BaseInfo : DanceGroupBaseInfo();
}
Row<Item_t_god> OwnGod() { return Config_t_god::Singleton().GetConfig(OwnGroup().m_nGodId); }

} // namespace

// ---- BlessEffectItem

void BlessEffectItem::ShowItem(eBlessEffectType effctType, u32 val)
{
    // The name of the enum entry is the localization key, so renaming an entry also changes which
    // text is looked up.
    tipsLbl->SetText(Format(Localization::Get(NameOf(effctType)), val));
}

void BlessEffectItem::ShowItem(const TableText::RewardItem& item)
{
    using enum eBlessEffectType;
    constexpr std::pair<u32, eBlessEffectType> kEffects[] = {
        {1, BlessEffect_Gold}, {4, BlessEffect_Exp}, {13, BlessEffect_DanceGroupIcon}};
    // An item with id 4 and a count of 200 is shown as BlessEffect_Exp with 200. Other ids fall
    // through to the item table.
    for (const auto& [id, effect] : kEffects)
        if (id == item.ItemID)
            return ShowItem(effect, static_cast<u32>(item.ItemCount));
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(item.ItemID);
    // An id without a row clears the label, so a text from before does not remain.
    tipsLbl->SetText(row ? Format("{0} x{1}", row->f_Name(), item.ItemCount) : "");
}

// ---- The window and its pages

void UI_GuardianAngleWnd::InitWndOnAwake()
{
    UI_GuardianAngleParentWnd::InitWndOnAwake();
    m_effects.Make(*blessEffectGrid, *blessEffectItem);
    sacrificeBtn->OnClick(m_life([this] { ChooseTab(Tab::Offerings); }));
    fetaBtn->OnClick(m_life([this] { ChooseTab(Tab::Rite); }));
    // Prayer is not a page of the tabs: it opens as a window of its own and hides this one, so
    // m_preUIID is not set for it.
    prayBtn->OnClick([] { UIManager::Open(UIFlag::ui_pray, {.hides = UIFlag::ui_guardian_angle, .isReturn = true}); });
    eclosionBtn->OnClick({this, &UI_GuardianAngleWnd::OnClickEclosionBtn});
    m_FamilyTagManager->onChooseHandle.Set({this, &UI_GuardianAngleWnd::OnChooseHandlerTagManager});
}

void UI_GuardianAngleWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::Str_NotifyRefresnGodExpAndLevel, {m_shown, this, &UI_GuardianAngleWnd::OnRefreshBossExp});
    Messenger::AddListener(Events::Str_SendMsgGodUpgradeRes, {m_shown, this, &UI_GuardianAngleWnd::SendMsgGodUpgradeRes});
    Messenger::AddListener(Events::Str_PushNotifySyncNewGod, {m_shown, this, &UI_GuardianAngleWnd::RefreshEclosionBtnStatus});
    Messenger::AddListener(Events::OnBagChanged, {m_shown, this, &UI_GuardianAngleWnd::RefreshMaterial});
    Messenger::AddListener(Events::RecordShowingUIInRoom, m_shown([this](UIFlag window, bool isShown) {
        // The event reports windows that open as well as those that close, and just the latter
        // matter here.
        if (!isShown)
            OnWindowHidden(window);
    }));
}

void UI_GuardianAngleWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_GuardianAngleParentWnd::OnShowWnd(wndData);
    m_assetItem01.Show(*texBg, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Lobby_Boss"));
    godEvolveTex->Object().SetActive(false);
    ShowBlessEffectByLevel(OwnGroup().m_nGodLv);
    Messenger::Broadcast(MessengerEventDef::TopSideCurrency_PtStatus, false); // Until the facilities show.
    // Comes last, as it sets the panel's state. Without a number from the opener the facilities
    // open, and their page hides the panel, so the god is not loaded until that page is closed or
    // the offerings are chosen.
    ChooseTab(wndData.Number<Tab>().value_or(Tab::Facilities));
}

void UI_GuardianAngleWnd::OnHideWnd()
{
    ClearGodEvolutionEffect();
    LeavePage();
    m_assetItem01.Clear();
    UI_GuardianAngleParentWnd::OnHideWnd();
}

void UI_GuardianAngleWnd::ChooseTab(Tab tab)
{
    m_FamilyTagManager->SetSelectedIndex(static_cast<i32>(tab));
    // Called directly, so the page opens without relying on the tag manager to report a selection
    // made by code.
    OnChooseHandlerTagManager(static_cast<i32>(tab));
}

void UI_GuardianAngleWnd::OnChooseHandlerTagManager(i32 index)
{
    // Comes before the range check, so an index outside 0 to 3, such as -1, still closes the open
    // page and then opens none.
    LeavePage();
    if (index < 0 || index >= std::ssize(kPages))
        return;
    const GuardianPage& page = kPages[index];
    // Must be set before ShowTargetObj, which places the god by it.
    m_preUIID = page.m_window;
    ShowTargetObj(page.m_showsGod, !page.m_keepsGod);
    m_openingPage.Run(UIManager::OpenAsync(page.m_window), TaskHost::UI);
}

void UI_GuardianAngleWnd::LeavePage()
{
    m_openingPage.End(); // It may still load.
    // The field is emptied before the window is hidden. OnWindowHidden then finds no match and
    // does not take the change of page for the player closing it.
    if (const UIFlag page = std::exchange(m_preUIID, UIFlag::none); page != UIFlag::none)
        UIManager::HideUIWnd(page);
}

/// When the player closes a page, the god takes its place.
void UI_GuardianAngleWnd::OnWindowHidden(UIFlag window)
{
    // Other windows are ignored, and so is a late report about a page that is showing again.
    if (window != m_preUIID || UIManager::IsUIShowing(window))
        return;
    m_preUIID = UIFlag::none;
    m_FamilyTagManager->SetAllUnSelected();
    ShowTargetObj(true, false);
}

void UI_GuardianAngleWnd::ShowTargetObj(bool isShow, bool isDestroyBoosRT)
{
    constexpr float kWithoutPage = -232;
    // With a page the node stands at x 0; without one it moves to -232. So callers settle
    // m_preUIID first.
    m_godNode->SetLocalPosition({m_preUIID == UIFlag::none ? kWithoutPage : 0, 0, 0});
    for (SceneObject* part : {m_AchorR.Get(), m_AchorB.Get(), m_ShowBossRT.Get()})
        part->SetActive(isShow);
    // A page that hides the god but keeps it passes through neither branch: the model stays loaded
    // and a running evolution goes on.
    if (isDestroyBoosRT) {
        ClearGodEvolutionEffect();
        bossTexCtrl->Clear();
    } else if (isShow) {
        // Needs the panel to be active already, because it loads the god's picture just when
        // m_ShowBossRT is on.
        RefreshEclosionBtnStatus();
        m_effects.Arrange();
    }
}

// ---- The god

void UI_GuardianAngleWnd::OnRefreshBossExp(u32 godId, u32 exp, u16 level)
{
    expRinglike->OnRefreshInfo(godId, exp, level);
    expStrip->OnRefreshInfo(godId, exp, level);
    ShowBlessEffectByLevel(level);
    RefreshMaterial();
}

void UI_GuardianAngleWnd::ShowBlessEffectByLevel(u16 godLevel)
{
    using enum eBlessEffectType;
    if (const Row<Item_t_god_level> level = Config_t_god_level::Singleton().GetConfig(godLevel)) {
        const std::vector<TableText::RewardItem> items = TableText::ParseRewards(level->f_ItemRewards);
        std::vector<std::pair<eBlessEffectType, u32>> effects = {{BlessEffect_Base, level->f_BuildingValue},
            {BlessEffect_HotSpring, level->f_CleanValue}, {BlessEffect_BlessingBag, level->f_BlessingBagNum}};
        // Values of 0 are left out. With two reward items and the values 5, 0 and 3, four cells
        // show: places 0 and 1 are the items, place 2 is effects[0] with 5 and place 3 is
        // effects[1] with 3.
        std::erase_if(effects, [](const auto& effect) { return effect.second == 0; });
        m_effects.Show(items.size() + effects.size(), [&](BlessEffectItem& cell, int i) {
            const std::size_t place = static_cast<std::size_t>(i);
            if (place < items.size())
                cell.ShowItem(items[place]);
            else
                cell.ShowItem(effects[place - items.size()].first, effects[place - items.size()].second);
        });
    }
    const Row<Item_t_god_constant> constants = ConstantsOf(Config_t_god_constant::Singleton());
    const std::optional<DateTime> start = constants ? DateTime::Parse(constants->f_BlessStartTime) : std::nullopt;
    // Just the hour reaches the text. A missing row or a time that cannot be parsed leaves the
    // label as it is.
    if (start)
        blessTipsLbl->SetText(Format(Localization::Get("DanceGroupGodBlessTips"), start->Hour()));
}

/// Shows what the evolution takes. It is offered once the god can grow no further.
void UI_GuardianAngleWnd::RefreshMaterial()
{
    const Row<Item_t_god> god = OwnGod();
    if (!god)
        return;
    m_isLastGod = Config_t_god::Singleton().CheckIsLastGod(god->f_GodID);
    // With a level cap of 10 the node is hidden at level 9 and appears at level 10.
    eclosionNode->SetActive(god->f_LevelCap == OwnGroup().m_nGodLv);
    featherNode->SetActive(!m_isLastGod);
    eclosionBtn->Object().Need<UISprite>().SetColor(m_isLastGod ? kNotYetOpen : Color{1, 1, 1, 1});
    if (god->f_Materials.empty())
        return;
    const TableText::RewardItem material = TableText::ParseReward(god->f_Materials);
    const u32 needed = static_cast<u32>(material.ItemCount), held = ClientItem::Singleton().GetItemAllCount(material.ItemID);
    featherIcon->Show(material, false, false, false);
    // The amount needed comes first: 10 needed and 4 held read "10/4".
    eclosionLbl->SetText(Format("{0}/{1}", needed, held));
    m_isEnoughResource = held >= needed;
    m_eclosionItemId = material.ItemID;
    // With 10 needed and 4 held, 6 are still to buy. With 12 held, min gives 10 and the result is
    // 0; without min the unsigned subtraction would wrap round to a huge number.
    m_eclosionItemBuyCount = needed - std::min(needed, held);
}

void UI_GuardianAngleWnd::RefreshEclosionBtnStatus()
{
    RefreshMaterial();
    expRinglike->OnRefreshInfo();
    expStrip->OnRefreshInfo();
    // A hidden panel loads no picture. ShowTargetObj calls this again once the panel is active, so
    // a god that changed meanwhile is picked up then.
    if (m_ShowBossRT->ActiveSelf())
        ShowBossImage(OwnGroup().m_nGodId);
}

// ---- Its evolution

void UI_GuardianAngleWnd::OnClickEclosionBtn()
{
    if (m_isLastGod)
        return UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("新的守护神暂未开放,敬请期待!"));
    // Rests on the last RefreshMaterial. A bag change runs that again, so after a purchase the
    // next click can go through to the request.
    if (!m_isEnoughResource)
        return UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("羽化材料不足,是否快速购买？"),
            m_shown([this] { UI_QuickBuyWnd::CreateWnd(m_eclosionItemId, m_eclosionItemBuyCount); }));
    // Remembered before the request goes out, because the new god may arrive ahead of the answer
    // and OwnGroup would then no longer name the old one.
    m_oldGodId = OwnGroup().m_nGodId;
    GuardianGod::Singleton().SendMsgGodUpgrade();
}

void UI_GuardianAngleWnd::SendMsgGodUpgradeRes(const GameMsg_S2C_God_UpgradeRes& res)
{
    // Taken and reset whatever the answer is, so a refused request leaves nothing behind. A 0
    // means that no request from this window is pending, and no scene is played.
    const u32 oldGod = std::exchange(m_oldGodId, 0);
    if (res.m_nMsgCode != 0)
        return TellCode(res.m_nMsgCode, Tell::Tip);
    // Ends a scene that still runs before the next one takes over its texture and controller.
    ClearGodEvolutionEffect();
    if (oldGod != 0)
        m_evolving.Run(ShowEvolveEffect(oldGod), TaskHost::UI);
    RefreshEclosionBtnStatus();
}

/// The new god comes with a push of its own, before or after the answer.
Task<> UI_GuardianAngleWnd::ShowEvolveEffect(u32 oldGod)
{
    constexpr Vec3 kFarAway{1000, 1000, 0};
    constexpr float kLastLook = 3;
    // If the push came first, the ids already differ and this goes on at once.
    co_await Until([&] { return OwnGroup().m_nGodId != oldGod; });
    bool isLoaded = false;
    m_godEvolutionCtrl = &GodEvolutionController::Create(kFarAway);
    // The callback writes to a local of this coroutine. Both belong to m_evolving, so ending that
    // also keeps a late load from touching a variable that is gone.
    m_godEvolutionCtrl->Init(oldGod, OwnGroup().m_nGodId, m_evolving([&isLoaded] { isLoaded = true; }));
    co_await Until([&] { return isLoaded; });
    // Without a stage the scene is skipped, but the message below still appears.
    if (m_godEvolutionCtrl->HasStage()) {
        m_godEvolutionCtrl->ShowOn(*godEvolveTex);
        godEvolveTex->Object().SetActive(true);
        co_await m_godEvolutionCtrl->Show();
    }
    // Names the god that has evolved, not its successor.
    if (const Row<Item_t_god> god = Config_t_god::Singleton().GetConfig(oldGod))
        TellText(Format(Localization::Get("守护神 {0} 羽化成功！"), god->f_GodName), Tell::Tip);
    co_await Seconds(kLastLook);
    // Must stay the last step, since it ends m_evolving, under which this coroutine itself runs.
    ClearGodEvolutionEffect();
}

void UI_GuardianAngleWnd::ClearGodEvolutionEffect()
{
    // The coroutine ends and the texture is detached before the controller is destroyed, so
    // neither is left using it. This may be called when no evolution runs.
    m_evolving.End();
    godEvolveTex->SetTexture(nullptr);
    godEvolveTex->Object().SetActive(false);
    if (m_godEvolutionCtrl)
        Destroy(&m_godEvolutionCtrl->Object()); // It gives its gods back.
    m_godEvolutionCtrl = nullptr;
}

// ---- Red dots

std::vector<ILittleRedPoint*> UI_GuardianAngleWnd::GetLittleRedPoint()
{
    // Places a dot on a tab's own object, with the condition that decides whether it shows. The
    // tree gets none.
    const auto onTab = [this](Tab tab, LittleRedPoint::Condition condition) {
        return LittleRedPoint::Create(
            eFuncOpenKey::DanceGroup, m_tabs[static_cast<int>(tab)], std::move(condition), 100, Vec3(50, 22, 0));
    };
    // With a maximum of 5 the dot shows at 4 builds and is gone at 5.
    const auto mayBuild = [] { return GroupFacilities::Singleton().BuildCount < GroupFacilities::BuildMaxCount(); };
    return {onTab(Tab::Rite, [] { return GuardianGod::Singleton().CanFeta(); }), onTab(Tab::Facilities, mayBuild),
        onTab(Tab::Offerings, [] { return GuardianGod::HasPearls(); }),
        LittleRedPoint::Create(
            eFuncOpenKey::DanceGroup, prayBtn->Object(), [] { return GuardianGod::Singleton().CanPray(); }, 100,
            Vec3(32, 32, 0))};
}

} // namespace Modules::UI
