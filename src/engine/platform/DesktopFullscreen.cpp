#include "engine/platform/DesktopFullscreen.h"

// Its macros would reach other code of the window.
#include <X11/Xatom.h>
#include <X11/Xlib.h>

#include "engine/pch.h"

namespace engine {

bool DesktopKnowsFullscreen() {
  const std::unique_ptr<Display, int (*)(Display*)> server(XOpenDisplay(nullptr), &XCloseDisplay);
  if (!server) return false;
  const Atom fullscreen = XInternAtom(server.get(), "_NET_WM_STATE_FULLSCREEN", False);
  Atom type = None;
  int bits = 0;
  unsigned long count = 0, rest = 0;
  unsigned char* data = nullptr;
  XGetWindowProperty(server.get(), DefaultRootWindow(server.get()), XInternAtom(server.get(), "_NET_SUPPORTED", False), 0,
                     4096, False, XA_ATOM, &type, &bits, &count, &rest, &data);
  const std::unique_ptr<unsigned char, int (*)(void*)> owned(data, &XFree);
  const Atom* known = reinterpret_cast<const Atom*>(data);
  return known && std::find(known, known + count, fullscreen) != known + count;
}

}  // namespace engine
