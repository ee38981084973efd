#include "client/role/record/Unfinished.h"

#include "client/core/events/QVGameEvent.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/ui/UIInput.h"

namespace {

struct Unfinished {
    std::map<std::pair<u32, std::string>, std::string> m_texts; // By the writer and the name of the text.
};

} // namespace

void KeepUnfinished(Lifetime& shown, UIInput& field, const std::string& name)
{
    const std::pair key(ClientPlayer::Singleton().RoleID(), name);
    Messenger::AddListener(QVGameEvent::Event_OnAllWndClean, shown([&field, key, before = field.Value()] {
        if (field.Value() != before)
            Single<Unfinished>().m_texts[key] = field.Value();
    }));
    if (const auto left = Single<Unfinished>().m_texts.extract(key))
        field.SetValue(left.mapped());
}
