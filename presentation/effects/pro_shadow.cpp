/*
 * Records a command list each frame: the casters are drawn as the light sees them, the result is
 * blurred at a smaller size, and the receivers are drawn with it. The main camera runs the list
 * after its opaque objects. Matrices and materials are made once in OnStart, so a later move of
 * the light or a new intensity has no effect, while blurSpread and the renderer lists are read
 * each frame.
 */
#include "presentation/effects/pro_shadow.h"

#include <algorithm>

#include "engine/draw/camera.h"

using namespace Engine;

namespace {

constexpr int rtSize = 512, downSample = 2, blurCnt = 2;
constexpr auto shadow = "_TempRT0", blurred = "_TempRT1", halfBlurred = "_TempRT2";
enum Pass { CopyPass, AcrossPass, UpPass };  // Of the blur's shader.

}  // namespace

// Takes out the first match only, so a renderer that was added twice still throws its shadow.
void ProShadow::PopMeshRender(const Ref<Renderer>& renderer) {
    auto found = std::ranges::find(proRenderers, renderer);
    if (found != proRenderers.end()) proRenderers.erase(found);
}

void ProShadow::OnStart() {
    const float size = orthographicSize;
    // Read from the right: a world point goes into the light's space, has its z turned round and
    // is then projected. A size of 5 covers -5 to 5 both ways.
    const Matrix fromLight = Matrix::Orthographic(-size, size, -size, size, nearClipPlane, farClipPlane) *
                             Matrix::Scaling({1, 1, -1}) * Place().WorldToLocal();
    camShadowMat = Material::Of(camShadowShader);
    camShadowMat->SetMatrix("_Matrix_VP", fromLight);
    blurMaterial = Material::Of(blurShader);
    proShadowMat = Material::Of(proShadowShader);
    proShadowMat->SetFloat("_Intensity", intensity / 100);
    proShadowMat->SetMatrix("_Matrix_VP", fromLight);
    quadMesh.AddRectangle({-1, -1, 2, 2}, {0, 0, 1, 1}, {});
}

void ProShadow::OnFrame(float) {
    commandBuffer->Clear();
    DrawCasters();
    Blur();
    DrawReceivers();
    if (auto camera = Camera::Main()) {
        // Without this the same list would be added to the camera once more each frame.
        camera->RemoveCommandLists();
        camera->AddCommandList(CameraPoint::AfterOpaque, commandBuffer);
    }
}

void ProShadow::DrawCasters() {
    commandBuffer->GetTemporary(shadow, rtSize, rtSize, RenderTexture::Format::Single);
    commandBuffer->SetTarget(shadow);
    commandBuffer->ClearTarget({0, 0, 0, 1});
    for (const auto& renderer : proRenderers) commandBuffer->DrawRenderer(renderer, camShadowMat);
}

void ProShadow::Blur() {
    for (const char* texture : {blurred, halfBlurred})
        commandBuffer->GetTemporary(texture, rtSize / downSample, rtSize / downSample,
                                    RenderTexture::Format::Single);
    CopyThrough(shadow, blurred, CopyPass);
    // Each round ends in the blurred texture, where the next one and the last copy begin. With two
    // rounds and a blurSpread of 1, the last size is 1 * 1 + 1 = 2.
    for (int i = 0; i < blurCnt; ++i) {
        // The material is read when the camera draws, so the last value counts for all rounds.
        blurMaterial->SetFloat("_BlurSize", static_cast<float>(i) * blurSpread + 1);
        CopyThrough(blurred, halfBlurred, AcrossPass);
        CopyThrough(halfBlurred, blurred, UpPass);
    }
    CopyThrough(blurred, shadow, CopyPass);
    for (const char* texture : {blurred, halfBlurred}) commandBuffer->ReleaseTemporary(texture);
}

void ProShadow::CopyThrough(const char* from, const char* to, int pass) {
    commandBuffer->SetTarget(to);
    commandBuffer->SetGlobalTexture("_CB_MainTex", from);
    commandBuffer->DrawMesh(quadMesh, Matrix{}, blurMaterial, pass);
}

void ProShadow::DrawReceivers() {
    commandBuffer->SetCameraTarget();
    commandBuffer->SetGlobalTexture("_CB_ShadowTex", shadow);
    for (const auto& renderer : recRenderers) commandBuffer->DrawRenderer(renderer, proShadowMat);
    // Released only now, since the receivers read it.
    commandBuffer->ReleaseTemporary(shadow);
}
