using KX.Content;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Matches;

/// <summary>The record of all tips, in groups: players who have won more battles get other advice.</summary>
public sealed class TipsInfo : DatabaseItem<TipsInfo>
{
    public sealed class TipItem
    {
        /// <summary>The number of victories from which on these tips replace those before them.</summary>
        public int winsCount;
        public TipInfo[] tipsInfo = [];
    }

    /// <summary>The groups from the fewest victories to the most.</summary>
    public TipItem[] items = [];

    private TipItem? shuffledItem;
    private TipInfo[] shuffled = [];

    /// <summary>Finds a tip about the map if there is one, else one that fits everywhere.</summary>
    public TipInfo? GetTip(MapHeader map, int wins)
    {
        var tips = FindUnlocked(wins)?.tipsInfo ?? [];
        return Pick(general: false) ?? Pick(general: true);

        TipInfo? Pick(bool general) => tips.Where(tip => tip.ConstainsMap(map, general)).Shuffle().FirstOrDefault();
    }

    /// <summary>Finds one tip after the other, in an order that stays until they are shuffled again.</summary>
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

/// <summary>A piece of advice for those who wait.</summary>
public sealed class TipInfo : DataAsset
{
    /// <summary>The maps that the tip is about; without any it fits everywhere.</summary>
    public MapHeader[] onMapsOnly = [];

    /// <summary>The text, which can take numbers from what all battles have in common.</summary>
    public LocalizationKey text;

    public string Write() => DataText.Write(text, [.. DatabaseManager.GetFiltered<BattleParametersInfo>()]);

    /// <summary>Whether the tip is about the map.</summary>
    /// <param name="returnByDefault">The answer for a tip that fits everywhere.</param>
    public bool ConstainsMap(MapHeader map, bool returnByDefault = false) => onMapsOnly.Length == 0 ? returnByDefault : onMapsOnly.Contains(map);
}
