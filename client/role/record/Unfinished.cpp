/*
 * Stores drafts in one map for the whole program and hands them back to a field when it is shown
 * again.
 */
#include "client/role/record/Unfinished.h"

#include "client/core/events/QVGameEvent.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/ui/UIInput.h"

namespace {

struct Unfinished {
    std::map<std::tuple<u32, u32, std::string>, std::string> m_texts; // By the server, the writer and the name of the text.
};

} // namespace

std::string& UnfinishedText(const std::string& name)
{
    return Single<Unfinished>().m_texts[{CommonPlayerInfo::SereverID(), ClientPlayer::Singleton().RoleID(), name}];
}

void KeepUnfinished(Lifetime& shown, UIInput& field, const std::string& name)
{
    std::string& kept = UnfinishedText(name);
    // The snapshot is taken before the draft is restored below, so a restored draft that nobody
    // edits still differs from it and is kept again. The captured reference stays valid because a
    // std::map does not move its elements when others are added.
    Messenger::AddListener(QVGameEvent::Event_OnAllWndClean, shown([&field, &kept, before = field.Value()] {
        if (field.Value() != before)
            kept = field.Value();
    }));
    if (!kept.empty())
        field.SetValue(std::exchange(kept, {}));
}
