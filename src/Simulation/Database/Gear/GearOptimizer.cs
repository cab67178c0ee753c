namespace VL2.Database;

/// <summary>
/// Fills a bag so that its pieces bring many stars. It places the pieces in many different orders and keeps the best bag. The same pieces always lead
/// to the same result.
/// </summary>
public sealed class GearOptimizer
{
    private const int Tries = 120;

    /// <summary>How many stars an artifact is worth for each step of its rarity.</summary>
    private const int ArtifactStars = 2;

    private readonly Placement[] own;
    private readonly Placement[][] spots;
    private readonly int[] maxStars;
    private readonly List<Placement> laid = [];
    private readonly Placement?[] bag = new Placement?[HeroInventoryGrid.Rows * HeroInventoryGrid.Columns];
    private readonly int[] stars;

    /// <summary>The state of the random numbers. Each search starts with 1, so that the same pieces always lead to the same bag.</summary>
    private uint chance = 1;

    private GearOptimizer(HeroInventoryGrid empty, IEnumerable<HeroInventoryItemInfo> pieces, GearCatalog gear)
    {
        HeroInventoryItemInfo[] sorted = [.. pieces.OrderByDescending(piece => (double)piece.stars / piece.GetScheme(0).cells.Length)
            .ThenBy(piece => piece.clientId)];
        int[] kinds = [.. sorted.Concat(empty.items.Select(item => item.info)).Select(piece => piece.group).Distinct()];
        maxStars = Array.ConvertAll(kinds, kind => gear.FindRules(kind)?.customRules.Length ?? 0);
        stars = new int[kinds.Length];
        own = [.. empty.items.Select(item => new Placement(item, Array.IndexOf(kinds, item.info.group)))];
        var known = new OrderedDictionary<HeroInventoryItemInfo, Placement[]>();
        foreach (var piece in sorted.Distinct()) known.Add(piece, [.. FindSpots(empty, piece, Array.IndexOf(kinds, piece.group))]);
        spots = Array.ConvertAll(sorted, piece => known[piece]);
    }

    /// <param name="empty">The bag with nothing in it but the hero's permanent piece.</param>
    /// <param name="pieces">All pieces that could be placed, including duplicates.</param>
    public static WornItem[] Optimize(HeroInventoryGrid empty, IReadOnlyList<HeroInventoryItemInfo> pieces, GearCatalog gear)
        => new GearOptimizer(empty, pieces, gear).FindBest();

    /// <summary>The score of a bag. The search keeps the bag with the highest score.</summary>
    public static int GetScore(HeroInventoryGrid bag, GearCatalog gear)
    {
        var stars = new StarCount(bag.items);
        return stars.kinds.Sum(kind => int.Min(kind.stars, gear.FindRules(kind.kind)?.customRules.Length ?? 0)) + stars.artifacts.Sum(GetScore);
    }

    private static int GetScore(HeroInventoryItemInfo artifact) => ArtifactStars * ((int)artifact.rarity + 1);

    private static IEnumerable<Placement> FindSpots(HeroInventoryGrid empty, HeroInventoryItemInfo piece, int kind)
        => from rotation in Enumerable.Range(0, 4)
           let scheme = piece.GetScheme(rotation)
           from row in Enumerable.Range(0, int.Max(0, HeroInventoryGrid.Rows - scheme.rows + 1))
           from column in Enumerable.Range(0, int.Max(0, HeroInventoryGrid.Columns - scheme.columns + 1))
           let item = new PlacedItem(piece, new(piece.clientId, row, column, rotation))
           where empty.Check(item) == HeroInventoryError.None
           select new Placement(item, kind);

    private WornItem[] FindBest()
    {
        var (best, most) = (Array.Empty<WornItem>(), 0);
        var order = Enumerable.Range(0, spots.Length).ToArray();
        for (var i = 0; i < Tries; i++)
        {
            Pack(order);
            if (Count() is var worth && worth > most) (best, most) = ([.. laid.Skip(own.Length).Select(placement => placement.item.place)], worth);
            Mix(order);
        }
        return best;
    }

    private void Pack(int[] order)
    {
        laid.Clear();
        Array.Clear(bag);
        foreach (var placement in own) Put(placement);
        foreach (var piece in order)
            if (FindBest(spots[piece]) is { } placement) Put(placement);
    }

    /// <summary>
    /// The place where the piece adds most to the score; null if it adds nothing anywhere. Of equally good places, the first one is taken.
    /// </summary>
    private Placement? FindBest(Placement[] places)
    {
        var (best, most) = (default(Placement), Count());
        foreach (var placement in places)
        {
            if (!IsFree(placement)) continue;
            Put(placement);
            if (Count() is var worth && worth > most) (best, most) = (placement, worth);
            Take(placement);
        }
        return best;
    }

    private bool IsFree(Placement placement)
    {
        foreach (var cell in placement.cells)
            if (bag[cell] != null) return false;
        if (placement.item.info is not ArtifactInfo artifact) return true;
        foreach (var other in laid)
            if (other.item.info is ArtifactInfo worn && worn.slotType == artifact.slotType) return false;
        return true;
    }

    private void Put(Placement placement)
    {
        laid.Add(placement);
        foreach (var cell in placement.cells) bag[cell] = placement;
    }

    private void Take(Placement placement)
    {
        laid.RemoveAt(laid.Count - 1);
        foreach (var cell in placement.cells) bag[cell] = null;
    }

    /// <summary>
    /// Calculates the same score as <see cref="GetScore(HeroInventoryGrid, GearCatalog)"/> for the current bag, but much faster, since the
    /// search needs it very often.
    /// </summary>
    private int Count()
    {
        Array.Clear(stars);
        var worth = 0;
        foreach (var placement in laid)
        {
            var piece = placement.item.info;
            if (piece.itemType == HeroInventoryItemType.Ultimate) worth += GetScore(piece);
            else stars[placement.kind] += CountLit(placement) + (IsCovered(placement) ? piece.stars : 0);
        }
        for (var i = 0; i < stars.Length; i++) worth += int.Min(stars[i], maxStars[i]);
        return worth;
    }

    private int CountLit(Placement placement)
    {
        var (lit, wanted) = (0, placement.item.info.bonusItemType);
        foreach (var cell in placement.stars)
            if (bag[cell] is { } other && (wanted == HeroInventoryItemType.None || wanted == other.item.info.itemType)) lit++;
        return lit;
    }

    private bool IsCovered(Placement placement)
    {
        foreach (var cell in placement.diamonds)
            if (cell < 0 || bag[cell]?.item.info.itemType != HeroInventoryItemType.Ultimate) return false;
        return true;
    }

    /// <summary>Slightly changes the order in which the search places the pieces.</summary>
    private void Mix(int[] order)
    {
        for (var i = 0; i < 3 && order.Length > 1; i++)
        {
            var (one, other) = (Draw(order.Length), Draw(order.Length));
            (order[one], order[other]) = (order[other], order[one]);
        }
    }

    private int Draw(int count) => (int)((chance = chance * 1664525 + 1013904223) >> 8) % count;

    /// <summary>A piece at one of the places where it could lie.</summary>
    /// <param name="kind">The index of the piece's kind.</param>
    private sealed class Placement(PlacedItem item, int kind)
    {
        public readonly PlacedItem item = item;
        public readonly int kind = kind;
        public readonly int[] cells = Array.ConvertAll(item.cells, GetIndex);
        public readonly int[] stars = [.. item.stars.Where(HeroInventoryGrid.IsInside).Select(GetIndex)];
        public readonly int[] diamonds = [.. item.diamonds.Select(cell => HeroInventoryGrid.IsInside(cell) ? GetIndex(cell) : -1)];

        private static int GetIndex(HeroInventoryCellPosition cell) => cell.row * HeroInventoryGrid.Columns + cell.column;
    }
}
