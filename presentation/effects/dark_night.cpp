/*
 * Hands the spot's place and look to the shader for each picture of the camera and copies the
 * picture through it. Unless the spot is fixed, it first moves to where the character is seen.
 */
#include "presentation/effects/dark_night.h"

using namespace Engine;

void DarkNight::OnStart() {
    _shader = Shader::Find("R41/DarkNight");
    _camera = Camera::Main();
}

const Ref<Material>& DarkNight::Mat() {
    if (!_mat && _shader && _shader->Supported()) _mat = Material::Of(_shader);
    return _mat;
}

void DarkNight::Follow() {
    if (_fixedPos || !characterTrans || !_camera) return;
    Vector3 seen = _camera->WorldToScreen(characterTrans->transform.Position());
    Vector2 picture = _camera->PictureSize();
    // Pixels become parts of the picture: 150 in a width of 200 gives 0.75.
    SetPosition(seen.x / picture.x, seen.y / picture.y);
}

void DarkNight::OnCameraPicture(DrawList& list, const Ref<Texture>& from, const Ref<RenderTexture>& to) {
    if (!Mat()) return;
    Follow();
    _mat->SetColor("_Color", color);
    _mat->SetFloat("_PosX", posX);
    _mat->SetFloat("_PosY", posY);
    _mat->SetFloat("_Size", size);
    _mat->SetFloat("_Fade", fade);
    _mat->SetInt("_Shape", shape);
    list.Copy(from, to, _mat);
}
