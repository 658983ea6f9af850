#include "engine/draw/painter.h"

#include <SDL_video.h>
#include <gmock/gmock.h>

#include "engine/base/main_thread.h"
#include "engine/draw/graphics_device.h"
#include "engine/draw/screen_picture.h"
#include "engine/draw/window.h"

using namespace Engine;

namespace {

constexpr Pixel red{255, 0, 0, 255}, green{0, 255, 0, 255}, black{0, 0, 0, 255};

// Two by two pixels: red below, green above.
Ref<Texture> TwoColors() {
    auto texture = Asset::Make<Texture>(2, 2);
    texture->SetPixels({red, red, green, green});
    return texture;
}

Pixel PaintedAt(const DrawList& list, int x, int y) {
    Painter painter;
    painter.Paint(list, 20, 20);
    return painter.Picture()->At(x, y);
}

}  // namespace

TEST(Painter, ShowsPicturesUprightMirroredAndClipped) {
    auto texture = TwoColors();
    Mesh mesh;
    mesh.AddRectangle({2, 2, 10, 10}, {0, 0, 2, 2}, {});
    DrawList upright, mirrored, clipped;
    upright.Add(mesh, {}, texture, {0, 0, 20, 20});
    EXPECT_EQ(PaintedAt(upright, 3, 3), red);
    EXPECT_EQ(PaintedAt(upright, 11, 11), green);
    EXPECT_EQ(PaintedAt(upright, 12, 11), black);
    mirrored.Add(mesh, {{0, 14}, {1, 0}, {0, -1}}, texture, {0, 0, 20, 20});
    EXPECT_EQ(PaintedAt(mirrored, 3, 3), green);
    clipped.Add(mesh, {}, texture, {0, 0, 20, 5});
    clipped.Add(mesh, {{0, 30}}, texture, {0, 0, 20, 5});
    EXPECT_EQ(clipped.Vertices().size(), upright.Vertices().size()) << "what nobody sees isn't painted";
    EXPECT_EQ(PaintedAt(clipped, 3, 4), red);
    EXPECT_EQ(PaintedAt(clipped, 3, 5), black);
}

TEST(Painter, MovesNeighboursBetweenTwoPixelsTheSameWay) {
    auto texture = TwoColors();
    Mesh mesh;
    mesh.AddRectangle({2.49999f, 2, 2, 2}, {0, 0, 2, 2}, {});
    mesh.AddRectangle({4.50001f, 2, 2, 2}, {0, 0, 2, 2}, {});
    DrawList list;
    list.Add(mesh, {}, texture, {0, 0, 20, 20});
    for (int x = 2; x < 6; ++x) EXPECT_EQ(PaintedAt(list, x, 2), red) << x;
}

TEST(Painter, PaintsEachPixelOfAdjoiningTrianglesOnce) {
    Vertex corners[5] = {{{3, 3}}, {{17, 4}}, {{16, 18}}, {{2, 15}}, {{9.3f, 9.7f}}};
    for (Vertex& corner : corners) corner.color = {1, 1, 1, 0.5f};
    std::uint32_t fan[] = {0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4};
    DrawList list;
    list.Add(corners, fan, nullptr, {0, 0, 20, 20});
    Painter painter;
    painter.Paint(list, 20, 20);
    auto picture = painter.Picture();
    for (int y = 5; y < 14; ++y)
        for (int x = 5; x < 14; ++x) EXPECT_NEAR(picture->At(x, y).g, 128, 1) << x << ' ' << y;
}

TEST(Painter, PaintsAgainOnlyWhatChanged) {
    auto texture = TwoColors();
    Mesh mesh;
    mesh.AddRectangle({2, 2, 10, 10}, {0, 0, 2, 2}, {});
    Painter painter;
    auto paint = [&](float alpha) {
        DrawList list;
        list.Add(mesh, {}, texture, {0, 0, 20, 20}, alpha);
        return painter.Paint(list, 20, 20);
    };
    EXPECT_TRUE(paint(1));
    EXPECT_FALSE(paint(1));
    EXPECT_TRUE(paint(0.5f));
    texture->Set(0, 0, green);
    EXPECT_TRUE(paint(0.5f));
}

TEST(Painter, PaintsEverythingAgainAfterTheDeviceWasLost) {
    auto texture = TwoColors();
    auto shader = Asset::Make<Shader>("void main() { shown = Picture(point).grba; }", "swap");
    Mesh mesh;
    mesh.AddRectangle({2, 2, 10, 10}, {0, 0, 2, 2}, {});
    DrawList list;
    list.Add(mesh, {}, texture, {0, 0, 20, 20}, 1, Material::Of(shader));
    Painter painter;
    painter.Paint(list, 20, 20);
    GraphicsDevice::Renew();
    EXPECT_TRUE(painter.Paint(list, 20, 20));
    EXPECT_EQ(painter.Picture()->At(3, 3), green);
}

TEST(Painter, NeverShowsTheNeighboursInAnAtlas) {
    auto atlas = Asset::Make<Texture>(32, 8);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 32; ++x) atlas->Set(x, y, x >= 8 && x < 16 ? red : green);
    for (float size : {2.0f, 5.0f, 8.0f, 15.0f}) {
        Mesh mesh;
        mesh.AddRectangle({1, 1, size, size}, {8, 0, 8, 8}, {});
        DrawList list;
        list.Add(mesh, {}, atlas, {0, 0, 20, 20});
        for (int at : {1, static_cast<int>(size)}) EXPECT_EQ(PaintedAt(list, at, at), red) << size;
    }
}

TEST(Painter, ShowsASqueezedPartAsSharpAsThePictureAroundIt) {
    auto texture = Asset::Make<Texture>(16, 16);
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x) texture->Set(x, y, x < 9 ? red : green);
    Mesh mesh;
    mesh.AddRectangle({0, 0, 8, 1}, {0, 0, 16, 16}, {});
    for (Vertex& vertex : mesh.vertices) vertex.pixelSize = 0.5f;
    DrawList list;
    list.Add(mesh, {{}, {2, 0}, {0, 2}}, texture, {0, 0, 20, 20});
    EXPECT_EQ(PaintedAt(list, 8, 1), red);
    EXPECT_EQ(PaintedAt(list, 9, 1), green);
}

TEST(Window, FitsTheDesktopInItsOwnShape) {
    Window window("cat", 8000, 4000);
    EXPECT_LT(window.Size().x, 8000);
    EXPECT_NEAR(window.Size().x / window.Size().y, 2, 0.01f);
}

TEST(Window, ShowsTheListInItsOwnSize) {
    Screen::SetSize(64, 32);
    Window window("cat", 64, 32);
    EXPECT_EQ(window.Size(), (Vector2{64, 32}));
    window.Show({});
    Screen::SetSize(128, 64);
    window.Show({});
    Screen::SetSize(0, 0);
}

TEST(Window, LetsTheScreenGoDarkUnlessTheGameForbidsIt) {
    Window window("cat", 64, 32);
    for (int timeout : {Screen::neverSleep, Screen::sleepAsTheSystemSays, 60}) {
        Screen::sleepTimeout = timeout;
        window.Show({});
        EXPECT_EQ(SDL_IsScreenSaverEnabled(), timeout != Screen::neverSleep) << timeout;
    }
}

TEST(Window, HandsItsNextPictureOverWhenItIsReady) {
    Mesh mesh;
    mesh.AddRectangle({0, 0, 64, 32}, {0, 0, 2, 2}, {});
    DrawList list;
    list.Add(mesh, {}, TwoColors(), {0, 0, 64, 32});
    Window window("cat", 64, 32);
    for (int width : {64, 128}) {  // As large as the window, and fitted into it.
        Screen::SetSize(width, width / 2);
        window.Show(list);
        Ref<Texture> picture;
        ScreenPicture::TakeLater([&](const Ref<Texture>& taken) { picture = taken; });
        window.Show(list);
        EXPECT_FALSE(ScreenPicture::Wanted() || picture);
        while (!picture) MainThread::RunPosted();
        EXPECT_EQ(picture->Width(), width);
        EXPECT_EQ(picture->At(1, 1), red);
        EXPECT_EQ(picture->At(1, 30), green);
    }
    Screen::SetSize(0, 0);
}
