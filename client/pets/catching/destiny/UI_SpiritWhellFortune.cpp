/*
 * Runs the wheel from the start button to the boxes or the dance. The server decides between angel
 * and demon and says how many spins are left; the client only draws a fitting slot and turns the
 * pointer to it. When the pointer stops, an angel opens its boxes, while a demon leads to an
 * offer, or straight to the witch if no spin is left. The dance replaces this window, and a later
 * opening with isDanceBack set goes directly to the demon's boxes.
 */
#include "client/pets/catching/destiny/UI_SpiritWhellFortune.h"

#include "client/assets/AssetItems.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/catching/SpiritGames.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/room/scene/RoomModule.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/CurrencyInText.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_SpiritWhellFortune, ui_spirit_whell_fortune, ui_spirit)
WINDOW(UI_WhellFortuneHelpWnd, ui_spirit_whell_fortune_help, ui_spirit)

namespace {

// Twelve slots of 30 degrees make the full circle, so the angle and the number of sprites must
// change together.
constexpr float kSlotAngle = 30, kSpinSeconds = 4;
constexpr int maxRollingCount = 8;

} // namespace

void UI_SpiritWhellFortune::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    btnStart->OnClick(m_life([] { ClientSpirit::Singleton().SendMsgDestinyRandom(); }));
    btnClose->OnClick({this, &UI_SpiritWhellFortune::Close});
    // Only the pointer reports the end of a spin, as both tweens last equally long. The follow-up
    // runs under m_shown, because it waits and then opens other things.
    rotatByPointer->m_onFinished.Set(m_life([this] { m_shown.Run(OnFinishRotate()); }));
    for (int slot = 0; slot < spArray.size(); ++slot)
        ShowSlot(slot, false);
}

void UI_SpiritWhellFortune::RegisterMessage()
{
    QVFullScreenWnd::RegisterMessage();
    Messenger::AddListener(ClientSpirit::Str_DoDestinyRandomRes, {m_shown, this, &UI_SpiritWhellFortune::OnDoDestinyRandomRes});
    Messenger::AddListener(ClientSpirit::Str_OnChallengeWitchRes, {m_shown, this, &UI_SpiritWhellFortune::OnChallengeWitchRes});
}

void UI_SpiritWhellFortune::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    SpiritCatch::KeepDuring(m_shown);
    greyRoot->SetActive(false);
    startRoot->SetActive(true);
    SetReadyShow(false);
    // The count starts afresh before the loads that raise it are requested.
    m_pictures = 0;
    const Callback<> onLoaded{this, &UI_SpiritWhellFortune::OnLoaded};
    m_bgAsset.Show(*txBG, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "SpiritBG_1"), onLoaded);
    m_whellBgAsset1.Show(*txWhellBG1, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "SpiritBG_2"), onLoaded);
    m_whellBgAsset2.Show(*txWhellBG2, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "SpiritBG_3"), onLoaded);
    if (const auto* data = wndData.Get<WhellFortuneParame>(); data && data->isDanceBack)
        OpenBoxes(*m_demonBoxes);
}

void UI_SpiritWhellFortune::OnLoaded()
{
    // The number must match the loads that OnShowWnd starts with this callback; otherwise the
    // window would show too early or not at all.
    if (++m_pictures == 3)
        SetReadyShow(true);
}

void UI_SpiritWhellFortune::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    for (ImageSlot* picture : {&m_bgAsset, &m_whellBgAsset1, &m_whellBgAsset2})
        picture->Clear();
    m_angelBoxes->OnHideWnd();
    m_demonBoxes->OnHideWnd();
}

// The angel and demon panels are separate types, hence the template. Either one closes the whole
// window when its boxes are finished.
template <class Panel>
void UI_SpiritWhellFortune::OpenBoxes(Panel& panel)
{
    wheelRoot->SetActive(false);
    panel.OnShow({this, &UI_SpiritWhellFortune::Close});
}

void UI_SpiritWhellFortune::ShowSlot(int slot, bool isLit)
{
    // Slot 3 when lit is tianshi_2, and slot 4 when unlit is emo_1.
    spArray[slot].SetSprite(Format("{0}_{1}", slot % 2 == 1 ? "tianshi" : "emo", isLit ? 2 : 1));
}

// ---- A spin

void UI_SpiritWhellFortune::OnDoDestinyRandomRes(const GameMsg_S2C_Sprite_DestinyRandomRes& msg)
{
    if (msg.m_nRes != ESpriteDestinyRandomRes::ESpriteDestinyRandomRes_Success) {
        TellResult(TextOf(msg.m_nRes), Tell::Box);
        return Close();
    }
    m_isAngel = msg.m_bAngel;
    m_leftCount = msg.m_nLeftCount;
    m_spinMask = Hold<EmptyMask>(ActiveLife()); // Below a page the wheel stands still.
    greyRoot->SetActive(true);
    startRoot->SetActive(false);
    // This puts out the slot of the previous spin, and must happen before RotateWhell overwrites
    // m_stopIndex.
    ShowSlot(m_stopIndex, false);
    RotateWhell();
}

/* static */ float UI_SpiritWhellFortune::DrawTurn(int slot, float pointerAngle)
{
    // For slot 3 the edge is 75, so the draw lies between 76 and 104; the margin of one degree
    // keeps the pointer off the borders. Adding the pointer's present angle first undoes it: from
    // 40, a draw of 90 gives 90 + 2880 + 40 = 3010, and 40 - 3010 leaves the pointer 90 degrees
    // clockwise from the top.
    const float edge = kSlotAngle * static_cast<float>(slot) - kSlotAngle / 2;
    return Random::Range(edge + 1, edge + kSlotAngle - 1) + maxRollingCount * 360 + pointerAngle;
}

/// The pointer turns clockwise, and the wheel half as far the other way.
void UI_SpiritWhellFortune::RotateWhell()
{
    // The flag counts as 0 or 1 and sets the parity: a draw of 4 gives slot 9 for an angel and
    // slot 8 for a demon.
    m_stopIndex = 2 * Random::Range(0, spArray.size() / 2) + m_isAngel;
    const auto turn = [](TweenRotation& tween, float degrees) {
        // Starting from the present angle avoids a jump at the beginning of a second spin.
        tween.m_from = {0, 0, tween.Object().LocalAngles().z};
        tween.m_to = tween.m_from + Vec3(0, 0, degrees);
        tween.m_duration = kSpinSeconds;
        tween.PlayForward();
        // A tween that has already run stands at its end, so it is rewound to play in full.
        tween.ResetToBeginning();
    };
    const float stopAngle = DrawTurn(m_stopIndex, rotatByPointer->Object().LocalAngles().z);
    turn(*rotatByWhell, stopAngle / 2);
    turn(*rotatByPointer, -stopAngle);
    AudioManager::PlayAudio(AudioDefine::Effect_WishingWellLight, eAudioChannel::Sound_UI);
}

Task<> UI_SpiritWhellFortune::OnFinishRotate()
{
    greyRoot->SetActive(false);
    ShowSlot(m_stopIndex, true);
    AudioManager::PlayAudio(m_isAngel ? "complete" : AudioDefine::Effect_BossSkill, eAudioChannel::Sound_UI);
    co_await Seconds(1);
    // The mask stays through the pause, so that nothing can be pressed while the lit slot is
    // shown. It goes before the next page needs the player's input.
    m_spinMask.reset();
    if (m_isAngel)
        OpenBoxes(*m_angelBoxes);
    else if (m_leftCount < 1)
        GoChallenge();
    else
        UIManager::Open(UIFlag::ui_spirit_whell_fortune_help,
            {.data = Ref<UI_SpiritWhellFortune>(this), .previous = UIFlag::ui_spirit_whell_fortune});
}

// ---- A demon

void UI_SpiritWhellFortune::BeginChallenge()
{
    // Agreeing to pay does not spin the wheel; it brings back the start button, and the next press
    // sends the request. A player who cannot or will not pay has to dance.
    PayForTry(TryPrice(SundryType::WheelPrice, 0), m_shown([this] { startRoot->SetActive(true); }),
        {m_shown, this, &UI_SpiritWhellFortune::GoChallenge});
}

void UI_SpiritWhellFortune::GoChallenge() { ClientSpirit::Singleton().SendMsgChallengeWitch(); }

void UI_SpiritWhellFortune::OnChallengeWitchRes(const GameMsg_S2C_Sprite_ChallengeWitchRes& msg)
{
    if (msg.m_nRes != ESpriteChallengeWitchRes::ESpriteChallengeWitchRes_Success) {
        TellResult(TextOf(msg.m_nRes), Tell::Box);
        return Close();
    }
    const std::shared_ptr<SpiritCatch> present = SpiritCatch::Current(); // This window closes with the room.
    AppInterface::GetRoomModule().QuitRoom();
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetDanceModule().StartDance(eDanceGameMode::SpiritChallengeWith, Dance::DanceParameter());
}

void UI_WhellFortuneHelpWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    if (const auto* wheel = wndData.Get<Ref<UI_SpiritWhellFortune>>())
        m_whellWnd = *wheel;
    // The same row and index as in BeginChallenge, so that the offer names the price that is
    // checked later.
    const TryPrice price(SundryType::WheelPrice, 0);
    const std::string offer = Localization::Get(
        "[565656]命运之轮指向魔女，您需要与魔女进行斗舞，[ff517a]斗舞胜利方可获得魔女的宝箱[-]。您也可以支付[ff517a]{0}####[-]进行"
        "[ff517a]改运[-]，改运之后命运之轮再度旋转，您将有机会直接获取[ff517a]天使的宝箱。[-]");
    ShowWithCurrency(*lblContent, Format(offer, price.m_amount), *spCurrency, price.m_currency, {23, 0});
}

// Closing the offer without a choice gives up the wheel too, and with it the wheel's hold on the
// try.
void UI_WhellFortuneHelpWnd::OnClickBtnTopClose()
{
    CloseWnd();
    if (m_whellWnd)
        m_whellWnd->Close();
}

// The buttons are not what their handlers suggest: this one stands for the paid spin, and OK for
// the dance.
void UI_WhellFortuneHelpWnd::OnClickCannel()
{
    CloseWnd();
    if (m_whellWnd)
        m_whellWnd->BeginChallenge();
}

void UI_WhellFortuneHelpWnd::OnClickBtnOk()
{
    CloseWnd();
    if (m_whellWnd)
        m_whellWnd->GoChallenge();
}

} // namespace Modules::UI
