/*
 * Puts the ceremony's messages on the screen and sends the player's clicks back as messages. The
 * window starts with its pieces hidden, and the handlers bound in RegisterMessage bring them up as
 * the course reaches them. Two countdowns, for the petals and for the vow, tick once a second
 * through CountSaHua and CountYesIDo, while Pop shows a speech bubble for a moment. The end brings
 * the share panel and the button that asks to return to the room.
 */
#include "client/social/couples/MarryCommonDef.h"
#include "client/social/wedding/WeddingEvents.h"
#include "client/sound/AudioManager.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/views/share/UI_CommonShareWnd.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The overlay of the ceremony: the words of the priest and the couple, the guests' petals and the wedding photo.
class UI_WeddingWnd : public QVNormalWnd {
    WIDGET(UIButton, btnSaHua);
    WIDGET(UILabel, lblSaHua);
    WIDGET(UIButton, btnYesIDo);
    WIDGET(UILabel, lblYesIDo);
    WIDGET(UIFollow3DPosition, xinLangYesIDo);
    WIDGET(UIFollow3DPosition, xinNiangYesIDo);
    WIDGET(UIFollow3DPosition, muShiDialogObj);
    WIDGET(UILabel, lblMushiDialog);
    WIDGET(SceneObject, photoRoot);
    WIDGET(UITexture, txPhoto);
    WIDGET(UIButton, btnReturn);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void OnShowBtnSaHua(i32 time);
    void CountSaHua();
    void OnClickBtnSaHua();
    void OnShowBtnYesIDo(Sex_Type sexType, bool isShowBtn, Camera* targetCa, SceneObject* targetTrans);
    void CountYesIDo();
    void OnShowMuShiAskDialog(
        const std::string& playerName, Sex_Type sexType, bool isXinLang, Camera* targetCa, SceneObject* targetTrans);
    void Say(const std::string& text);
    void OnShowPhotoGraph(Camera* weddingCa);
    void OnEndWedding();
    static void Pop(UIFollow3DPosition& bubble, float seconds);

    i32 m_sahuaCDTime = 0, m_yesIDoCDTime = 0; // Seconds that are left.
    double m_intervalTime = 0; // When the last petals were thrown.
    Ref<UIFollow3DPosition> m_showObj; // The bubble of the partner who answers.
};
WINDOW(UI_WeddingWnd, ui_wedding)

void UI_WeddingWnd::InitWndOnAwake()
{
    btnSaHua->OnClick({this, &UI_WeddingWnd::OnClickBtnSaHua});
    // The click only hides the button. CountYesIDo goes on, so the bubble appears at the same
    // moment whether or not the player has clicked.
    btnYesIDo->OnClick(m_life([this] { btnYesIDo->Object().SetActive(false); }));
    btnReturn->OnClick([] { Messenger::Broadcast(MessengerEventDef::WeddingReturnToRoom); });
}

void UI_WeddingWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    Messenger::AddListener(OnShowWeddingBtnSaHua, {m_shown, this, &UI_WeddingWnd::OnShowBtnSaHua});
    Messenger::AddListener(OnShowWeddingBtnYesIDo, {m_shown, this, &UI_WeddingWnd::OnShowBtnYesIDo});
    Messenger::AddListener(OnShowMushiAskDialog, {m_shown, this, &UI_WeddingWnd::OnShowMuShiAskDialog});
    Messenger::AddListener(OnShowMushiEndDialog, m_shown([this] {
        Say(Localization::Get("[000000]好，我以圣灵、圣父、圣子的名义宣布：新郎新娘结为夫妻。"
                              "现在，新郎可以亲吻新娘了。[-]"));
    }));
    Messenger::AddListener(OnShowWeddingPhotoGraph, {m_shown, this, &UI_WeddingWnd::OnShowPhotoGraph});
    Messenger::AddListener(OnWeddingEnd, {m_shown, this, &UI_WeddingWnd::OnEndWedding});
}

void UI_WeddingWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    for (SceneObject* object : {&btnReturn->Object(), &btnSaHua->Object(), &btnYesIDo->Object(), &muShiDialogObj->Object(),
             &xinLangYesIDo->Object(), &xinNiangYesIDo->Object(), photoRoot.Get()})
        object->SetActive(false);
}

void UI_WeddingWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Lets go of the photo's texture, which is as high as the screen, instead of holding it while
    // the window is hidden.
    txPhoto->SetTexture(nullptr);
}

/* static */ void UI_WeddingWnd::Pop(UIFollow3DPosition& bubble, float seconds)
{
    const Ref<SceneObject> object(&bubble.Object());
    // The callback goes through the bubble's own life, so it does not run after the bubble is
    // gone.
    const Callback<> hide = bubble.GetLife()([object] { object->SetActive(false); });
    object->SetActive(true);
    // Puts the bubble at its target at once; otherwise it might show for a frame where it stood
    // last.
    bubble.QuickUpdate();
    if (TweenScale* tween = object->GetBelow<TweenScale>(Inactive::Include)) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
    After(seconds, hide);
}

// ---- Petals

void UI_WeddingWnd::OnShowBtnSaHua(i32 time)
{
    // The first count runs at once, so a time of 1 would end before it began.
    if (time <= 1)
        return;
    const Callback<> count{m_shown, this, &UI_WeddingWnd::CountSaHua};
    // A countdown may still be running from an earlier message. Two of them would take two seconds
    // off at each tick.
    Cancel(count);
    m_sahuaCDTime = time;
    btnSaHua->Object().SetActive(true);
    // Counts once right away to write the label. With 12 the player first reads 11, and the button
    // goes at the eleventh tick, after 11 seconds.
    CountSaHua();
    Every(1, 1, count);
}

void UI_WeddingWnd::CountSaHua()
{
    if (--m_sahuaCDTime > 0)
        return lblSaHua->SetText(Format(Localization::Get("撒花（{0}）"), m_sahuaCDTime));
    // The callback is built anew from the same parts, by which Cancel finds the running one.
    Cancel({m_shown, this, &UI_WeddingWnd::CountSaHua});
    btnSaHua->Object().SetActive(false);
}

void UI_WeddingWnd::OnClickBtnSaHua()
{
    constexpr double kPause = 1;
    // Petals thrown at 20.0 seconds block clicks up to and including 21.0.
    if (Clock::SinceStart() <= m_intervalTime + kPause)
        return;
    m_intervalTime = Clock::SinceStart();
    Messenger::Broadcast(MessengerEventDef::OnPlaySelfPlayerSaHua);
}

// ---- The vows

void UI_WeddingWnd::OnShowBtnYesIDo(Sex_Type sexType, bool isShowBtn, Camera* targetCa, SceneObject* targetTrans)
{
    constexpr i32 kSecondsToAnswer = 4;
    const Callback<> count{m_shown, this, &UI_WeddingWnd::CountYesIDo};
    Cancel(count);
    m_showObj = sexType == Sex_Type::Boy ? xinLangYesIDo.Get() : xinNiangYesIDo.Get();
    m_showObj->targetCa = targetCa;
    m_showObj->targetTrans = targetTrans;
    m_showObj->offsetPos = {0.3f, 0.05f, 0};
    m_yesIDoCDTime = kSecondsToAnswer;
    // The guests and the other partner see no button, but the count runs for them too, since its
    // end shows the bubble.
    btnYesIDo->Object().SetActive(isShowBtn);
    // The label reads 3 at once, then 2 and 1; at the third tick the button goes and the bubble
    // appears.
    CountYesIDo();
    Every(1, 1, count);
}

void UI_WeddingWnd::CountYesIDo()
{
    if (--m_yesIDoCDTime > 0)
        return lblYesIDo->SetText(Format(Localization::Get("我愿意（{0}）"), m_yesIDoCDTime));
    Cancel({m_shown, this, &UI_WeddingWnd::CountYesIDo});
    btnYesIDo->Object().SetActive(false);
    if (m_showObj)
        Pop(*m_showObj, 1.5f);
}

void UI_WeddingWnd::OnShowMuShiAskDialog(
    const std::string& playerName, Sex_Type sexType, bool isXinLang, Camera* targetCa, SceneObject* targetTrans)
{
    muShiDialogObj->targetCa = targetCa;
    muShiDialogObj->targetTrans = targetTrans;
    muShiDialogObj->offsetPos = {0, 0.9f, 0};
    // The name and the sex describe the partner to be married, while isXinLang tells who is asked:
    // true picks the words for the groom.
    Say(Format(Localization::Get(isXinLang ? "[000000]你愿意娶{0}吗？至死不渝。[-]" : "[000000]你愿意嫁{0}吗？至死不渝。[-]"),
        MarryCommonDef::GetLoverColorName(PlainText(playerName), static_cast<u8>(sexType))));
}

void UI_WeddingWnd::Say(const std::string& text)
{
    lblMushiDialog->SetText(text);
    Pop(*muShiDialogObj, 2);
}

// ---- The photo and the end

/// The photo shows what the ceremony's camera sees, without the interface.
void UI_WeddingWnd::OnShowPhotoGraph(Camera* weddingCa)
{
    if (!weddingCa)
        return;
    const int height = Screen::Height(); // On every screen the photo has the shape of its frame.
    // A frame of 800 by 600 on a screen 1080 high gives a photo of 1440 by 1080.
    const Shared<Texture> photo = Texture::Target(height * txPhoto->m_width / txPhoto->m_height, height);
    // The camera draws one picture into the texture. Taking the target away again sends its later
    // pictures back to the screen.
    weddingCa->SetTarget(photo);
    weddingCa->Render();
    weddingCa->SetTarget(nullptr);
    txPhoto->SetTexture(photo);
    AudioManager::PlayAudio("photograph", eAudioChannel::Sound_UI);
    photoRoot->SetActive(true);
    for (UITweener* tween : photoRoot->AllBelow<UITweener>(Inactive::Include)) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

void UI_WeddingWnd::OnEndWedding()
{
    UI_CommonShareWnd::CreateUI(m_shown, UIFlag::ui_wedding);
    btnReturn->Object().SetActive(true);
}

} // namespace Modules::UI
