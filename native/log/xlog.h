#pragma once

// The native log: lines from any thread end up in files "PREFIX-yyyyMMdd.xlog" of one folder, which
// tools/read_log shows. Texts are UTF-8; flags are 0 or 1; a line's level goes from 0 (everything) to 5
// (fatal).
extern "C" {

using XLog_TextCallback = void (*)(const char* text);

// Lines are written by a thread of the log's own at least twice a second, so that a crash loses no more than
// the last moment. Enciphering takes its key from the setting "log.key" (16, 24 or 32 bytes) and throws
// without one. A log that is open is closed first.
void XLog_initialization(const char* folder, const char* prefix, int compress, int crypt);
// Each line is in the file when XLog_Write returns.
void XLog_initialization_sync(const char* folder, const char* prefix, int compress, int crypt);

// Does nothing while the log isn't open.
void XLog_Write(int level, const char* text);
void XLog_SetLevel(int level);  // Lower lines are dropped from now on.

void XLog_appender_flush_sync();
void XLog_release();

// Both may be called from any thread: with what went wrong in the log itself, and with the path of each file
// that it creates.
void RegisterDebugCallback(XLog_TextCallback callback);
void RegisterCreateXlogCallback(XLog_TextCallback callback);
}
