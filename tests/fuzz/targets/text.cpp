#include "engine/draw/text_layout.h"
#include "tests/fuzz/target.h"

// What players write to each other, as a label shows it.
static const FuzzTarget target(__FILE__,
                               {"<b <b>x</b></b>", "<color=#ff8800><size=30>猫</size></color> a\nb",
                                "<quad size=1e38 width=2/>😀", std::string(60'000, '<') + ">",
                                std::string(20'000, '>')},
                               [](std::string_view bytes) {
                                   for (bool bestFit : {false, true}) {
                                       Engine::TextSettings settings{
                                           .cut = bestFit, .bestFit = bestFit, .area = {200, 100}};
                                       Engine::TextLayout layout(bytes, settings);
                                       Engine::Mesh mesh;
                                       layout.Fill(mesh);
                                       if (mesh.vertices.size() + 4 != layout.Characters().size() * 4)
                                           std::abort();
                                       layout.LineOf(layout.CharacterAt({50, 0}));
                                   }
                               });
