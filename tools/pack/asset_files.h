#pragma once

#include "engine/assets/bundle_writer.h"
#include "engine/base/files.h"
#include "tools/pack/readable_files.h"

// Whether a file lies in the content only for the people who work on it.
bool IsForPeople(const Engine::Path& file);

// Pictures, sounds and films mostly are, each in its own way.
bool IsCompressed(const Engine::Path& file);

// Tells the borders and the like of the picture that it lies beside.
Engine::Path SpriteFile(const Engine::Path& picture);

// "Template" for "Tip.Template.json": the data of an object of that class. Empty for any other file.
std::string DataClass(const Engine::Path& file);

// Adds what a content file holds. Its extension tells the class; an Error names a file that can't be packed
// or that the game couldn't read.
void AddAssets(Engine::BundleWriter& bundle, const Engine::Path& file, std::string name,
               ReadableFiles& readable);
