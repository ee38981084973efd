/*
 * Lets the player pick one of three eggs, pays for one or ten hatchings with coins and shows what
 * came out. A request goes from CallHatchEgg to the server; the answer returns as a message to
 * OnHatchRes, which runs the effect and then opens the reward window. Closing that window puts the
 * chosen egg's light and the background back. The choice of egg and of the burst lives in
 * HatchChoice, outside the window, so it is still there when the window is opened again.
 */
#include "client/assets/EffectNameDefine.h"
#include "client/config/items/ItemTables.h"
#include "client/items/currencies/UI_BuyCoinWnd.h"
#include "client/items/packs/previews/RewardListWindows.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/pets/spirits/workshop/SpiritGifts.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// What the player chose last. It lasts until the program ends.
struct HatchChoice : CSingleton<HatchChoice> {
    bool isShowAnim = true; // The burst is played.
    // Counts from 0, so the first choice is the second of the three eggs. The same number selects
    // the rows of the hatch table and goes to the server, so the order of the egg widgets must
    // match both.
    int nearIndex = 1; // The egg.
};

/// Eggs from which spirits hatch, one or ten at a time.
class UI_SpiritHatchEggs : public QVFullScreenWnd {
    WIDGET(UIButton, btnClose);
    WIDGET(UIButton, btnOne);
    WIDGET(UIButton, btnTen);
    WIDGET(UIButton, rewardPreviewBtn);
    WIDGET(UIButton, btnYangcheng);
    WIDGET(UIButton, btnZhenfa);
    WIDGET(UIButton, btnDuihuan);
    WIDGETS(SceneObject, typeBtnArray, 3);
    WIDGETS(SceneObject, m_selected, 3); // The light below the chosen egg.
    WIDGETS(TweenRotation, m_shaking, 3);
    WIDGET(SceneObject, grayBg);
    WIDGET(SceneObject, m_AnimBtn);
    WIDGET(SceneObject, m_AnimSelectBtn); // The burst is skipped.

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void SelectWanted(const UIWndData& wndData);
    void EggSelected(int index);
    void CallHatchEgg(ESpriteHatchType type);
    void OnHatchRes(ESpriteHatchRes result, const std::vector<u16>& hatchIDs);
    Task<> ShowHatchEggEffect(UnseenRewards gifts);
    void OnRewardWndClose();
    void OnClickJump(UIFlag window);
    void OnClickBtnClose();

    EffectSlot m_boom;
};
WINDOW(UI_SpiritHatchEggs, ui_spirit_hatch_eggs, ui_spirit)

void UI_SpiritHatchEggs::InitWndOnAwake()
{
    using enum UIFlag;
    btnClose->OnClick({this, &UI_SpiritHatchEggs::OnClickBtnClose});
    btnOne->OnClick(m_life([this] { CallHatchEgg(ESpriteHatchType::ESpriteHatchType_Once); }));
    btnTen->OnClick(m_life([this] { CallHatchEgg(ESpriteHatchType::ESpriteHatchType_Ten); }));
    btnYangcheng->OnClick(m_life([this] { OnClickJump(ui_spirit_cultivate); }));
    btnZhenfa->OnClick(m_life([this] { OnClickJump(ui_spirit_magic_array); }));
    btnDuihuan->OnClick(m_life([this] { OnClickJump(ui_spirit_exchange); }));
    rewardPreviewBtn->OnClick([] {
        // The egg is read at the moment of the click, so the preview follows the current choice.
        UI_ConstellationWatchRewardsWnd::Create(Config_t_spirit_hatch::Singleton().RowsWhere(
            [](const Item_t_spirit_hatch& row) { return row.f_SpiritEgg == HatchChoice::Singleton().nearIndex; }));
    });
    engine::OnClick(*m_AnimBtn, m_life([this] {
        bool& isShown = HatchChoice::Singleton().isShowAnim;
        isShown = !isShown;
        // The mark means "skip", so it is active exactly when isShowAnim is false.
        m_AnimSelectBtn->SetActive(!isShown);
    }));
    // The index is captured by value; by reference, the handlers would refer to a loop variable
    // that is gone by the time of a click.
    for (int i = 0; i < typeBtnArray.size(); ++i)
        engine::OnClick(typeBtnArray[i], m_life([this, i] { EggSelected(i); }));
}

void UI_SpiritHatchEggs::RegisterMessage()
{
    Messenger::AddListener(ClientSpirit::Str_OnSpiritHatchRes, {m_shown, this, &UI_SpiritHatchEggs::OnHatchRes});
}

void UI_SpiritHatchEggs::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // OnHideWnd leaves the dark background as it is, so a window hidden in the middle of a
    // hatching would otherwise reappear with it.
    grayBg->SetActive(false);
    m_AnimSelectBtn->SetActive(!HatchChoice::Singleton().isShowAnim);
    SelectWanted(wndData);
}

void UI_SpiritHatchEggs::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    SelectWanted(wndData);
}

void UI_SpiritHatchEggs::SelectWanted(const UIWndData& wndData)
{
    // The opener may pass an egg number. A missing number becomes -1 and, like 3 or more, falls
    // back to the remembered egg, while 0 to 2 are taken as they are.
    const int wanted = wndData.Number<i32>().value_or(-1);
    EggSelected(wanted >= 0 && wanted < typeBtnArray.size() ? wanted : HatchChoice::Singleton().nearIndex);
}

void UI_SpiritHatchEggs::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // The burst is normally cleared when the reward window closes, which may not have happened yet
    // when this window is hidden.
    m_boom.Clear();
}

void UI_SpiritHatchEggs::EggSelected(int index)
{
    // Stored first, because the hatch request, the preview and the restoring after the rewards
    // read the choice from here and not from the widgets.
    HatchChoice::Singleton().nearIndex = index;
    for (int i = 0; i < typeBtnArray.size(); ++i) {
        // Light, shaking and full size go together: with index 2, eggs 0 and 1 are dark, still and
        // at 0.8 of their size.
        m_selected[i].SetActive(i == index);
        m_shaking[i].SetEnabled(i == index);
        typeBtnArray[i].SetLocalScale(Vec3(i == index ? 1 : 0.8f));
    }
}

void UI_SpiritHatchEggs::CallHatchEgg(ESpriteHatchType type)
{
    // The price is a number of coins and does not depend on the egg.
    const u32 price = type == ESpriteHatchType::ESpriteHatchType_Ten ? 10 : 1;
    const Row<Item_t_item> coin =
        Config_t_item::Singleton().GetConfig(Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::SpriteHatchCoin));
    if (!coin)
        return TellKey("未知错误，请重试", Tell::Tip);
    // With 9 coins a single hatching is sent, but ten hatchings are not, as 9 is less than 10; the
    // player is then asked whether to buy, and the offer is made for 10.
    if (ClientItem::Singleton().GetItemAllCount(coin->f_ItemID) >= price)
        return ClientSpirit::Singleton().SendMsgHatch(type, static_cast<u8>(HatchChoice::Singleton().nearIndex));
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("啊哦！您的{0}好像不够用了呢！是否现在就购买呢！"), coin->f_Name()),
        m_shown([price] { UI_BuyCoinWnd::Offer(eConsumeItemType::SpriteHatchCoin, price); }));
}

void UI_SpiritHatchEggs::OnHatchRes(ESpriteHatchRes result, const std::vector<u16>& hatchIDs)
{
    // The value-initialised result, zero, means success. On any other result nothing is shown but
    // the message, and the egg stays as it was.
    if (result != ESpriteHatchRes())
        return TellResult(result);
    Messenger::Broadcast(ClientItem::Str_OnRefreshSpriteHatchCoin);
    m_shown.Run(ShowHatchEggEffect(UnseenRewards(GiftsOf<Config_t_spirit_hatch>(hatchIDs))));
}

Task<> UI_SpiritHatchEggs::ShowHatchEggEffect(UnseenRewards gifts)
{
    constexpr float kShaking = 4.2f, kBursting = 0.8f, kDark = 0.3f;
    grayBg->SetActive(true);
    // Without the burst the rewards open at once over the dark background.
    if (HatchChoice::Singleton().isShowAnim) {
        // The mask lives to the end of this block, so it covers the waits of 4.2 + 0.8 + 0.3 = 5.3
        // seconds and is gone before the reward window is created.
        const EmptyMask mask;
        // A copy, so that the steps after each wait act on the same egg even if OnAskedAgain has
        // changed the choice meanwhile.
        const int egg = HatchChoice::Singleton().nearIndex;
        // A shorter duration makes the egg shake faster; the slower 1.1 is set again as soon as
        // the burst begins.
        m_shaking[egg].m_duration = 0.06f;
        co_await Seconds(kShaking);
        m_shaking[egg].m_duration = 1.1f;
        m_boom.Show("ui", EffectNameDefine::UI_Spirit_Boom, typeBtnArray[egg]);
        co_await Seconds(kBursting);
        m_selected[egg].SetActive(false);
        co_await Seconds(kDark);
    }
    UI_ItemRewardWnd::Create(gifts.Take(), {m_shown, this, &UI_SpiritHatchEggs::OnRewardWndClose});
}

void UI_SpiritHatchEggs::OnRewardWndClose()
{
    // Undoes what the effect left behind. When the burst was skipped, the light is already on and
    // only the background has to change.
    m_selected[HatchChoice::Singleton().nearIndex].SetActive(true);
    m_boom.Clear();
    grayBg->SetActive(false);
}

void UI_SpiritHatchEggs::OnClickJump(UIFlag window) { UIManager::Open(window, {.previous = UIFlag::ui_spirit_hatch_eggs}); }

void UI_SpiritHatchEggs::OnClickBtnClose()
{
    // Read before Close, while this window still knows where it was opened from. Only the three
    // windows named below are opened again; from elsewhere, closing is enough.
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_spirit || previous == UIFlag::ui_guide_growth || previous == UIFlag::ui_newflash)
        UIManager::Open(previous);
}

} // namespace Modules::UI
