/*
 * Gives interface tests a game with a root, short ways to build panels, widgets and buttons, and
 * simulated touches. Touch methods take units from the middle of the screen and run a frame, so
 * their handlers have run on return. Buttons write their name into a shared record, which Record
 * hands over and empties.
 */
#pragma once
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "engine/draw/Screen.h"
#include "engine/ui/PlainAtlas.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"

using namespace engine;

/// A game with an interface root on a screen of 1280 x 720, so that a unit is a pixel.
struct Stage : Game {
    SceneObject& m_root = SceneObject::Create("root");

    Stage()
    {
        m_root.Add<UIRoot>();
        // The root has had its first frame before a test adds anything to it.
        Frames(1);
    }

    UIPanel& Panel(int depth, SceneObject* parent = nullptr)
    {
        UIPanel& panel = SceneObject::Create("panel", parent ? parent : &m_root).Add<UIPanel>();
        panel.m_depth = depth;
        return panel;
    }

    template <class T = UISprite>
    T& Widget(SceneObject& parent, const Vec2& place, int width, int height, int depth = 0)
    {
        SceneObject& object = SceneObject::Create("widget", &parent);
        object.SetLocalPosition(Vec3(place, 0));
        T& widget = object.Add<T>();
        // Other kinds, such as UITexture, get no atlas; the branch is not even compiled for them.
        if constexpr (std::is_base_of_v<UISprite, T>) {
            widget.SetAtlas(PlainAtlas());
            widget.SetSprite("box");
        }
        widget.SetSize(width, height);
        widget.SetDepth(depth);
        return widget;
    }

    /// A widget that can be clicked, named after what it writes into the record when it is.
    SceneObject& Button(const std::string& name, SceneObject& parent, const Vec2& place, int width, int height, int depth = 0)
    {
        SceneObject& object = Widget(parent, place, width, height, depth).Object();
        object.SetName(name);
        // The handler is tied to m_owner's life and reads the name when clicked, not when it is
        // attached.
        engine::OnClick(object, m_owner.GetLife()([this](SceneObject* clicked) { m_record += clicked->Name() + " "; }));
        return object;
    }

    // Holds while a unit is a pixel: (0, 0) becomes (640, 360). After a change of screen size,
    // pass pixels to UITouches directly.
    static Vec2 Pixels(const Vec2& units) { return units + Screen::Size() * 0.5f; }

    void Press(const Vec2& units, int id = 0)
    {
        UITouches::Press(id, Pixels(units));
        Frames(1);
    }
    void Move(const Vec2& units, int id = 0)
    {
        UITouches::Move(id, Pixels(units));
        Frames(1);
    }
    void Release(const Vec2& units, int id = 0)
    {
        UITouches::Release(id, Pixels(units));
        Frames(1);
    }
    // Press and release fall into the same frame, unlike Press followed by Release.
    void Click(const Vec2& units, int id = 0)
    {
        UITouches::Press(id, Pixels(units));
        UITouches::Release(id, Pixels(units));
        Frames(1);
    }

    // Emptying the record lets the next check see new entries alone.
    std::string Record() { return std::exchange(m_record, {}); }
    static const std::vector<const DrawCall*>& Drawn() { return Single<UISystem>().DrawCalls(); }

    Owner m_owner;
    std::string m_record;
};
