#pragma once

enum class BtnNum : int;

/// The notes of the lane mode come here.
class VOSNoteController {
public:
    static void BtnClick(BtnNum /*btnNum*/, float /*clickTime*/) {}
};
