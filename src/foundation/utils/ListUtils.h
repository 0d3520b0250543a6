#pragma once
#include "engine/Log.h"
#include "engine/Random.h"
#include "foundation/utils/Array2.h"
#include <climits>
#include <iterator>
#include <stdexcept>
#include <string>

namespace Games {

struct IntRect {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const IntRect&) const = default;
};

/// Shuffles, searches and fills for arrays, lists and two-dimensional arrays.
class ListUtils {
public:
    /// Swaps each place in order with one drawn from all, so a shuffle always takes as many draws as there are
    /// elements.
    template <class List> static void Shuffle(List& list) {
        int count = int(std::size(list));
        for (int i = 0; i < count; i++) {
            using std::swap;
            swap(list[i], list[Engine::Random::Range(0, count)]);
        }
    }
    template <class T> static void Shuffle(Array2<T>& array) {
        for (int i = 0; i < array.Length0(); i++)
            for (int j = 0; j < array.Length1(); j++) {
                int a = Engine::Random::Range(0, array.Length0()), b = Engine::Random::Range(0, array.Length1());
                std::swap(array(i, j), array(a, b));
            }
    }
    template <class List> static decltype(auto) GetRandom(List&& list) {
        int count = int(std::size(list));
        if (!count) throw std::out_of_range("GetRandom: the list is empty");
        return list[Engine::Random::Range(0, count)];
    }
    /// −1 when it isn't there.
    template <class Sequence, class T> static int IndexOf(const Sequence& collection, const T& searchItem) {
        int index = 0;
        for (const auto& item : collection) {
            if (item == searchItem) return index;
            index++;
        }
        return -1;
    }

    template <class List, class T>
        requires(!requires(const T& t) { std::size(t); })
    static void Fill(List& array, const T& value) {
        for (auto&& item : array) item = value;
    }
    template <class List, class From>
        requires requires(const From& f) { std::size(f); }
    static void Fill(List& array, const From& source) {
        for (std::size_t i = 0; i < std::size(array); i++) {
            if (i >= std::size(source)) throw std::out_of_range("Fill: the source is too short");
            array[i] = source[i];
        }
    }
    template <class T> static void Fill(Array2<T>& array, const T& value) {
        Each(array, [&](int i, int j) { array(i, j) = value; });
    }
    template <class T> static void Fill(Array2<T>& array, const Array2<T>& source) {
        Each(array, [&](int i, int j) {
            if (i >= source.Length0() || j >= source.Length1())
                throw std::out_of_range("Fill: the source is too small");
            array(i, j) = source(i, j);
        });
    }

    template <class T> static Array2<T> Transpose(const Array2<T>& array) {
        Array2<T> turned(array.Length1(), array.Length0());
        Each(array, [&](int i, int j) { turned(j, i) = array(i, j); });
        return turned;
    }
    /// A quarter turn: a row a, b, c becomes a column c, b, a.
    template <class T> static Array2<T> RotateMatrix(const Array2<T>& matrix) {
        Array2<T> turned(matrix.Length1(), matrix.Length0());
        Each(matrix, [&](int i, int j) { turned(matrix.Length1() - 1 - j, i) = matrix(i, j); });
        return turned;
    }
    /// x runs along the first index.
    template <class T> static Array2<T> Cut(const Array2<T>& array, IntRect rect) {
        if (rect.x < 0 || rect.y < 0 || rect.x + rect.width > array.Length0() || rect.y + rect.height > array.Length1())
            throw std::runtime_error("Rect out of bounds");
        Array2<T> cut(rect.width, rect.height);
        Each(cut, [&](int i, int j) { cut(i, j) = array(rect.x + i, rect.y + j); });
        return cut;
    }
    /// The least rectangle with all that `where` accepts, x along the first index; empty when it accepts none.
    template <class T, class F> static IntRect GetRect(const Array2<T>& array, F&& where) {
        int i0 = INT_MAX, j0 = INT_MAX, i1 = -1, j1 = -1;
        Each(array, [&](int i, int j) {
            if (!where(array(i, j))) return;
            i0 = std::min(i0, i), i1 = std::max(i1, i);
            j0 = std::min(j0, j), j1 = std::max(j1, j);
        });
        return i1 < 0 ? IntRect() : IntRect{i0, j0, i1 - i0 + 1, j1 - j0 + 1};
    }
    /// The same with x along the second index; when `where` accepts none, its size isn't positive.
    template <class T, class F> static IntRect GetBoundingRect(const Array2<T>& array, F&& where) {
        IntRect rect = GetRect(array, where);
        if (!rect.width) return {array.Length1(), array.Length0(), 1 - array.Length1(), 1 - array.Length0()};
        return {rect.y, rect.x, rect.height, rect.width};
    }
    template <class T, class F> static void VisitNeighbors(const Array2<T>& array, int x, int y, F&& visit) {
        if (x > 0) visit(x - 1, y);
        if (x < array.Length0() - 1) visit(x + 1, y);
        if (y > 0) visit(x, y - 1);
        if (y < array.Length1() - 1) visit(x, y + 1);
    }
    template <class List> static std::string ToStringBeauty(const List& collection) {
        std::string text = "[";
        const char* between = "";
        for (const auto& item : collection) text += std::exchange(between, ", ") + Engine::ToText(item);
        return text + "]";
    }

private:
    template <class T, class F> static void Each(const Array2<T>& array, F&& visit) {
        for (int i = 0; i < array.Length0(); i++)
            for (int j = 0; j < array.Length1(); j++) visit(i, j);
    }
};

}  // namespace Games
