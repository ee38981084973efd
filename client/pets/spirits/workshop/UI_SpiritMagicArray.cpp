/*
 * Shows the spirit slots on a 3D stage, lets the player fill, empty or unlock them, and collects
 * the gifts when the countdown is over. OnShowWnd gathers the spirits that can be used, and
 * AsynShow waits for both the stage and the server's slot list before InitData fills the window.
 * After that a tap leads to a request, and the answer's handler redraws from the data in
 * ClientSpirit instead of changing widgets by itself. The Refresh methods use m_magicCtrl without
 * a test, so they may run only once AsynShow has created it.
 */
#include "client/pets/spirits/workshop/UI_SpiritMagicArray.h"

#include "client/config/pets/SpiritTables.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/workshop/SpiritGifts.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/record/Purse.h"
#include "client/ui/bricks/DragIsNoTap.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_SpiritMagicArray, ui_spirit_magic_array, ui_spirit)

void UI_SpiritMagicArray::InitWndOnAwake()
{
    m_listMagicArraySpirit.Make(*spiritCellRoot, *prefabSpirit);
    btnClose->OnClick({this, &UI_SpiritMagicArray::OnClickBtnClose});
    btnCloseSpiritRoot->OnClick(m_life([this] { ShowList(false); }));
    // Nothing is checked here, because RefreshCDTime and the countdown's end show this button only
    // when the gifts are ready.
    btnLaunch->OnClick([] { ClientSpirit::Singleton().SendMsgMagicArrayReceive(); });
    btnSpeedUp->OnClick(
        [] { UIManager::Open(UIFlag::ui_spirit_magic_array_speed_up, {.previous = UIFlag::ui_spirit_magic_array}); });
    btnTip->OnClick([] { UIManager::Open(UIFlag::ui_spirit_magic_array_help, {.previous = UIFlag::ui_spirit_magic_array}); });
    btnRemoveSpirit->OnClick(m_life([this] {
        btnRootObj->SetActive(false);
        // An empty id asks for the slot in m_tempClickPos to be emptied.
        OnChangeSpirit({});
    }));
    btnPutSpirit->OnClick(m_life([this] {
        btnRootObj->SetActive(false);
        // Checked before the list opens, and again in OnChangeSpirit, as the countdown can run out
        // while the player is choosing.
        if (CheckCanChangeMagicArrayPos())
            ShowList(true);
    }));
    btnCloseBtnRoot->OnClick(m_life([this] { btnRootObj->SetActive(false); }));
    UIEventListener& touches = UIEventListener::Get(txModel->Object());
    DragIsNoTap(txModel->Object());
    touches.m_onClick.Set({this, &UI_SpiritMagicArray::OnClickModel});
    touches.m_onDrag.Set(m_life([this](SceneObject*, const Vec2& pixels) {
        // The buttons were placed over a slot at the time of the tap and would stay behind when
        // the view is dragged.
        btnRootObj->SetActive(false);
        if (m_magicCtrl)
            m_magicCtrl->OnDrag(pixels);
    }));
}

void UI_SpiritMagicArray::RegisterMessage()
{
    using ClientData::ClientSpirit;
    Messenger::AddListener(ClientSpirit::Str_OnMagicArrayLaunchRes, {m_shown, this, &UI_SpiritMagicArray::OnLaunchRes});
    Messenger::AddListener(ClientSpirit::Str_OnMagicArrayUnlockRes, {m_shown, this, &UI_SpiritMagicArray::OnUnlockRes});
    Messenger::AddListener(ClientSpirit::Str_OnMagicArrayReplacePosRes, {m_shown, this, &UI_SpiritMagicArray::OnReplacePosRes});
    Messenger::AddListener(ClientSpirit::Str_OnMagicArraySpeedUpRes, m_shown([this](ESpriteMagicArraySpeedUpRes result) {
        if (result == ESpriteMagicArraySpeedUpRes())
            RefreshCDTime();
    }));
}

void UI_SpiritMagicArray::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    SetReadyShow(false);
    rewardWnd->Hide();
    m_fullStarSpiritList.clear();
    // Only spirits without a next star are kept. Those without a config row are dropped too, which
    // is why RefreshTotalCrit can use Config() without a test.
    for (const Shared<ClientSpiritData>& spirit : ClientSpirit::Singleton().GetAllOwnedSpiritList())
        if (spirit->Config() && spirit->Config()->f_NextStarID == 0)
            m_fullStarSpiritList.push_back(spirit);
    std::ranges::sort(m_fullStarSpiritList, &ClientSpiritDataComparerByQuality);
    rewardPreviewWnd->Show();
    m_shown.Run(AsynShow());
}

Task<> UI_SpiritMagicArray::AsynShow()
{
    const WaitMask mask;
    // The time limit counts for the slot list alone; the stage is waited for until its callback
    // comes.
    const double deadline = Clock::SinceStart() + TimedRequest::kPatience;
    bool isLoaded = false;
    m_magicCtrl = New<SpiritMagicArrayController>();
    m_magicCtrl->Init(m_shown([&] { isLoaded = true; }));
    // A list that is already in the model is used at once, without a new request.
    if (ClientSpirit::Singleton().MagicArrayData().empty())
        ClientSpirit::Singleton().SendMsgGetMagicArrayList();
    const auto hasList = [] { return !ClientSpirit::Singleton().MagicArrayData().empty(); };
    co_await Until([&] { return isLoaded && (hasList() || Clock::SinceStart() > deadline); });
    // The stage can report back and still be missing, and the list can be late. A missing stage
    // decides the message if both failed, and the window closes either way.
    if (!m_magicCtrl->HasStage() || !hasList()) {
        TellKey(m_magicCtrl->HasStage() ? "Request_NoAnswer" : "Window_LoadFailed", Tell::Tip);
        co_return Close();
    }
    m_magicCtrl->ShowOn(*txModel);
    InitData();
    SetReadyShow(true);
}

void UI_SpiritMagicArray::InitData()
{
    btnRootObj->SetActive(false);
    m_listMagicArraySpirit.Show(m_fullStarSpiritList.size(), [this](UI_Cell_MagicArraySpirit& cell, int i) {
        const Shared<ClientSpiritData>& spirit = m_fullStarSpiritList.at(static_cast<std::size_t>(i));
        // The handler keeps its own copy of the id, so it does not depend on the cell's place in
        // the list.
        cell.Show(spirit, m_shown([this, id = spirit->SingleID()] { OnChangeSpirit(id); }));
    });
    objNoSpriteTips->SetActive(m_fullStarSpiritList.empty());
    RefreshSlots();
    RefreshTotalCrit();
    RefreshCDTime();
}

void UI_SpiritMagicArray::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // The widget lets go of the texture before the controller that was shown on it is retired. The
    // next AsynShow makes a new controller.
    txModel->SetTexture(nullptr);
    if (m_magicCtrl)
        Retire(std::move(m_magicCtrl));
}

void UI_SpiritMagicArray::RefreshSlots()
{
    for (const ClientSpiritMagicArrayData& slot : ClientSpirit::Singleton().MagicArrayData()) {
        // A locked slot counts as empty, and so does one whose spirit is not found; both pass 0 as
        // the model's config id.
        const Shared<ClientSpiritData> spirit =
            slot.IsLocked ? nullptr : ClientSpirit::Singleton().GetOwnedSpiritData(slot.SpiritSingleID);
        m_magicCtrl->SetLocked(slot.Pos, slot.IsLocked);
        m_magicCtrl->CheckSpiritModel(slot.Pos, spirit ? spirit->ConfigID() : 0);
    }
}

void UI_SpiritMagicArray::RefreshTotalCrit()
{
    u32 chance = 0;
    for (const Shared<ClientSpiritData>& spirit : m_fullStarSpiritList)
        if (ClientSpirit::Singleton().CheckSpiritPutMagicArray(spirit->SingleID()))
            chance += spirit->Config()->f_MagicCritChance;
    // The chances are in hundredths of a percent and are divided only after adding: 150 and 150
    // give 300 and thus 3%, where dividing each one first would give 2%. A rest is cut off, so 380
    // also shows 3%.
    lblTotalCrit->SetText(Format("{0}%", chance / 100));
}

void UI_SpiritMagicArray::RefreshCDTime()
{
    const ClientSpirit& model = ClientSpirit::Singleton();
    // There are three states: not valid shows the hint, valid with less than 1 left shows the
    // launch button, and valid with more shows the countdown.
    const bool isValid = model.MagicArrayIsValid(), isReady = isValid && model.MagicArrayCD() < 1;
    // Closes the spirit list after a change and also brings back launchRoot, which OnLaunchRes has
    // hidden.
    ShowList(false);
    cdRoot->SetActive(isValid && !isReady);
    btnLaunch->Object().SetActive(isReady);
    m_emptyHint->SetActive(!isValid);
    m_magicCtrl->SetQiDongEffectState(isValid);
    if (!isValid || isReady)
        return;
    cdCtrl->Show("{0:D2}:{1:D2}:{2:D2}", static_cast<float>(model.MagicArrayCD()), true);
    // The end of the countdown switches the widgets directly, without waiting for a message from
    // the server.
    cdCtrl->onFinished = m_shown([this] {
        cdRoot->SetActive(false);
        btnLaunch->Object().SetActive(true);
    });
}

void UI_SpiritMagicArray::ShowList(bool isShown)
{
    spiritRoot->SetActive(isShown);
    // The list and the launch area take turns; one is hidden whenever the other is shown.
    launchRoot->SetActive(!isShown);
}

/// What is ready must be taken first.
bool UI_SpiritMagicArray::CheckCanChangeMagicArrayPos() const
{
    const ClientSpirit& model = ClientSpirit::Singleton();
    return !Refused({{model.MagicArrayIsValid() && model.MagicArrayCD() <= 0, "阵法已经可以启动，不能变更阵眼！", Tell::Box}});
}

void UI_SpiritMagicArray::OnClickModel()
{
    const Vec2 screen = Screen::Size();
    // While the launch button is active no slot is looked up, so a tap then only hides the slot's
    // buttons. The position is passed as a fraction of the screen: a tap at (960, 270) on 1920 x
    // 1080 becomes (0.5, 0.25).
    const std::optional<u8> pos = m_magicCtrl && !btnLaunch->Object().IsActive()
                                      ? m_magicCtrl->OnClickRay(UITouches::LastPosition() / screen)
                                      : std::nullopt;
    const ClientSpiritMagicArrayData* slot = pos ? ClientSpirit::Singleton().SlotAt(*pos) : nullptr;
    btnRootObj->SetActive(false);
    if (!slot)
        return;
    ShowList(false); // It was open for another slot.
    if (slot->IsLocked)
        return LockedPos(slot->Pos);
    // Must be set before the list or the buttons appear, because OnChangeSpirit later sends its
    // request for this slot.
    m_tempClickPos = slot->Pos;
    if (slot->SpiritSingleID.empty())
        return ShowList(true);
    // PlaceOf gives fractions, and subtracting 0.5 moves the origin to the centre: (0.75, 0.5) on
    // a root of 1280 x 720 gives (320, 0).
    const Vec2 place = (m_magicCtrl->PlaceOf(slot->Pos) - 0.5f) * UIRoot::Current()->Size();
    btnRootObj->SetLocalPosition(Vec3(place, 0));
    btnRootObj->SetActive(true);
}

void UI_SpiritMagicArray::LockedPos(u8 pos)
{
    const u32 price = ClientSpirit::Singleton().GetMagicArrayUnlockPrices();
    const auto unlock = [pos, price] {
        // The gems are counted when the player agrees, not when the question appears, and the
        // request is sent only if they suffice.
        if (Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, price))
            ClientSpirit::Singleton().SendMsgMagicArrayUnlock(pos);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("解锁该阵眼需要消耗{0}钻石，是否确定解锁？"), price), m_shown(unlock));
}

void UI_SpiritMagicArray::OnChangeSpirit(const std::string& spiritID)
{
    if (CheckCanChangeMagicArrayPos())
        ClientSpirit::Singleton().SendMsgMagicArrayReplace(m_tempClickPos, spiritID);
}

void UI_SpiritMagicArray::OnUnlockRes(ESpriteMagicArrayUnlockRes result)
{
    TellResult(result);
    // Reads the slots from the model again, so after a refusal a slot that is still locked there
    // stays locked on the stage.
    RefreshSlots();
}

void UI_SpiritMagicArray::OnReplacePosRes(ESpriteMagicArrayReplaceRes result)
{
    if (result != ESpriteMagicArrayReplaceRes())
        return TellResult(result);
    RefreshSlots();
    m_listMagicArraySpirit.Each([](UI_Cell_MagicArraySpirit& cell, int) { cell.UpdateState(); });
    RefreshTotalCrit();
    // A change of spirits can make the array valid or not, so the state is worked out anew; this
    // also closes the list.
    RefreshCDTime();
}

void UI_SpiritMagicArray::OnLaunchRes(ESpriteMagicArrayReceiveRes result, const std::vector<u16>& magicIDs)
{
    if (result != ESpriteMagicArrayReceiveRes())
        return TellResult(result);
    // Stays hidden during the effect and the reward window, until RefreshCDTime shows it again.
    launchRoot->SetActive(false);
    m_shown.Run(ShowMade(magicIDs, UnseenRewards(GiftsOf<Config_t_spirit_magic>(magicIDs))));
}

// Both parameters are taken by value because the coroutine goes on after the handler that started
// it has returned.
Task<> UI_SpiritMagicArray::ShowMade(std::vector<u16> magicIDs, UnseenRewards gifts)
{
    EmptyMask mask;
    bool isOver = false;
    // Declared after isOver and so destroyed before it: the callback bound to it writes to that
    // local and must not outlast it.
    Lifetime effect;
    m_magicCtrl->ShowGetRewardEffect(effect([&isOver] { isOver = true; }));
    co_await Until([&] { return isOver; });
    mask.End();
    // The returned gifts are not needed, since the reward window is filled from magicIDs; the call
    // only marks the moment at which they are shown.
    gifts.Take();
    rewardWnd->Show(magicIDs, m_shown([this] {
        m_magicCtrl->HideGetRewardEffect();
        RefreshCDTime();
    }));
}

void UI_SpiritMagicArray::OnClickBtnClose() { Close(); }

} // namespace Modules::UI
