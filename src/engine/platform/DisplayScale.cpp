#include "engine/platform/DisplayScale.h"

// Its macros would reach other code of the window.
#include <X11/Xlib.h>

#include "engine/pch.h"

namespace engine {

// Where the user has chosen nothing, the server's own millimetres count: they follow the dots per inch that it is set
// to. SDL would ask the monitor for its size, which is often wrong.
float DisplayScale() {
  const std::unique_ptr<Display, int (*)(Display*)> server(XOpenDisplay(nullptr), &XCloseDisplay);
  if (!server) return 1;
  const int screen = DefaultScreen(server.get());
  const char* chosen = XGetDefault(server.get(), "Xft", "dpi");
  const int millimetres = DisplayHeightMM(server.get(), screen);
  const double dpi = chosen            ? std::atof(chosen)
                     : millimetres > 0 ? DisplayHeight(server.get(), screen) * 25.4 / millimetres
                                       : 0;
  return std::clamp(float(std::round(dpi / 96 * 4) / 4), 1.f, 4.f);
}

}  // namespace engine
