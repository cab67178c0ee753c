using KX.Content;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Matches;

/// <summary>All tips, grouped by the player's number of victories.</summary>
public sealed class TipsInfo : DatabaseItem<TipsInfo>
{
    public sealed class TipItem
    {
        /// <summary>The number of victories from which this group replaces the previous one.</summary>
        public int winsCount;
        public TipInfo[] tipsInfo = [];
    }

    /// <summary>The groups in ascending order of victories.</summary>
    public TipItem[] items = [];

    private TipItem? shuffledItem;
    private TipInfo[] shuffled = [];

    /// <summary>Returns a random tip about the map if there is one, otherwise a general one; null if there is neither.</summary>
    public TipInfo? GetTip(MapHeader map, int wins)
    {
        var tips = FindUnlocked(wins)?.tipsInfo ?? [];
        return Pick(general: false) ?? Pick(general: true);

        TipInfo? Pick(bool general) => tips.Where(tip => tip.ConstainsMap(map, general)).Shuffle().FirstOrDefault();
    }

    /// <summary>Returns a tip by its index in the shuffled order, which repeats after the last tip; null if there are no tips.</summary>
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

/// <summary>A tip, and the maps to which it applies.</summary>
public sealed class TipInfo : DataAsset
{
    /// <summary>The maps to which the tip applies; empty for all.</summary>
    public MapHeader[] onMapsOnly = [];

    /// <summary>The text, in which placeholders are replaced by values of <see cref="BattleParametersInfo"/>.</summary>
    public LocalizationKey text;

    public string Write() => TextPlaceholders.Write(text, [.. DatabaseManager.GetFiltered<BattleParametersInfo>()]);

    /// <summary>Whether the tip is about the map.</summary>
    /// <param name="returnByDefault">The result for tips that apply to all maps.</param>
    public bool ConstainsMap(MapHeader map, bool returnByDefault = false) => onMapsOnly.Length == 0 ? returnByDefault : onMapsOnly.Contains(map);
}
