#include "engine/draw/command_list.h"

#include <map>

#include "engine/base/log.h"

namespace Engine {

// The list as one picture sees it.
struct CommandList::Course {
    DrawList& list;
    const Matrix& view;
    Ref<RenderTexture> cameraTarget = list.Target();
    std::map<std::string, Ref<RenderTexture>> temporaries;

    const Ref<RenderTexture>& Temporary(const std::string& name) {
        auto found = temporaries.find(name);
        if (found == temporaries.end()) throw ArgumentError("there is no temporary texture " + name);
        return found->second;
    }
};

void CommandList::Run(DrawList& list, const Matrix& view) const {
    Course course{list, view};
    try {
        for (const auto& command : commands_) command(course);
    } catch (...) {
        Log::Exception(std::current_exception());
    }
    for (const auto& [name, texture] : course.temporaries) RenderTexture::Release(texture);
}

void CommandList::GetTemporary(const std::string& name, int width, int height, RenderTexture::Format format) {
    commands_.push_back(
        [=](Course& course) { course.temporaries[name] = RenderTexture::Temporary(width, height, format); });
}

void CommandList::ReleaseTemporary(const std::string& name) {
    commands_.push_back([=](Course& course) {
        RenderTexture::Release(course.Temporary(name));
        course.temporaries.erase(name);
    });
}

void CommandList::SetTarget(const std::string& temporary) {
    commands_.push_back([=](Course& course) { course.list.Begin(course.Temporary(temporary)); });
}
void CommandList::SetTarget(const Ref<RenderTexture>& texture) {
    commands_.push_back([=](Course& course) { course.list.Begin(texture); });
}
void CommandList::SetCameraTarget() {
    commands_.push_back([](Course& course) { course.list.Begin(course.cameraTarget); });
}
void CommandList::ClearTarget(Color color) {
    commands_.push_back([=](Course& course) { course.list.Begin(course.list.Target(), color); });
}

void CommandList::SetGlobalTexture(const std::string& name, const std::string& temporary) {
    commands_.push_back(
        [=](Course& course) { Shader::Global().SetTexture(name, course.Temporary(temporary)); });
}

void CommandList::DrawRenderer(const Ref<Renderer>& renderer, const Ref<Material>& material, int pass) {
    commands_.push_back([=](Course& course) {
        if (!renderer || !renderer->Running()) return;
        Renderer::Shape shape;
        renderer->Fill(shape);
        course.list.Add(shape.vertices, shape.triangles, shape.texture, course.view, material, pass);
    });
}

void CommandList::DrawMesh(const Mesh& mesh, const Matrix& matrix, const Ref<Material>& material, int pass) {
    std::vector<std::uint32_t> triangles;
    for (std::uint32_t first = 0; first + 4 <= mesh.vertices.size(); first += 4)
        for (std::uint32_t i : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + i);
    commands_.push_back([=, vertices = mesh.vertices](Course& course) {
        course.list.Add(vertices, triangles, nullptr, matrix, material, pass);
    });
}

}  // namespace Engine
