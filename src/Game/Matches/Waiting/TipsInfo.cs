using VL2.Database;

namespace VL2.Matches;

/// <summary>All tips, in groups: those who have won more battles get other advice.</summary>
public sealed class TipsInfo : DatabaseItem<TipsInfo>
{
    public sealed class TipItem
    {
        /// <summary>So many victories replace the tips before by these.</summary>
        public int winsCount;
        public TipInfo[] tipsInfo = [];
    }

    /// <summary>From the fewest victories to the most.</summary>
    public TipItem[] items = [];

    private TipItem? shuffledItem;
    private TipInfo[] shuffled = [];

    /// <summary>A tip about the map if there is one, else one that fits everywhere.</summary>
    public TipInfo? GetTip(MapHeader map, int wins)
    {
        var tips = FindUnlocked(wins)?.tipsInfo ?? [];
        return Pick(general: false) ?? Pick(general: true);

        TipInfo? Pick(bool general) => tips.Where(tip => tip.ConstainsMap(map, general)).Shuffle().FirstOrDefault();
    }

    /// <summary>One tip after the other, in an order that stays until they are shuffled again.</summary>
    public TipInfo? GetTip(int index, int wins)
    {
        if (shuffledItem != FindUnlocked(wins)) Shuffle(wins);
        return shuffled.Length == 0 ? null : shuffled[index % shuffled.Length];
    }

    public void Shuffle(int wins)
    {
        shuffledItem = FindUnlocked(wins);
        shuffled = [.. (shuffledItem?.tipsInfo ?? []).Shuffle()];
    }

    private TipItem? FindUnlocked(int wins) => items.LastOrDefault(item => item.winsCount <= wins);
}
