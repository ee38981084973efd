/*
 * Takes the player from a game's rules into the game. The OK button makes sure of a ball and asks
 * the server for the try; permission then opens the window of the chosen game. The ordeal takes a
 * longer way: a second request, then the answer that starts a dance, and only then is the room
 * left. A refusal at any of these steps is shown and closes the window.
 */
#include "client/pets/catching/UI_SpiritGameHelpWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/catching/ordeal/SpiritOrdealDance.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_SpiritGameHelpWnd, ui_spirit_game_help, ui_spirit)

// ---- Balls

/* static */ u32 SpiritBalls::ItemID() { return Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::SpriteBall); }
/* static */ u32 SpiritBalls::Count() { return ClientItem::Singleton().GetItemAllCount(ItemID()); }

/* static */ void SpiritBalls::CheckOrTurnBuy(const Callback<>& then)
{
    if (Count() > 0)
        return then();
    // The purchase window is given the action to run later. Cancelling the box leads nowhere, so
    // the action is dropped.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("精灵球的数量不足，是否购买？"),
        ClientItem::Singleton().GetLife()([then] { UI_QuickBuyWnd::CreateWnd(ItemID(), 1, then); }));
}

// ---- The window

void UI_SpiritGameHelpWnd::RegisterMessage()
{
    // The listeners are tied to m_shown, because these answers concern the window only while it is
    // on screen.
    Messenger::AddListener(ClientSpirit::Str_OnSpriteCatchRes, {m_shown, this, &UI_SpiritGameHelpWnd::OnSpiritCatchRes});
    Messenger::AddListener(ClientSpirit::Str_DoTestRes, {m_shown, this, &UI_SpiritGameHelpWnd::OnDoTestRes});
    Messenger::AddListener(ClientRoom::str_CallbackRequestToStartRes, {m_shown, this, &UI_SpiritGameHelpWnd::OnStartDanceRes});
    Messenger::AddListener(ClientItem::Str_OnRefreshSpiritBall, {m_shown, this, &UI_SpiritGameHelpWnd::RefreshSpiritBalls});
}

void UI_SpiritGameHelpWnd::OnShowWnd(const UIWndData& wndData)
{
    static constexpr std::string_view kTitles[] = {"精灵乐透规则", "精灵赛跑规则", "精灵的考验规则", "命运之轮规则"};
    UI_PopupWnd::OnShowWnd(wndData);
    if (const SpiritGameExData* data = wndData.Get<SpiritGameExData>())
        m_gameExData = *data;
    // The number indexes the titles, whose order must follow the enum. As unsigned, a negative
    // value becomes huge and fails the bounds check too. A game past the list keeps the title that
    // the label has.
    const auto game = static_cast<u32>(m_gameExData.gameModel);
    if (game < std::size(kTitles))
        lblTitle->SetKey(kTitles[game]);
    // The number is also part of the asset names: game 2 uses SpiritGameRules_2 and
    // SpiritGameHelp_2.
    lblRules->SetKey(Format("SpiritGameRules_{0}", game));
    m_bgAsset.Show(*txBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "BG_Common"));
    m_helpAsset.Show(
        *txHelp, New<ImageAssetItem>(TextureFolders::Str_SpiritImageTxFolderName, Format("SpiritGameHelp_{0}", game)));
    RefreshSpiritBalls();
}

void UI_SpiritGameHelpWnd::OnHideWnd()
{
    UI_PopupWnd::OnHideWnd();
    m_bgAsset.Clear();
    m_helpAsset.Clear();
}

// A try needs one ball, so a player with five sees 1/5.
void UI_SpiritGameHelpWnd::RefreshSpiritBalls() { lblSpiritBallCount->SetText(Format("1/{0}", SpiritBalls::Count())); }

void UI_SpiritGameHelpWnd::OnClickBtnOk()
{
    // Buying a ball takes time, and the request must not go out if the window has been hidden
    // meanwhile.
    SpiritBalls::CheckOrTurnBuy(m_shown([this] { ClientSpirit::Singleton().SendMsgSpiritCatch(m_gameExData.spiritPoint); }));
}

void UI_SpiritGameHelpWnd::Refuse(std::string_view reason)
{
    TellResult(reason, Tell::Box);
    Close();
}

void UI_SpiritGameHelpWnd::OnSpiritCatchRes(ESpriteCatchRes res)
{
    using enum UIFlag;
    if (res != ESpriteCatchRes::ESpriteCatchRes_Success)
        return Refuse(TextOf(res));
    // From here the window itself holds the try. The ordeal needs this, as the window stays open
    // for further answers.
    SpiritCatch::KeepDuring(m_shown);
    switch (m_gameExData.gameModel) {
    case eSpiritCatchType::SlotMachine: return OpenGame(ui_spirit_lottery, m_gameExData.spiritPoint);
    // The data travels as std::any, which keeps the exact type: some games get the u16 point and
    // others the u32 ID. The receiving window has to ask for the same type.
    case eSpiritCatchType::SportsMeeting: return OpenGame(ui_spirit_sports, m_gameExData.spiritID);
    case eSpiritCatchType::Test: return ClientSpirit::Singleton().SendMsgDoTest();
    case eSpiritCatchType::Destiny: return OpenGame(ui_spirit_whell_fortune, WhellFortuneParame{m_gameExData.spiritPoint});
    case eSpiritCatchType::ShootArrow: return OpenGame(ui_qv_qte_shoot_spirit, m_gameExData.spiritID);
    }
}

/// The try lasts while the game's window loads.
void UI_SpiritGameHelpWnd::OpenGame(UIFlag game, std::any data)
{
    // The captured pointer is not read; it bridges the gap between this window's hold and the one
    // that the next window takes. If loading fails, it is released with the callback. The callback
    // is bound to ClientSpirit, since this window closes at once.
    const auto onOpened = [present = SpiritCatch::Current()](const UIWndBase* window) {
        if (!window)
            TellKey("Window_LoadFailed", Tell::Tip);
    };
    UIManager::Open(game,
        {.data = std::move(data), .previous = UIFlag::ui_spirit, .onOpened = ClientSpirit::Singleton().GetLife()(onOpened)});
    Close();
}

// ---- The ordeal, which is a dance

void UI_SpiritGameHelpWnd::OnDoTestRes(const GameMsg_S2C_Sprite_DoTestRes& msg)
{
    // Success needs no action here, because the dance waits for OnStartDanceRes.
    if (msg.m_nRes != ESpriteDoTestRes::ESpriteDoTestRes_Success)
        Refuse(TextOf(msg.m_nRes));
}

void UI_SpiritGameHelpWnd::OnStartDanceRes(ERequestToStartRes res)
{
    if (res != ERequestToStartRes::ERequestToStartRes_Success)
        return Refuse(TextOf(res));
    ClientRoom::Singleton().AllowQuitHalfway(false);
    BeginDance();
}

void UI_SpiritGameHelpWnd::BeginDance()
{
    const std::optional<Dance::DanceParameter> param = Dance::SpiritOrdealDance::Parameter();
    // This is checked before the room is left, so a refused player is still in it.
    if (!param)
        return Refuse("EChangeDanceInfoRes_WrongScene");
    const std::shared_ptr<SpiritCatch> present = SpiritCatch::Current(); // This window closes with the room.
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetRoomModule().QuitRoom();
    AppInterface::GetDanceModule().StartDance(eDanceGameMode::SpiritOrdeal, *param);
}

} // namespace Modules::UI
