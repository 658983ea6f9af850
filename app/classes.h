#pragma once

// Names every class that scenes, templates and bundles may hold.
void RegisterClasses();
