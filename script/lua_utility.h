#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/slot.h"
#include "engine/draw/camera.h"
#include "engine/scene/animator.h"
#include "engine/scene/nav_agent.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/layout_rect.h"
#include "script/lua/function.h"
#include "script/lua/list.h"

namespace DAvevorizi {

// An amount of some currency inside a text: its icon and its own text stand over a gap that SetCurrencyPos
// leaves.
struct SetCurrencyPosData {
    int count = 0;
    Engine::Ref<Engine::SceneObject> go;
    Engine::Ref<Engine::Label> text;
    int charIndex = 0;  // Where the icon stands, from 1; -1 when it is hidden.
};

using PopFormAction = Engine::Delegate<void(), struct PopFormActionName>;

// What scripts get done in one call. References in the last places are further results.
class LuaUtility {
public:
    using SceneObject = Engine::SceneObject;
    using Transform = Engine::Transform;
    using Animator = Engine::Animator;
    using Vector2 = Engine::Vector2;
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;

    // Values that the host passes to the scripts; an unknown key gives an empty text.
    static void SetSetting(const std::string& key, const std::string& value);
    static std::string GetSetting(const std::string& key);

    // Save files under a password, in the persistent folder. A missing file loads as an empty text; a wrong
    // password throws, and so does a file that is damaged or can't be read.
    static void SaveData(const std::string& fileName, const std::string& data, const std::string& password);
    static std::string LoadData(const std::string& fileName, const std::string& password);
    static void ClearData(const std::string& fileName);
    static inline Engine::Slot<void()> saveFailed{
        "LuaUtility::saveFailed"};  // Told before the error is thrown.

    // Sends the native log files as one archive: "all", "latest_2" for those of the last two days that have
    // any, or days by name, "20260101;20260102".
    static void SendLogFile(const std::string& str, bool push);

    static bool IsEditor();
    static bool IsMobilePhone() { return true; }
    static bool IsAndroid() { return true; }
    static bool IsIphone() { return false; }
    static bool IsReleaseBuild() { return true; }
    static bool IsDevelopmentBuild();
    static std::string GetDateTimeUTC();  // The time zone's whole hours: "+8".

    static void SetGameObjectPosition(SceneObject& go, Vector3 position);
    static void SetGameObjectPositionByFloat(SceneObject& go, float x, float y, float z);
    static void SetGameObjectLocalPosition(SceneObject& go, Vector3 position);
    static void SetGameObjectLocalPositionByFloat(SceneObject& go, float x, float y, float z);
    static void SetGameObjectLocalScale(SceneObject& go, Vector3 scale);
    static void SetGameObjectLocalScaleByFloat(SceneObject& go, float x, float y, float z);
    static void SetGameObjectLocalEulerAngles(SceneObject& go, Vector3 degrees);
    static void SetGameObjectLocalEulerAnglesByFloat(SceneObject& go, float x, float y, float z);
    static void SetGameObjectParent(SceneObject& child, SceneObject* parent);
    static void SetTransformPosition(Transform& transform, Vector3 position);
    static void SetTransformLocalPosition(Transform& transform, Vector3 position);
    static void SetTransformLocalRotation(Transform& transform, float x, float y, float z);
    static void TransformMoveForward(Transform& transform, float speed);
    static void RotateSelfAngle(Transform& transform, float angle);
    static void RotateToForwardByPosition(Transform& transform, Vector3 pos);  // In the horizontal plane.
    static void SetLayer(SceneObject& go, const std::string& layerName, bool setInChildren);
    static void SetSorting(SceneObject& go, const std::string& sortingLayerName, int sortingOrder);
    static void GetPosition(const Transform& transform, float& x, float& y, float& z);
    static void GetInputMouseScrollDelta(float& x, float& y);

    static int GetAnimatorStateShortNameHash(const Animator& animator);
    static float GetAnimatorStateNormalizedTime(const Animator& animator);
    static int GetAnimatorState_SN_NT(const Animator& animator, float& normalizedTime);
    static int GetAnimatorNextStateHash(const Animator& animator);
    static float GetAnimatorNextStateNormalizedTime(const Animator& animator);
    static int GetAnimatorNextState_SN_NT(const Animator& animator, float& normalizedTime);
    static bool AnimatorContainsParameter(const Animator& animator, const std::string& name);
    static bool AnimatorContainsParameter(const Animator& animator, int hash);

    static Quaternion LookRotation(const Transform& first, const Transform& second);  // From second to first.
    static Quaternion Lerp(const Transform& transform, Quaternion rotation, float speed);
    static float Distance(const Transform& first, const Transform& second);
    static float Distance(const Transform& first, Vector3 second);
    static float DistanceVector3(Vector3 first, Vector3 second);
    // In degrees, seen from above: negative to the left.
    static float SignedAngle(Vector3 from, Vector3 to);
    static float SignedAngle(const Transform& transform, Vector3 pos);
    static void PointInTransformDir(const Transform& transform, Vector3 position, float& angle, int& dir);
    // Seen from above.
    static bool CheckInPolygon(const std::vector<Vector3>& vertices, Vector3 point);
    static bool CheckInPolygon(const std::vector<Vector3>& vertices, float x, float y, float z);
    static Vector3 RandomPosition(Vector3 pos, float range, bool ignoreY);

    // On the ground where characters walk. Paths give nothing, or -1, where no way leads to the target.
    static void SetAnimatorSpeedByAgentVelocity(Animator& animator, const Engine::NavAgent& agent);
    static bool PointInNavMesh(Vector3 point);
    static bool RandomNavMeshPosition(Vector3 start, float range, bool isIgnorHeight, Vector3& point);
    static bool RandomNavMeshPosition(const Transform& start, float range, bool isIgnorHeight,
                                      Vector3& point);
    static std::optional<std::vector<Vector3>> CalculatePath(Vector3 source, Vector3 target);
    static std::optional<std::vector<Vector3>> CalculatePath(const Transform& source, Vector3 target);
    static float CalculatePathDistance(Vector3 source, Vector3 target);
    static float CalculatePathDistance(const Transform& source, Vector3 target);

    static Vector2 WorldToUIPoint(Vector3 point);  // In the rectangle of the object "UIRoot".
    static void RectTransformWorldToScreenPoint(const Engine::Camera* camera, Vector3 point, float& x,
                                                float& y);
    static bool RectTransScreenPointToWorldPointInRectangle(const Engine::LayoutRect& rect, Vector2 point,
                                                            const Engine::Camera* camera, float& x, float& y,
                                                            float& z);
    static bool RectTransScreenPointToLocalPointInRectangle(const Engine::LayoutRect& rect, Vector2 point,
                                                            const Engine::Camera* camera, float& x, float& y);
    static bool ScreenPosToPlaneIntersection(const Engine::Camera& camera, Vector2 screenPos,
                                             Vector3 planeNormal, Vector3 planePoint, Vector3& intersection);

    // What a message measures in the text's font when it breaks at characters, or at words.
    static Vector2 CalculateSizeOfText(const std::string& message, const Engine::Label& text, float maxWidth,
                                       float scaleFactor);
    static Vector2 CalculateSizeOfTextEnglish(const std::string& message, const Engine::Label& text,
                                              float maxWidth, float scaleFactor);
    // Where a character stands in the world, counted from 1, or the middle of a part of the text.
    static Vector3 GetPosAtText(const Engine::Canvas& canvas, Engine::Label& text, int charIndex);
    static void GetPosAtText(const Engine::Canvas& canvas, Engine::Label& text, int charIndex, float& x,
                             float& y, float& z);
    static bool GetPosAtText(const Engine::Canvas& canvas, Engine::Label& text, const std::string& fragment,
                             float& x, float& y, float& z);
    // Shows the message with the amounts in place of "<currency>".
    static void SetCurrencyPos(const Engine::Canvas& canvas, Engine::Label& text, const std::string& msg,
                               const std::vector<std::shared_ptr<SetCurrencyPosData>>& datas);

    static Engine::Ref<Engine::Sprite> ByteToSprite(std::string_view bytes, Vector2 size);
    static Engine::Ref<Engine::Texture> CreateTexture2D(int width, int height, int textureFormat,
                                                        bool mipmap);
    static void CopyTextToClipboard(const std::string& text);
    static void ShowNativePopForm(const std::string& title, const std::string& content,
                                  const std::string& confirm);
    static void ShowNativePopForm(const std::string& title, const std::string& content,
                                  const std::string& confirm, const std::string& cancel,
                                  const PopFormAction& onConfirm, const PopFormAction& onCancel);
    static void ShowNativePopForm(const std::string& title, const std::string& content,
                                  const std::vector<std::string>& labels,
                                  const std::vector<PopFormAction>& callbacks);
    static std::optional<Lua::Bytes> LuaTableToByteArray(const Lua::Table& table);
};

}  // namespace DAvevorizi
