/*
 * Runs the window that lists owned spirits and chips, shows the selected one and sends the
 * player's wishes for it. m_selectedSpirit is the shared state: cells, buttons, skills and the
 * level panel are drawn from it, and ShowSpiritCell has to settle it before ShowSelectedSpiritInfo
 * draws it. The window is either in list mode or in level-up mode, where the advance panel takes
 * the list's place. Actions go out through ClientSpirit and come back as messages, which the
 * handlers from RegisterMessage turn into a redraw. An evolution plays its own scene on top until
 * it is confirmed.
 */
#include "client/pets/spirits/windows/UI_SpiritCultivateWnd.h"

#include "client/config/pets/SpiritTables.h"
#include "client/core/helpers/OrElse.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/preview/SpiritStages.h"
#include "client/pets/spirits/windows/UI_SpiritAdvance.h"
#include "client/pets/spirits/windows/UI_SpiritFeedWnd.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_SpiritCultivateWnd, ui_spirit_cultivate, ui_spirit)
COMPONENT(UI_Cell_CultivateFeed)

namespace {

constexpr std::string_view kSkillInUse = "当前携带精灵使用技能中，不能改变携带精灵，请先解除！";

} // namespace

// ---- The list's cells

void UI_Cell_CultivateFeed::Show(const Shared<ClientSpiritData>& spirit, bool isSelected, Callback<SceneObject*> onClick)
{
    ShowSpirit(spirit);
    sp_BG->SetSprite(isSelected ? "pet_01" : "pet_02");
    stateLeading->SetActive(spirit->CurrentState == eSpiritState::Leading);
    stateReset->SetActive(spirit->CurrentState == eSpiritState::Rest);
    // Chips are counted just for spirits not yet owned: green once there are enough to summon, red
    // before.
    clipRoot->Object().SetActive(!spirit->IsOwned());
    clipRoot->SetText(Format(Localization::Get(spirit->CanConsume() ? "[000000]碎片：[-][00ff00]{0}[-][000000]/{1}[-]"
                                                                    : "[000000]碎片：[-][ff0000]{0}[-][000000]/{1}[-]"),
        spirit->ChipCount, spirit->Config()->f_ConsumeNum));
    btnCell->OnClick(std::move(onClick));
}

bool UI_Cell_CultivateFeed::NeedsAttention() const
{
    // An owned spirit calls when it can evolve, a chip entry when it can be summoned. Inactive
    // cells are left out because they may still hold the spirit they showed last.
    return Object().IsActive() && m_spiritData &&
           (m_spiritData->IsOwned() ? ClientSpirit::Singleton().CanEvolve(m_spiritData) : m_spiritData->CanConsume());
}

ILittleRedPoint* UI_Cell_CultivateFeed::CreateRedPoint()
{
    return LittleRedPoint::Create(eFuncOpenKey::Spirit, *sp_BG, [this] { return NeedsAttention(); });
}

// ---- The window

UI_SpiritCultivateWnd::UI_SpiritCultivateWnd() = default;
UI_SpiritCultivateWnd::~UI_SpiritCultivateWnd() = default;

void UI_SpiritCultivateWnd::InitWndOnAwake()
{
    btnClose->OnClick({this, &UI_SpiritCultivateWnd::OnClickClose});
    btnLevelUp->OnClick(m_life([this] { SetLevelUpMode(true); }));
    btnLevelUpReturn->OnClick(m_life([this] { SetLevelUpMode(false); }));
    btnChangeName->OnClick([] { UIManager::Open(UIFlag::ui_spirit_change_name, {.previous = UIFlag::ui_spirit_cultivate}); });
    btnLeadingState->OnClick(m_life([this] { ChangeCarried(m_selectedSpirit->SingleID()); }));
    btnResetState->OnClick(m_life([this] { ChangeCarried({}); }));
    btnFeed->OnClick({this, &UI_SpiritCultivateWnd::OnClickFeed});
    btnSummon->OnClick(m_life([this] { ClientSpirit::Singleton().SendMsgSummon(m_selectedSpirit->ConfigID()); }));
    btnEvolveOK->OnClick({this, &UI_SpiritCultivateWnd::EndEvolveEffect});
    btnOpenFeedingTips->OnClick([] { UIManager::Open(UIFlag::ui_spirit_feed_help, {.previous = UIFlag::ui_spirit_cultivate}); });
    btnShowEvolveChain->OnClick(m_life([this] {
        UIManager::Open(UIFlag::ui_spirit_evolve_chain,
            {.data = m_selectedSpirit->Config()->f_Group, .previous = UIFlag::ui_spirit_cultivate});
    }));
    btnFrontSpirit->OnClick(m_life([this] { Step(-1); }));
    btnNextSpirit->OnClick(m_life([this] { Step(1); }));
    m_cells.Make(*wrapContentHelp, Template::Of(*m_rowPattern), m_life([this](UI_Cell_CultivateFeed& cell, int index) {
        const Shared<ClientSpiritData>& spirit = m_currSpiritList.at(index);
        // The handler keeps the spirit and not its index, so it stays right when the list is
        // sorted anew.
        cell.Show(spirit, spirit == m_selectedSpirit, m_life([this, spirit] { OnCellClickUI(spirit); }));
    }));
}

void UI_SpiritCultivateWnd::RegisterMessage()
{
    using ClientData::ClientSpirit;
    // All of these are bound to m_shown, so they belong to one showing of the window and not to
    // its whole life.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeNameRes, {m_shown, this, &UI_SpiritCultivateWnd::OnRenamed});
    Messenger::AddListener(
        ClientSpirit::Str_OnSpiritChangeCarriedSucceed, {m_shown, this, &UI_SpiritCultivateWnd::OnCarriedChanged});
    Messenger::AddListener(
        ClientSpirit::Str_OnSpiritChangeCarriedFail, m_shown([](ESpriteChangeCarriedRes res) { TellResult(res); }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritLevelUpSucceed, m_shown([this] {
        UpdateSpiritLevelAndExp(m_selectedSpirit->CurrentLevel());
        // The skill texts and labels depend on the level, so the row is filled again.
        m_skills->Show(m_selectedSpirit, m_selectedSpirit->CurrentLevel());
    }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritEvolutionSucceed, m_shown([this](const std::string& singleID) {
        // EndEvolveEffect is passed as the fallback, so a scene that fails does not leave its
        // picture and controller behind.
        m_shown.Run(OrElse("the evolution", ShowEvolveEffect(singleID), {this, &UI_SpiritCultivateWnd::EndEvolveEffect}));
    }));
    Messenger::AddListener(ClientSpirit::Str_OnNewSpirit, {m_shown, this, &UI_SpiritCultivateWnd::OnNewSpirit});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritSummonRes, {m_shown, this, &UI_SpiritCultivateWnd::OnSummoned});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritsChanged, {m_shown, this, &UI_SpiritCultivateWnd::ShowSatiety});
}

void UI_SpiritCultivateWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    evolveRoot->SetActive(false);
    // With no selection, the SetLevelUpMode call below fills the list and picks its first spirit,
    // which ShowSelectedSpiritInfo then draws.
    m_selectedSpirit = nullptr;
    SetLevelUpMode(false);
    ShowSelectedSpiritInfo();
}

void UI_SpiritCultivateWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    advanceWnd->OnHide();
    infoTextureCtrl->Clear();
    // Forgets the model together with the picture, so that the next showing loads it again.
    m_modelID = 0;
    // The window can be hidden in the middle of an evolution; this clears the scene.
    EndEvolveEffect();
}

void UI_SpiritCultivateWnd::OnClickClose()
{
    // In level-up mode the close button first leads back to the list.
    if (m_isOpenLevelUpUI)
        SetLevelUpMode(false);
    else
        Close();
}

// ---- The list

/// The owned spirits, and the chips of others. The selected one stays selected while it is there.
void UI_SpiritCultivateWnd::ShowSpiritCell()
{
    m_currSpiritList = ClientSpirit::Singleton().GetAllOwnedSpiritList();
    for (const u32 type : ClientSpirit::AllSpiritChipsID()) {
        const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(type);
        // Kinds without chips in the bag are left out of the list.
        if (const u32 chips = ClientItem::Singleton().GetItemAllCount(row->f_SpiritChipID))
            m_currSpiritList.push_back(ClientSpiritData::CreateSpiritChipData(type, chips));
    }
    // Drops spirits that have no table row, so the code that draws the list can use Config()
    // unchecked.
    std::erase_if(m_currSpiritList, [](const Shared<ClientSpiritData>& spirit) { return !spirit->Config(); });
    std::ranges::stable_sort(m_currSpiritList, ClientSpiritDataComparer);
    m_noSpirits->SetActive(m_currSpiritList.empty());
    // Chip entries are created anew on each call, so comparing pointers would lose the selection.
    // The type is compared beside the server id because chip entries are made from a type and a
    // count.
    const auto same = std::ranges::find_if(m_currSpiritList, [this](const Shared<ClientSpiritData>& spirit) {
        return m_selectedSpirit && spirit->SingleID() == m_selectedSpirit->SingleID() &&
               spirit->ConfigID() == m_selectedSpirit->ConfigID();
    });
    if (same != m_currSpiritList.end()) {
        // The selection moves to the new object, because the cells mark the selected one by
        // comparing pointers.
        m_selectedSpirit = *same;
        return m_cells.Update(m_currSpiritList.size());
    }
    // The former selection is gone: the first entry takes its place, or null if the list is empty.
    m_selectedSpirit = m_currSpiritList.empty() ? nullptr : m_currSpiritList.front();
    m_cells.Show(m_currSpiritList.size());
}

void UI_SpiritCultivateWnd::OnCellClickUI(const Shared<ClientSpiritData>& spirit)
{
    if (spirit == m_selectedSpirit)
        return;
    m_selectedSpirit = spirit;
    m_cells.Refresh();
    ShowSelectedSpiritInfo();
}

void UI_SpiritCultivateWnd::Step(int by)
{
    std::vector<Shared<ClientSpiritData>> owned;
    // The arrows pass over chip entries and go through the owned spirits in the order of the list.
    std::ranges::copy_if(m_currSpiritList, std::back_inserter(owned), &ClientSpiritData::IsOwned,
        [](const auto& spirit) -> const ClientSpiritData& { return *spirit; });
    if (owned.size() < 2)
        return;
    const auto count = static_cast<int>(owned.size());
    const auto found = std::ranges::find(owned, m_selectedSpirit);
    // When a chip entry is selected, the step starts just outside the owned ones. With three
    // owned, forward starts at -1 and reaches 0, and back starts at 3 and reaches 2.
    const int from = found != owned.end() ? static_cast<int>(found - owned.begin()) : by > 0 ? -1 : count;
    // Adding count keeps the sum from going negative: from 0 one step back is (0 - 1 + 3) % 3 = 2.
    OnCellClickUI(owned.at((from + by + count) % count));
}

// ---- The selected spirit

/* static */ bool UI_SpiritCultivateWnd::HasThreeStarSpirit(const Item_t_spirit& row)
{
    // Tells whether this line of spirits reaches three stars at all, whatever star the given row
    // has.
    return std::ranges::any_of(Config_t_spirit::Singleton().Array,
        [&](const Item_t_spirit& other) { return other.f_Group == row.f_Group && other.f_SpiritStar == 3; });
}

bool UI_SpiritCultivateWnd::CanEvolutionSelectedSpirit() const { return ClientSpirit::Singleton().CanEvolve(m_selectedSpirit); }

void UI_SpiritCultivateWnd::ShowSelectedSpiritInfo()
{
    // Without a selection the whole part is hidden and the picture cleared; nothing below could be
    // read.
    spiritInfoRoot->SetActive(bool(m_selectedSpirit));
    if (!m_selectedSpirit)
        return infoTextureCtrl->Clear();
    const Item_t_spirit& row = *m_selectedSpirit->Config();
    lbl_Name->SetText(ShownName(*m_selectedSpirit));
    SpiritCommonDef::SetSpiritNameColor(lbl_Name.Get(), m_selectedSpirit->Quality());
    UpdateSpiritLevelAndExp(m_selectedSpirit->CurrentLevel());
    for (int star = 0; star < sp_Star.size(); ++star)
        sp_Star[star].SetColor(star < static_cast<int>(row.f_SpiritStar) ? Color(1, 0.83f, 0.42f, 1) : Color(0, 0, 0, 0.6f));
    // The third star is hidden for a group that ends earlier, so that it does not look like one
    // still to be earned.
    sp_Star[2].Object().SetActive(HasThreeStarSpirit(row));
    ShowSatiety();
    ShowButtons();
    m_skills->Show(m_selectedSpirit, m_selectedSpirit->CurrentLevel());
    // In level-up mode the arrows change the spirit as well, and the panel has to follow.
    if (m_isOpenLevelUpUI)
        advanceWnd->OnShow(m_selectedSpirit->SingleID());
    // The exchange stores the new model and compares the old one in one step. A refresh of the
    // same spirit, such as after a new selection of an equal model, keeps the picture, provided it
    // still has a spirit.
    if (std::exchange(m_modelID, row.f_SpiritID) == row.f_SpiritID && infoTextureCtrl->TargetSpirit())
        return;
    // The callback carries the wait mask and ends it once the picture reports back.
    infoTextureCtrl->ShowSpirit(row.f_SpiritID, m_shown([mask = Hold<WaitMask>(m_shown)] { mask->End(); }));
}

void UI_SpiritCultivateWnd::UpdateSpiritLevelAndExp(u32 level) { lbl_Level->SetText(Format("Lv.{0}", level)); }

void UI_SpiritCultivateWnd::ShowSatiety()
{
    // Also called by a message, which may come while nothing is selected.
    if (!m_selectedSpirit)
        return;
    const u32 limit = ClientSpirit::SatietyUpperLimit();
    lbl_SatiationLimit->SetText(Format("{0}/{1}", m_selectedSpirit->CurrentSatiety(), limit));
    // A limit of 0 would divide by zero, so the bar is then empty.
    m_satiety->Set(limit == 0 ? 0 : static_cast<float>(m_selectedSpirit->CurrentSatiety()) / static_cast<float>(limit));
}

void UI_SpiritCultivateWnd::ShowButtons()
{
    // A chip entry can show just the summon button, and that only with enough chips. For an owned
    // spirit, level-up and return exclude each other, as do carry and rest.
    const bool isOwned = m_selectedSpirit->IsOwned(), isLeading = m_selectedSpirit->CurrentState == eSpiritState::Leading;
    btnChangeName->Object().SetActive(isOwned);
    btnFeed->Object().SetActive(isOwned);
    btnSummon->Object().SetActive(!isOwned && m_selectedSpirit->CanConsume());
    btnLevelUp->Object().SetActive(isOwned && !m_isOpenLevelUpUI);
    btnLevelUpReturn->Object().SetActive(isOwned && m_isOpenLevelUpUI);
    btnResetState->Object().SetActive(isOwned && isLeading);
    btnLeadingState->Object().SetActive(isOwned && !isLeading);
}

void UI_SpiritCultivateWnd::SetLevelUpMode(bool isOn)
{
    // The wish alone is not enough: with nothing or a chip entry selected the window stays in list
    // mode.
    m_isOpenLevelUpUI = isOn && m_selectedSpirit && m_selectedSpirit->IsOwned();
    m_listPanel->SetActive(!m_isOpenLevelUpUI);
    if (m_isOpenLevelUpUI) {
        advanceWnd->OnShow(m_selectedSpirit->SingleID());
    } else {
        advanceWnd->OnHide();
        // The list is not rebuilt for new spirits while it is hidden, so it catches up here.
        ShowSpiritCell();
    }
    if (m_selectedSpirit) {
        // The advance panel may have left the level of a preview in the label; this restores the
        // real one.
        UpdateSpiritLevelAndExp(m_selectedSpirit->CurrentLevel());
        ShowButtons();
    }
}

// ---- What the player does with it

void UI_SpiritCultivateWnd::ChangeCarried(const std::string& singleID)
{
    // The refusal depends on the spirit carried now, not on the one asked for, and so holds for
    // both the carry and the rest button.
    const Shared<ClientSpiritData> leading = ClientSpirit::Singleton().LeadingSpirit();
    if (!Refused({{leading && leading->isUseSkill(), kSkillInUse, Tell::Box}}))
        ClientSpirit::Singleton().SendMsgChangeCarried(singleID);
}

void UI_SpiritCultivateWnd::OnCarriedChanged()
{
    if (m_selectedSpirit)
        ShowButtons();
    // Both the former and the new carried spirit change their mark, so the cells are drawn again
    // and not just the buttons.
    m_cells.Refresh();
}

void UI_SpiritCultivateWnd::OnClickFeed()
{
    UIManager::Open(
        UIFlag::ui_spirit_feed, {.data = UI_SpiritFeedWnd::SpiritFeedingExData{!m_isOpenLevelUpUI, m_selectedSpirit->SingleID()},
                                    .previous = UIFlag::ui_spirit_cultivate});
}

void UI_SpiritCultivateWnd::OnChangeNameWndCallback(const std::string& name)
{
    // Called by the rename popup after its checks. While a wait is left, nothing is sent and the
    // player is told the seconds; otherwise the answer arrives in OnRenamed.
    const int seconds = ClientSpirit::Singleton().ChangeNameLeftSeconds();
    if (seconds == 0)
        return ClientSpirit::Singleton().SendMsgChangeName(m_selectedSpirit->SingleID(), name);
    TellText(Format(Localization::Get("亲爱的主人，人家很喜欢这个名字，再多保留一会吧！\n还有{0}秒可修改昵称哦！"), seconds),
        Tell::Box);
}

void UI_SpiritCultivateWnd::OnRenamed(ESpriteChangeNameRes res)
{
    if (res != ESpriteChangeNameRes::ESpriteChangeNameRes_Success)
        return TellResult(res);
    // The name is read from the spirit's data and not from what was typed.
    lbl_Name->SetText(ShownName(*m_selectedSpirit));
    m_cells.Refresh();
}

void UI_SpiritCultivateWnd::OnSummoned(ESpriteSummonRes res)
{
    if (res != ESpriteSummonRes::ESpriteSummonRes_Success)
        return TellResult(res);
    TellKey("召唤成功！", Tell::Tip);
    // The chip entry that was selected may have been used up. Without a selection, ShowSpiritCell
    // takes the first spirit of the new list.
    m_selectedSpirit = nullptr;
    OnNewSpirit();
}

void UI_SpiritCultivateWnd::OnNewSpirit()
{
    if (m_isOpenLevelUpUI || m_evolveCtrl)
        return; // The list is out of sight, and is made anew afterwards.
    ShowSpiritCell();
    ShowSelectedSpiritInfo();
}

// ---- The evolution

Task<> UI_SpiritCultivateWnd::ShowEvolveEffect(std::string singleID)
{
    // The id is a parameter by value because the coroutine goes on after the message that brought
    // it has returned.
    const Shared<ClientSpiritData> evolved = ClientSpirit::Singleton().GetOwnedSpiritData(singleID);
    if (!evolved || !evolved->Config())
        co_return;
    // Lives as long as the coroutine, and so covers both waits below.
    const EmptyMask noInput;
    ShowSpiritCell();
    // Set after ShowSpiritCell, which may choose another spirit on its own. The cells were drawn
    // with that choice and need the refresh.
    m_selectedSpirit = evolved;
    m_cells.Refresh();
    ShowSelectedSpiritInfo();
    // The scene leads from the star before to the present one. From here until EndEvolveEffect the
    // controller also keeps OnNewSpirit from rebuilding the list.
    m_evolveCtrl = New<SpiritEvolutionController>(evolved->Config()->frontStarID, evolved->ConfigID());
    // Loaded before evolveRoot is shown, so that the picture is there when it appears.
    co_await m_evolveCtrl->Load();
    evolveRoot->SetActive(true);
    // The scene is closed with this button, which comes back after the show has played to its end.
    btnEvolveOK->Object().SetActive(false);
    txEvolve->SetTexture(m_evolveCtrl->Picture());
    co_await m_evolveCtrl->Show();
    btnEvolveOK->Object().SetActive(true);
    TellText(Format(Localization::Get("精灵 {0} 进阶成功！"), ShownName(*evolved)), Tell::Tip);
}

void UI_SpiritCultivateWnd::EndEvolveEffect()
{
    evolveRoot->SetActive(false);
    // The picture comes from the controller, so it is taken off before the controller is retired.
    txEvolve->SetTexture(nullptr);
    Retire(std::move(m_evolveCtrl));
}

std::vector<ILittleRedPoint*> UI_SpiritCultivateWnd::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    // Inactive cells get their dot too, since they may be used later; NeedsAttention keeps it off
    // until then.
    for (UI_Cell_CultivateFeed* cell : wrapContentHelp->Object().AllBelow<UI_Cell_CultivateFeed>(Inactive::Include))
        dots.push_back(cell->CreateRedPoint());
    // Asks for the selected spirit each time it is called, so both dots follow the selection. The
    // first leads into level-up mode, the second on to the evolution tab.
    const auto canEvolve = [this] { return CanEvolutionSelectedSpirit(); };
    dots.push_back(LittleRedPoint::Create(eFuncOpenKey::Spirit, *btnLevelUp->Object().Get<UIWidget>(), canEvolve));
    dots.push_back(LittleRedPoint::Create(eFuncOpenKey::Spirit, advanceWnd->EvolutionButton(), canEvolve, 100, {-16, 16, 0}));
    return dots;
}

} // namespace Modules::UI
