/*
 * Does the arithmetic on lines of cells and turns cells into names and back. The functions keep no
 * state.
 */
#include "games/paths/shared/cells.h"

#include "collections/list_extensions.h"
#include "foundation/text/text_forms.h"

namespace lumidor::paths {

int IndexIn(const Path& path, Vec2i cell)
{
    return IndexOf(path, [cell](Vec2i each) { return each == cell; });
}

bool IsUnbroken(const Path& path)
{
    // IndexIn finds the first occurrence, so an index other than i means that the cell came
    // earlier. Paths of no cell or one pass.
    for (int i = 1; i < std::ssize(path); ++i)
        if (!AreNeighbours(path[i - 1], path[i]) || IndexIn(path, path[i]) != i) return false;
    return true;
}

int CountTurns(const Path& path)
{
    int turns = 0;
    for (int i = 2; i < std::ssize(path); ++i) turns += path[i] - path[i - 1] != path[i - 1] - path[i - 2];
    return turns;
}

Path CellsBetween(Vec2i from, Vec2i to)
{
    // Equal in both coordinates or in neither: without this a diagonal pair could step past `to`
    // and never end.
    if ((from.x == to.x) == (from.y == to.y)) return {};
    Vec2i step{std::clamp(to.x - from.x, -1, 1), std::clamp(to.y - from.y, -1, 1)};
    Path between;
    for (Vec2i cell = from + step; cell != to; cell += step) between.push_back(cell);
    return between;
}

std::string NameOf(Vec2i cell)
{
    return char('a' + cell.x) + std::to_string(cell.y + 1);
}

std::string NamesOf(const Path& path)
{
    return Join(path, NameOf, " ");
}

Path ParsePath(std::string_view names)
{
    Path path;
    for (char letter : names) {
        // For "b12" the letter adds {1, -1}, the 1 makes y 0 and the 2 makes it 11. A digit needs
        // a letter before it.
        if (letter >= 'a')
            path.push_back({letter - 'a', -1});
        else if (letter != ' ')
            path.back().y = (path.back().y + 1) * 10 + (letter - '0') - 1;
    }
    return path;
}

}  // namespace lumidor::paths
