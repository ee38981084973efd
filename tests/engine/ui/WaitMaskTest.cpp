#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"

using namespace Modules::UI;

namespace {

struct Answer {};

struct Asker : Owner {
    int m_answers = 0;
    void OnAnswer(const Answer&) { ++m_answers; }
};

} // namespace

TEST_CASE("a mask that was swept away does not lower those raised later")
{
    Game game;
    int count = 0;
    auto window = New<Asker>();
    Messenger::AddListener(MessengerEventDef::ShowMsgWait, window->GetLife()([&](bool isUp) { count += isUp ? 1 : -1; }));
    Messenger::AddListener(MessengerEventDef::HideMsgWaitImmediate, window->GetLife()([&] { count = 0; }));

    auto asker = New<Asker>();
    Callback<const Answer&> slot = Masked(asker.get(), &Asker::OnAnswer);
    CHECK(count == 1);
    UIMessageMgr::HideMsgWaitImmediate(); // the link was lost: no answer will come
    slot = Masked(asker.get(), &Asker::OnAnswer); // the next request takes the place
    CHECK(count == 1);
    slot({});
    CHECK(count == 0);
    CHECK(asker->m_answers == 1);

    slot = Masked(asker.get(), &Asker::OnAnswer);
    asker.reset();
    CHECK(count == 0);
}
