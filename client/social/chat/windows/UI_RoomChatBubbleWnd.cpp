/*
 * Turns chat lines and babies' words into bubbles that follow a head in the room. The window
 * listens for events, decides whether the speaker can be shown, and takes that speaker's bubble
 * from a map, making it at the first word. The bubble then runs by itself: Show sets its text and
 * restarts its timer, FadeLater switches it off, and LateUpdate does so earlier if the head is
 * gone. Bubbles are used again for later words, so Show has to undo all that a fade has changed.
 */
#include "client/core/app/AppInterface.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/chat/cells/ChatText.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// A speech bubble over a head. It stays for five seconds and then fades.
class UI_Cell_ChatBubble : public Component {
    WIDGET(ChatText, lblContent);
    WIDGET(UIWidget, bubbleObj);
    WIDGET(UISprite, m_body);

public:
    void Show(const std::string& content, u16 style, SceneObject& head, Camera& camera);
    void LateUpdate() override;

private:
    static constexpr Vec3 kAboveTheName{0, 96, 0}; // and above the title

    Task<> FadeLater();

    // Holds the running FadeLater. Ending it stops the timer of the line before.
    Lifetime m_showing;
    Ref<SceneObject> m_head;
};
COMPONENT(UI_Cell_ChatBubble)

void UI_Cell_ChatBubble::Show(const std::string& content, u16 style, SceneObject& head, Camera& camera)
{
    constexpr Vec2 kPadding{28, 18};
    // The old timer must end first. If a second line came after four seconds, the first timer
    // would fade it one second later.
    m_showing.End();
    Object().SetActive(true);
    UIFollow3DPosition& follower = Object().Need<UIFollow3DPosition>();
    follower.targetTrans = m_head = &head;
    follower.targetCa = &camera;
    follower.QuickUpdate();

    m_body->SetSprite(Format("chat_bubble_{0}", style));
    // A style without a sprite of its own falls back to style 0.
    if (!m_body->Sprite())
        m_body->SetSprite("chat_bubble_0");
    // A text of 100 by 40 gives a body of 128 by 58 at (-64, 58). The body moves left by half its
    // width and up by its full height, so it stays centred and grows upwards.
    const Vec2 size = lblContent->Show(content) + kPadding;
    m_body->SetSize(std::lround(size.x), std::lround(size.y));
    m_body->Object().SetLocalPosition({-size.x / 2, size.y, 0});

    // These tweens of zero length put back what FadeLater has changed: the alpha it took to 0 and
    // the place it raised by 30. They also take over from a fade that was still under way.
    TweenAlpha::Begin(bubbleObj->Object(), 0, 1);
    TweenPosition::Begin(bubbleObj->Object(), 0, kAboveTheName);
    bubbleObj->Object().SetLocalScale(Vec3(0.3f));
    TweenScale::Begin(bubbleObj->Object(), 0.15f, Vec3(1));
    m_showing.Run(FadeLater());
}

Task<> UI_Cell_ChatBubble::FadeLater()
{
    constexpr float kStay = 5, kFade = 0.5f;
    co_await Seconds(kStay);
    // Fading and rising run together, so one wait of the same length covers both before the object
    // is switched off.
    TweenAlpha::Begin(bubbleObj->Object(), kFade, 0);
    TweenPosition::Begin(bubbleObj->Object(), kFade, kAboveTheName + Vec3(0, 30, 0));
    co_await Seconds(kFade);
    Object().SetActive(false);
}

void UI_Cell_ChatBubble::LateUpdate()
{
    if (!m_head)
        Object().SetActive(false);
}

/// Puts a bubble over each nearby player who speaks in the room, and over the babies that say something.
class UI_RoomChatBubbleWnd : public QVNormalWnd {
    WIDGET(SceneObject, rootObj);
    WIDGET(SceneObject, m_bubblePattern);

public:
    void RegisterMessage() override;
    bool IsNeedSortDepth() const override { return false; } // Bubbles lie above the name plates and below every button.

private:
    void OnRecevieChatInfo(const Shared<ChatInfo>& info, bool isAutoPlay);
    void OnQuitPlayerHandle(u32 roleID);
    void ShowBabyWord(u32 ownerID, const std::string& word);
    UI_Cell_ChatBubble& BubbleOf(std::map<u32, Ref<UI_Cell_ChatBubble>>& bubbles, u32 roleID);

    // Players are kept by their own ID and babies by their owner's. With a single map a player and
    // their baby would share one bubble.
    std::map<u32, Ref<UI_Cell_ChatBubble>> m_dicChatBubble, m_babyBubbles;
};
WINDOW(UI_RoomChatBubbleWnd, ui_chat_bubble, ui_world)

void UI_RoomChatBubbleWnd::RegisterMessage()
{
    Messenger::AddListener(ClientChat::Str_OnRefreshChat, {m_shown, this, &UI_RoomChatBubbleWnd::OnRecevieChatInfo});
    Messenger::AddListener(ClientRoom::str_ShowBabyWord, {m_shown, this, &UI_RoomChatBubbleWnd::ShowBabyWord});
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, {m_shown, this, &UI_RoomChatBubbleWnd::OnQuitPlayerHandle});
}

// Looking up an unknown ID adds an empty entry, which is filled at once. An entry whose bubble no
// longer exists is filled in the same way, so the result always refers to a bubble.
UI_Cell_ChatBubble& UI_RoomChatBubbleWnd::BubbleOf(std::map<u32, Ref<UI_Cell_ChatBubble>>& bubbles, u32 roleID)
{
    Ref<UI_Cell_ChatBubble>& bubble = bubbles[roleID];
    if (!bubble)
        bubble = AddChild(*rootObj, *Template::Of(*m_bubblePattern)).Get<UI_Cell_ChatBubble>();
    return *bubble;
}

void UI_RoomChatBubbleWnd::ShowBabyWord(u32 ownerID, const std::string& word)
{
    constexpr u8 kPlainBubble = 0;
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    // Without a room, a baby or a bone to follow, the word is dropped and no bubble is made.
    const Room::RoomBabyInfo* speaker = room ? room->BabyControl().GetRoomBabyInfo(ownerID) : nullptr;
    if (speaker && speaker->baby->GetHeadTopBone())
        BubbleOf(m_babyBubbles, ownerID).Show(word, kPlainBubble, *speaker->baby->GetHeadTopBone(), room->CurrentCamera());
}

void UI_RoomChatBubbleWnd::OnRecevieChatInfo(const Shared<ChatInfo>& info, [[maybe_unused]] bool isAutoPlay)
{
    constexpr float hideDistance = 15;
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    // Only the Current channel is spoken aloud in the room. For other channels the speaker stays
    // null, and the next check ends the method.
    const Room::RoomPlayer* speaker =
        room && info->Channel == eChatChannel::Current ? room->GetRoomPlayer(info->SenderRoleID) : nullptr;
    if (!speaker || !room->LocalPlayer() || !speaker->player->BipHead() ||
        speaker->roomPlayer->roleRoomType != RoleRoomType::Dancer)
        return;
    // The distance is measured once, when the line arrives; a speaker who walks away later keeps
    // the bubble. At exactly 15 it is still shown.
    if (glm::distance(speaker->Body().Position(), room->LocalPlayer()->Body().Position()) > hideDistance)
        return;
    BubbleOf(m_dicChatBubble, info->SenderRoleID)
        .Show(WordsOf(*info), info->chatBubbleID, *speaker->player->BipHead(), room->CurrentCamera());
}

void UI_RoomChatBubbleWnd::OnQuitPlayerHandle(u32 roleID)
{
    // Extracting removes the entry and hands it over in one step. The node is empty for a player
    // who never spoke, and its reference may be empty too, so both are checked before the object
    // is destroyed.
    if (const auto bubble = m_dicChatBubble.extract(roleID); bubble && bubble.mapped())
        Destroy(&bubble.mapped()->Object());
}

} // namespace Modules::UI
