#pragma once
#include "client/core/Core.h"

namespace GMClient::Network {
class GameMsgBase;
}

namespace World {

struct WebFile;
struct WebRequest;

// Everything that players send passes these limits before an area sees it, and everything that they get fits a frame. So nobody
// can spoil the game for others with what he writes.

/// Cuts texts and lists that are longer than any of the client. A text is left with one language.
void CutLongFields(GMClient::Network::GameMsgBase& request);
/// The same for the fields of a web request. It returns false if a file is too large to be taken.
bool CutLongFields(WebRequest& request);
/// Returns the uploaded picture, or null if there is none that the clients would show.
const WebFile* UploadedPicture(const WebRequest& request);

/// Returns the message's frame. If it does not fit one, its lists are cut until it does.
Bytes FrameOf(GMClient::Network::GameMsgBase& msg);

} // namespace World
