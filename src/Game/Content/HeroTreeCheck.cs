/*
 * Matches the cells of hero trees with the loaded skills by clientId in both directions, and
 * reports each side that lacks a partner at its own place in the data.
 */
using KX.Content.Data;
using VL2.Database;

namespace VL2.Content;

/// <summary>Checks that the skill trees of heroes contain only skills that exist, and that each <see cref="HeroPassiveInfo"/> is in a tree.</summary>
internal static class HeroTreeCheck
{
    public static IEnumerable<DataError> Run(RecordLoader loader)
    {
        // Cells are numbered before the empty ones are dropped, so that the number still fits the
        // item's position in the file.
        var planted = (from tree in loader.Origins.Keys.OfType<HeroPassiveGraph>()
                       from cell in tree.grid.items.Index()
                       where !cell.Item.IsEmpty()
                       select (cell.Item.tag, node: Find(loader.Origins[tree], cell.Index))).ToArray();
        // A lookup, unlike a dictionary, accepts several skills with the same clientId.
        var skills = loader.Origins.Keys.OfType<HeroPassiveInfo>().ToLookup(skill => skill.clientId);
        return
        [
            .. from cell in planted
               where !skills.Contains(cell.tag)
               select new DataError(cell.node, $"There is no HeroPassiveInfo with the clientId {cell.tag}"),
            .. from skill in skills.ExceptBy(planted.Select(cell => cell.tag), skill => skill.Key).SelectMany(skill => skill)
               select new DataError(loader.Origins[skill], "No hero has this skill in their tree"),
        ];
    }

    /// <summary>
    /// Falls back to the whole tree if its node has no such item.
    /// </summary>
    private static DataNode Find(DataNode tree, int place) => tree["grid"]?["items"]?.items.ElementAtOrDefault(place) ?? tree;
}
