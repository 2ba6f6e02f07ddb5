#if __has_feature(address_sanitizer)
/// What libraries keep until the process ends: the video driver and the window system, both unloaded by then, and the
/// one that looks up the names of servers.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:libSDL2\nleak:ares_\nleak:<unknown module>\n"; }
#endif
