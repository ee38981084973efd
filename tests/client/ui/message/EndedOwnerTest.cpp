/*
 * Shows that work begun by an owner stops with it. Busy starts a task, a subscription, a load
 * callback and a masked request, and each adds a word to a string that outlives it. The same steps
 * run once with the owner alive and once after its end, so the missing words can only come from
 * the end. SelfCloser covers the reverse case, an object that destroys itself while its own
 * handler is still running.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/assets/Assets.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr Event<> kKnock{"TestKnock"};

struct Answer {};

/// Begins one of each kind of work, and notes what comes of it.
struct Busy : Owner {
    explicit Busy(std::string* done) : m_done(done) {}

    Callback<const Answer&> Begin(const Shared<Load<TextAsset>>& load)
    {
        m_life.Run(Waits());
        Messenger::AddListener(kKnock, m_life([this] { *m_done += "event "; }));
        load->OnDone(m_life([this] { *m_done += "load "; }));
        return Modules::UI::Masked(this, &Busy::OnAnswer);
    }
    Task<> Waits()
    {
        // Gives the frame back first, so the owner can end between the start of the task and its
        // only effect.
        co_await NextFrame();
        *m_done += "task ";
    }
    void OnAnswer(const Answer&) { *m_done += "answer "; }

    // Points to a string of the test, since the words are read after this object may be gone.
    std::string* m_done;
};

/// Closes its own object when it hears the knock, and goes on.
struct SelfCloser : Component {
    void Awake() override { Messenger::AddListener(kKnock, {this, &SelfCloser::Close}); }
    void Close()
    {
        // From here the object counts as destroyed, but its memory must last to the end of the
        // frame, because the next line still reads its members and its name.
        Destroy(&Object());
        *m_done += m_words + Object().Name();
    }

    // Too long for the buffer inside the string object, so its text is a separate allocation, and
    // an early destruction would free what Close still reads.
    std::string m_words = "long enough to lie on the heap: ";
    std::string* m_done = nullptr;
};

} // namespace

TEST_CASE("a task, a subscription, a load and a mask of an ended owner do nothing")
{
    for (const bool isEnded : {false, true}) {
        CAPTURE(isEnded);
        Game game;
        Content content(game.Folder());
        content.Add("words", AssetKind::Text, "words.txt", "some");
        content.Load();
        Lifetime screen;
        int masks = 0;
        Messenger::AddListener(MessengerEventDef::ShowMsgWait, screen([&](bool isUp) { masks += isUp ? 1 : -1; }));
        std::string done;
        Own<Busy> busy = New<Busy>(&done);
        const Shared<Load<TextAsset>> load = Assets::Begin<TextAsset>("words");
        const Callback<const Answer&> reply = busy->Begin(load);
        CHECK(masks == 1);
        if (isEnded)
            busy.reset();
        // Ending the owner takes its mask down at once, without the reply.
        CHECK(masks == !isEnded);

        Messenger::Broadcast(kKnock);
        reply({});
        // The test holds the load itself, so it finishes in both rounds and only the owner's
        // callback can be missing.
        REQUIRE(game.Until([&] { return load->IsDone(); }));
        game.Frames(2);
        CHECK(masks == 0);
        for (const char* work : {"task", "event", "load", "answer"})
            CHECK_MESSAGE((done.find(work) == std::string::npos) == isEnded, work);
    }
}

TEST_CASE("an object destroyed in its own handler lets that handler finish, and hears no more after the frame")
{
    Game game;
    std::string done;
    const Ref<SceneObject> object(&SceneObject::Create("box"));
    object->Add<SelfCloser>().m_done = &done;
    Messenger::Broadcast(kKnock);
    // The reference is empty right after the broadcast, although the object is only cleared away
    // with the frame.
    CHECK_FALSE(object);
    game.Frames(1);
    Messenger::Broadcast(kKnock);
    CHECK(done == "long enough to lie on the heap: box");
}
