/*
 * Presents one lovers' outfit on two dummies. OnShowWnd finds the outfit and loads the pair,
 * OnStanding plays its card once, and FollowProp lends the camera to the prop as soon as that
 * exists. OnFinished returns the view and the touch, and OnHideWnd tidies up when the window
 * closes earlier.
 */
#include "client/social/couples/postures/UI_LoversClothsShowWnd.h"

#include "client/config/SexType.h"
#include "client/config/social/CoupleTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/BoxCollider.h"

namespace Modules::UI {

WINDOW(UI_LoversClothsShowWnd, ui_lovers_cloths_show, common)

/* static */ void UI_LoversClothsShowWnd::CreateUI(u32 index) { UIManager::Open(UIFlag::ui_lovers_cloths_show, {.data = index}); }

void UI_LoversClothsShowWnd::InitWndOnAwake() { btnClose->OnClick({this, &UI_LoversClothsShowWnd::Close}); }

void UI_LoversClothsShowWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Opened without a number, the window shows outfit 1. An index without a row closes it before
    // anything is loaded.
    const Row<Item_t_lovers_intimacy> outfit = Config_t_lovers_intimacy::Singleton().GetConfig(wndData.Number<u32>().value_or(1));
    if (!outfit)
        return Close();
    m_animCard = New<Dance::AnimationCard>(outfit->f_CardID);
    txCtrl->ShowCouple(PreviewHolder::Look::Dummy(Sex_Type::Boy, outfit->maleItemIDs()),
        PreviewHolder::Look::Dummy(Sex_Type::Girl, outfit->femaleItemIDs()),
        {m_shown, this, &UI_LoversClothsShowWnd::OnStanding});
}

/// The finger cannot turn the models while the prop's camera looks at them.
void UI_LoversClothsShowWnd::OnStanding()
{
    txCtrl->Object().Need<BoxCollider>().SetEnabled(false);
    NewPlayer::Player &boy = *txCtrl->Avatar(), &girl = *txCtrl->Partner()->model;
    boy.gameObject->SetPosition(txCtrl->Preview()->allRoot->Position());
    boy.PlayCoupleCardAnim(*m_animCard, &girl, {m_shown, this, &UI_LoversClothsShowWnd::OnFinished});
    m_shown.Run(FollowProp());
}

Task<> UI_LoversClothsShowWnd::FollowProp()
{
    const Ref<NewPlayer::Player> boy(txCtrl->Avatar());
    // The prop can appear later than the card starts. The wait also ends when the boy is gone, and
    // the view then stays as it is.
    co_await Until([&] { return !boy || boy->CardItemObj(); });
    if (boy)
        m_propCamera.Begin(txCtrl->Preview(), *boy->CardItemObj());
}

void UI_LoversClothsShowWnd::OnFinished()
{
    m_propCamera.End();
    txCtrl->Object().Need<BoxCollider>().SetEnabled(true);
    for (NewPlayer::Player* model : {txCtrl->Avatar(), txCtrl->Partner()->model.get()})
        model->PlayIdleAnim();
}

void UI_LoversClothsShowWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Needed when the window closes during the card, as OnFinished then does not come. The camera
    // returns before Clear takes the figures, and the card goes last, because they may be playing
    // it until then.
    m_propCamera.End();
    txCtrl->Clear();
    Retire(std::move(m_animCard));
}

} // namespace Modules::UI
