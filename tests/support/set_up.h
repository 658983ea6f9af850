#pragma once

// What folders bring into the running game. The host calls them all; a test calls those that it needs.
namespace SetUp {
void engine_draw();
void engine_ui();
void kit_ui();
void editor_panels();
void game_startup();
void presentation_effects();
void presentation_language();
void presentation_scene();
void native_stores();
void game_purchase();
}  // namespace SetUp
