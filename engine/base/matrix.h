#pragma once

#include <array>

#include "engine/base/vector.h"

namespace Engine {

// Leads from one space into another, first by a turn, a stretch and a shift, then by a view. Column by
// column.
struct Matrix {
    std::array<float, 16> numbers{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    bool operator==(const Matrix&) const = default;

    float& At(int row, int column) { return numbers[static_cast<std::size_t>(column * 4 + row)]; }
    float At(int row, int column) const { return numbers[static_cast<std::size_t>(column * 4 + row)]; }

    // First the other one, then this.
    Matrix operator*(const Matrix& first) const {
        Matrix both;
        for (int row = 0; row < 4; ++row)
            for (int column = 0; column < 4; ++column) {
                float sum = 0;
                for (int i = 0; i < 4; ++i) sum += At(row, i) * first.At(i, column);
                both.At(row, column) = sum;
            }
        return both;
    }
    Vector4 operator*(Vector4 v) const {
        auto row = [&](int i) { return At(i, 0) * v.x + At(i, 1) * v.y + At(i, 2) * v.z + At(i, 3) * v.w; };
        return {row(0), row(1), row(2), row(3)};
    }

    // Where the three axes lead and where the origin comes to lie.
    static Matrix FromColumns(const Vector3 (&columns)[4]) {
        Matrix matrix;
        for (int i = 0; i < 4; ++i)
            matrix.At(0, i) = columns[i].x, matrix.At(1, i) = columns[i].y, matrix.At(2, i) = columns[i].z;
        return matrix;
    }
    static Matrix Scaling(Vector3 factors) {
        Matrix matrix;
        matrix.At(0, 0) = factors.x, matrix.At(1, 1) = factors.y, matrix.At(2, 2) = factors.z;
        return matrix;
    }
    // A view without depth, which looks along -z: the box comes to lie between -1 and 1.
    static Matrix Orthographic(float left, float right, float bottom, float top, float nearest,
                               float farthest) {
        Matrix matrix = Scaling({2 / (right - left), 2 / (top - bottom), -2 / (farthest - nearest)});
        matrix.At(0, 3) = -(right + left) / (right - left);
        matrix.At(1, 3) = -(top + bottom) / (top - bottom);
        matrix.At(2, 3) = -(farthest + nearest) / (farthest - nearest);
        return matrix;
    }
};

}  // namespace Engine
