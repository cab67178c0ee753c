using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>The bag of a hero, as it is in one call. What is changed there is in the document only after <see cref="Save"/>.</summary>
internal sealed class Bag(Turn turn, OwnedHero hero)
{
    public readonly HeroInventoryGrid grid = turn.server.records.gear.Open(turn.server.records.FindHero(hero.clientId), hero.gear, turn.person.forged,
        FindLocked(turn.economy.gear.grid, hero));

    /// <summary>What the hero wears, without what is theirs for good.</summary>
    public IEnumerable<PlacedItem> worn => grid.items.Where(item => !item.isPermanent);

    /// <summary>Each cell costs more than the one before.</summary>
    public int cellPrice => (hero.cells.Count + 1) * turn.economy.gear.grid.cellGold;

    public void Save() => hero.gear = [.. worn.Select(item => item.place)];

    /// <summary>By its place, row by row. So a document remembers it.</summary>
    public static int GetNumber(HeroInventoryCellPosition cell) => (cell.row * HeroInventoryGrid.Columns) + cell.column;

    /// <summary>The bag grows from the left to the right.</summary>
    private static Dictionary<HeroInventoryCellPosition, int> FindLocked(Gear.Grid rules, OwnedHero hero)
    {
        var cells = from column in Enumerable.Range(0, HeroInventoryGrid.Columns)
                    from row in Enumerable.Range(0, HeroInventoryGrid.Rows)
                    select new HeroInventoryCellPosition(row, column);
        return cells.Skip(rules.open).Index().Where(cell => !hero.cells.Contains(GetNumber(cell.Item)))
            .ToDictionary(cell => cell.Item, cell => rules.levels[cell.Index / rules.cellsPerLevel]);
    }
}
