/*
 * Runs a client and a server in the same frame loop: the server steps in the input phase and the
 * client updates in the late phase. What happens to the connection is appended to m_events, one
 * character per event. Connect only starts the attempt, so frames must run, through Until or
 * Connected, before a test reads the outcome or calls Session, which needs an existing session.
 */
#pragma once
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/app/LoginRequests.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "engine/scene/Loop.h"
#include "world/net/GameServer.h"

/// A client and a server that work in each frame, with a real connection between them.
struct ServerLink : Owner {
    Game m_game;
    World::GameServer m_server;
    ClientOf<LoginRequests> m_client;
    std::string m_events; // + connected, - not connected, ! lost

    ServerLink()
    {
        Single<Loop>().Join(Phase::Input, {&m_server, &World::GameServer::Step});
        Single<Loop>().Join(Phase::Late, m_life([this] { m_client.Update(); }));
    }

    void Connect(std::string_view server = "127.0.0.1")
    {
        m_client.Connect(server, m_server.Port(),
            m_life([this](const GameMsg_Connect& msg) { m_events += msg.m_bSucceed ? '+' : '-'; }),
            m_life([this] { m_events += '!'; }));
    }
    bool Until(std::string_view events)
    {
        return m_game.Until([&] { return m_events.size() >= events.size(); }) && m_events == events;
    }

    /// The server's side of the youngest link.
    World::Session& Session() { return *m_server.Sessions().back(); }

    ServerLink& Connected()
    {
        // Counted before Connect, so that events of an earlier link cannot end the wait.
        const std::size_t count = m_events.size();
        Connect();
        if (!m_game.Until([&] { return m_events.size() > count && !m_server.Sessions().empty(); }))
            throw std::runtime_error("no link to the server in the test");
        return *this;
    }
};
