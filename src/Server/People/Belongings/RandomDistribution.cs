namespace Server.People;

internal static class RandomDistribution
{
    /// <summary>Divides something at random, but gives nobody more than they need.</summary>
    /// <param name="kinds">The maximum number of takers among whom it is divided. Others only get what these can't use.</param>
    /// <returns>How much is left over.</returns>
    public static int Share<T>(this CallContext context, int count, int kinds, IEnumerable<T> takers, Func<T, int> countNeeded, Action<T, int> give)
    {
        if (count == 0) return 0;
        var open = takers.Where(taker => countNeeded(taker) > 0).ToArray();
        context.chance.Shuffle(open);
        var portion = (count + kinds - 1) / kinds;
        while (count > 0 && open.Length > 0)
        {
            foreach (var taker in open)
            {
                var part = Math.Min(Math.Min(portion, count), countNeeded(taker));
                if (part == 0) break;
                give(taker, part);
                count -= part;
            }
            open = Array.FindAll(open, taker => countNeeded(taker) > 0);
        }
        return count;
    }
}
