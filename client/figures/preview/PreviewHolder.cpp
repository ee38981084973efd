/*
 * Loads avatars for a window and swaps them in when they are ready. BeginRequest ends the request
 * before it, the load hands its result to Take, and Take drops the old figures, sets up camera and
 * control, and then runs the changes that waited. Changes go through WhenReady, which queues them
 * during a load and applies them at once afterwards. Cleanup hangs on the end of m_request, so
 * success, failure and replacement share one path.
 */
#include "client/figures/preview/PreviewHolder.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/Framing.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/figures/preview/UIPlayerManager.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITexture.h"

COMPONENT(PreviewHolder)

namespace {

constexpr float kCoupleHalfGap = 0.36f;
constexpr float kMostPixelsPerUnit = 2;

} // namespace

void PreviewHolder::BeginRequest()
{
    // Ending the old request runs its cleanup, which lowers m_isLoading and empties the queue. The
    // flag must therefore be raised after this line.
    m_request.End();
    m_isLoading = true;
    const auto mask = m_isMasked ? std::make_shared<Modules::UI::WaitMask>() : nullptr;
    m_request.AtEnd([this, mask] {
        if (mask)
            mask->End();
        m_isLoading = false;
        m_pending.clear();
    });
}

void PreviewHolder::Show(const Look& look, Callback<> onReady)
{
    BeginRequest();
    const auto take = [this, onReady](NewPlayer::UIPlayer* preview) { Take(preview, nullptr, onReady); };
    AppInterface::GetGUIModule().ShowUIPlayer(look, m_request(take));
}

void PreviewHolder::ShowCouple(const Look& owner, const Look& partner, Callback<> onReady)
{
    BeginRequest();
    const auto takeFirst = [this, partner, onReady](NewPlayer::UIPlayer* first) {
        // A failed load also removes the avatar shown so far, and onReady is not told.
        if (!first)
            return Take(nullptr, nullptr, {});
        const Ref<NewPlayer::UIPlayer> waiting(first);
        // While the partner loads, the first figure is not yet m_shown, so Drop would miss it. If
        // the request ends early it is destroyed here; after success it equals m_shown and stays.
        m_request.AtEnd([this, waiting] {
            if (waiting && waiting != m_shown)
                waiting->Destroy();
        });
        const auto takeBoth = [this, waiting, onReady](NewPlayer::UIPlayer* second) {
            if (!second || !waiting)
                return Take(nullptr, nullptr, {});
            // Alone keeps wings, so both are set down before they are placed side by side.
            for (NewPlayer::UIPlayer* winged : {waiting.Get(), second}) {
                winged->Land();
                winged->CheckCameraFOVValue();
            }
            // The first figure moves its body and not its root, because the partner hangs below
            // that root and would move along. They end up 0.36 to either side, 0.72 apart.
            waiting->model->gameObject->SetLocalPosition(
                waiting->model->gameObject->LocalPosition() + Vec3(kCoupleHalfGap, 0, 0));
            second->parent->SetLocalPosition({-kCoupleHalfGap, 0, 0});
            Take(waiting.Get(), second, onReady);
        };
        SceneObject& place = SceneObject::Create("Partner", first->allRoot.Get());
        place.SetLayer(first->allRoot->Layer());
        AppInterface::GetGUIModule().PlayerManager()->CreateUIPlayer(Alone(partner), m_request(takeBoth), &place);
    };
    AppInterface::GetGUIModule().ShowUIPlayer(Alone(owner), m_request(takeFirst));
}

void PreviewHolder::Take(NewPlayer::UIPlayer* preview, NewPlayer::UIPlayer* partner, const Callback<>& onReady)
{
    // The reference may point into the load callback, which the end of the request can release, so
    // a copy is kept.
    const Callback<> tell = onReady;
    // The queue is taken out before End, whose cleanup would clear it.
    const auto changes = std::move(m_pending);
    Drop();
    // m_shown must be set before End, or the cleanup of ShowCouple would destroy the first figure.
    m_shown = preview;
    m_partner = partner;
    m_request.End();
    if (!preview)
        return;
    const UITexture& widget = Object().Need<UITexture>();
    const UIRoot* root = UIRoot::Current();
    // The picture follows the screen's density between 1 and 2. A screen 1440 high with an active
    // height of 720 gives 2, so a widget 420 wide gets 840 pixels; 2160 would give 3 and is held
    // at 2.
    const float density = root ? std::clamp(Screen::Size().y / root->ActiveHeight(), 1.0f, kMostPixelsPerUnit) : 1;
    preview->CreateRoleCamera(
        static_cast<int>(widget.m_width * density), static_cast<int>(widget.m_height * density), Ctrl().Is3DGround());
    Ctrl().SetTargetPlayer(preview);
    // Framing changes need the camera and the control's target, so the queue runs after both are
    // set.
    for (const auto& change : changes)
        change(*preview);
    tell();
}

void PreviewHolder::Drop()
{
    // The control lets go of its target before that is destroyed. Get is used instead of Ctrl(),
    // which would add a control during teardown.
    if (m_shown)
        if (NewPlayer::UIPlayerCtrl* ctrl = Object().Get<NewPlayer::UIPlayerCtrl>())
            ctrl->SetTargetPlayer(nullptr);
    // The partner goes first, as it hangs below the root of the first figure.
    for (const Ref<NewPlayer::UIPlayer>& preview : {m_partner, m_shown})
        if (preview)
            preview->Destroy();
    m_shown = m_partner = nullptr;
}

void PreviewHolder::Clear()
{
    // A load still under way is given up first, so its result cannot arrive after the drop.
    m_request.End();
    Drop();
}

void PreviewHolder::WhenReady(std::function<void(NewPlayer::UIPlayer&)> change)
{
    // During a load the change waits for the new avatar; the old one, though still visible, does
    // not get it.
    if (m_isLoading)
        m_pending.push_back(std::move(change));
    else if (m_shown)
        change(*m_shown);
}

void PreviewHolder::TryOn(const Shared<ClientItemData>& item)
{
    WhenReady([item](NewPlayer::UIPlayer& preview) { preview.PutOnOneCostumes(item); });
}

void PreviewHolder::TakeOff(const Shared<ClientItemData>& item)
{
    WhenReady([item](NewPlayer::UIPlayer& preview) { preview.PutOffOneCostumes(item); });
}

void PreviewHolder::TryOn(u32 itemId) { TryOn(ClientItemData::CreateItem(itemId)); }
void PreviewHolder::TakeOff(u32 itemId) { TakeOff(ClientItemData::CreateItem(itemId)); }

void PreviewHolder::Wear(const Items& outfit)
{
    WhenReady([outfit](NewPlayer::UIPlayer& preview) { preview.ChangeAllCostumes(outfit); });
}

void PreviewHolder::Play(std::string_view clip, bool isLooped)
{
    WhenReady([name = std::string(clip), isLooped](NewPlayer::UIPlayer& preview) {
        if (isLooped)
            preview.model->PlayLoopAnim(name);
        else
            preview.model->PlayOnceAnim(name);
    });
}

void PreviewHolder::FrameFace()
{
    WhenReady([this](NewPlayer::UIPlayer&) { Ctrl().ResetCameraToFace(); });
}

void PreviewHolder::FrameBody()
{
    WhenReady([this](NewPlayer::UIPlayer&) { Ctrl().ResetCameraToBody(); });
}

NewPlayer::Player* PreviewHolder::Avatar() const { return m_shown ? m_shown->model.get() : nullptr; }

NewPlayer::UIPlayerCtrl& PreviewHolder::Ctrl() const
{
    NewPlayer::UIPlayerCtrl* ctrl = Object().Get<NewPlayer::UIPlayerCtrl>();
    // A control from the layout is kept, and the default is added on first use.
    return ctrl ? *ctrl : Object().Add<UICharacterTextureCtrl>();
}

bool PreviewHolder::IsBusy() const { return m_isLoading || (Avatar() && Avatar()->IsLoadingCostumes()); }
