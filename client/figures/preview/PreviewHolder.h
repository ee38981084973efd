#pragma once
#include "client/figures/preview/UIPlayerLook.h"
#include "engine/scene/SceneObject.h"

namespace NewPlayer {
class Player;
class UIPlayer;
class UIPlayerCtrl;
} // namespace NewPlayer

/// An avatar in a window. It loads the avatar behind the wait mask, gives it a camera of the widget's size, lets the finger
/// turn and zoom it, and destroys it with the window. Only the newest request is shown.
///
///   <preview id="m_preview" w="420"/>                     in the layout
///   WIDGET(PreviewHolder, m_preview);
///   m_preview->ShowSelf();
///   m_preview->Show(UIPlayerLook::Of(modelID, wornItems, info.m_dataPinchFace), {this, &Wnd::OnAvatar});
///   m_preview->TryOn(itemId);
class PreviewHolder : public Component {
public:
    using Look = NewPlayer::UIPlayerLook;
    using Items = std::vector<Shared<ClientItemData>>;

    bool m_isMasked = true; // The wait mask is up while the avatar loads.
    SETTINGS(m_isMasked)

    /// Replaces the avatar; the old one stays until the new one stands. The callback does not run if the load fails.
    void Show(const Look& look, Callback<> onReady = {});
    void ShowSelf(Callback<> onReady = {}) { Show(Look::Self(), std::move(onReady)); }
    /// Shows two avatars side by side on the ground. They turn together.
    void ShowCouple(const Look& owner, const Look& partner, Callback<> onReady = {});
    void Clear();

    // While the avatar loads, these wait for it. Without an avatar they do nothing.
    void TryOn(const Shared<ClientItemData>& item);
    void TryOn(u32 itemId);
    void TakeOff(const Shared<ClientItemData>& item);
    void TakeOff(u32 itemId);
    void Wear(const Items& outfit); // It wears exactly these, and its defaults elsewhere.
    void Play(std::string_view clip, bool isLooped = false);
    void FrameFace();
    void FrameBody();

    // These return null until the avatar stands.
    NewPlayer::UIPlayer* Preview() const { return m_shown.Get(); }
    NewPlayer::UIPlayer* Partner() const { return m_partner.Get(); }
    NewPlayer::Player* Avatar() const;
    /// Returns the control on the same widget. It is a UICharacterTextureCtrl unless the layout brings another.
    NewPlayer::UIPlayerCtrl& Ctrl() const;
    /// Whether the avatar or some of its clothes are still loading.
    bool IsBusy() const;

    void OnDestroy() override { Clear(); }

private:
    void BeginRequest();
    void Take(NewPlayer::UIPlayer* preview, NewPlayer::UIPlayer* partner, const Callback<>& onReady);
    void Drop();
    void WhenReady(std::function<void(NewPlayer::UIPlayer&)> change);

    Lifetime m_request;
    bool m_isLoading = false;
    std::vector<std::function<void(NewPlayer::UIPlayer&)>> m_pending;
    Ref<NewPlayer::UIPlayer> m_shown, m_partner;
};
