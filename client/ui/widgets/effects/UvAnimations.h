#pragma once
#include "client/core/Core.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

// Pictures that move on a surface: sheets of frames, and scrolling ones.

/// Steps through a sheet row by row, or scrolls, on all materials of its mesh.
class UVAnimCtrl : public Component {
public:
    bool loop = true;
    float scrollSpeed = 5; // frames per second
    float countX = 4, countY = 4; // of the sheet
    bool isOffset = false; // scrolls by this much in each frame of the game
    float ox = 0, oy = 0;
    SETTINGS(loop, scrollSpeed, countX, countY, isOffset, ox, oy)

    bool isEnable() const { return m_isEnable; }
    void SetIsEnable(bool isEnable);
    void UpdateFrame(); // one step

    void Awake() override;
    void Update() override;

private:
    bool Scroll(); // false: it has stopped
    bool StepSheet();

    Vec2 m_offset{0};
    float m_frame = 0; // seconds in this row
    float m_row = 0;
    bool m_isEnable = true;
};

/// Steps through a sheet from its first row down.
class FxUVdh : public Component {
public:
    int scrollSpeed = 5; // frames per second
    int countX = 4, countY = 4;
    SETTINGS(scrollSpeed, countX, countY)
    void Awake() override;
    void Update() override;

private:
    float m_time = 0;
};

/// Shows the part of a face's sheet that an animation chooses.
class UVAnimation : public Component {
public:
    Vec2 offset{0};
    int emojiMaterialIndex = 1;
    SETTINGS(offset, emojiMaterialIndex)
    void Awake() override;
    void Update() override;

private:
    Shared<Material> m_material;
};

/// Hands the number of the present key picture to the shader, such as "Unlit/Sheet".
class UV_KeyAnimation : public Component {
public:
    float key = 10; // how long one stays, in thirtieths of a second
    int MaxIndex = 3; // how many there are
    int MaxRaw = 2; // the sheet's size, for the shader
    SETTINGS(key, MaxIndex, MaxRaw)
    void Awake() override;
    void Update() override;

private:
    Shared<Material> m_material;
    float m_time = 0;
    int m_index = -1; // the first key needs the sheet's size too
};

/// Scrolls the picture of a texture widget, also while the game is paused.
class UV_Animation_UITexture : public Component {
public:
    Vec2 offsetSpeed{0}; // pictures per second
    SETTINGS(offsetSpeed)
    void Update() override;
};

/// Scrolls the picture of a mesh.
class UV_mesh : public Component {
public:
    bool pauseTimer = false; // it is paused with the game
    Vec2 uvDefaultTiling{1, 1}, uvDefaultOffset{0}, uvOffsetSpeed{0};
    Color matDefaultColor;
    SETTINGS(pauseTimer, uvDefaultTiling, uvDefaultOffset, uvOffsetSpeed, matDefaultColor)
    void Awake() override;
    void Start() override;
    void Update() override;

private:
    Shared<Material> m_material; // its own
};
