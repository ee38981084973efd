#include "client/core/events/Messenger.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/chat/ClientChat.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Lies on a chat button where no line can be read, as in a dance. Its dot shows that another player has written since the
/// button was last touched.
class NewLinesMark : public Component, public UITouchHandler {
    WIDGET(SceneObject, m_newLines);

public:
    void Awake() override { Messenger::AddListener(ClientChat::Str_OnRefreshChat, {this, &NewLinesMark::OnLine}); }
    void OnClick() override { m_newLines->SetActive(false); }

private:
    void OnLine(const Shared<ChatInfo>& line, [[maybe_unused]] bool isAutoPlay)
    {
        using enum eChatTagType;
        const eChatTagType tag = ClientChat::GetChatTagType(line->Channel);
        const bool isForPlayer = tag == Current || tag == Priv || tag == Group || tag == Idol;
        if (isForPlayer && !line->IsSenderSelf && !ClientChat::Singleton().CheckChannelHide(line->Channel))
            m_newLines->SetActive(true);
    }
};
COMPONENT(NewLinesMark)

} // namespace Modules::UI
