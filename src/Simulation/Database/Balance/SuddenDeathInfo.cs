using KX.Content;

namespace VL2.Database;

/// <summary>How a match that lasts too long is brought to its end. Times are in ticks.</summary>
public sealed class SuddenDeathInfo : DataAsset
{
    public long tick = -1;
    public float speedFactorOnPreview = 0.5f;
    public long ticksForPreview = 90;
    public float speedFactorAfterSuddenDeath = 2;

    public SoundId playerDeathSfx;

    /// <summary>
    /// Whether the clock shows the time since the start of the match, instead of counting down to the preview of the special rules and then to the
    /// end.
    /// </summary>
    public bool defaultTimeCount = true;
    public Item[]? customConfigsByLeague;
    public CounterPhaseInfo[]? counterPhaseInfo;
    public long tickForCounterBeforeMatchEnd = -1;
    public long tickForCounterBeforePreview = -1;

    /// <summary>Returns an empty value for a phase that isn't listed.</summary>
    public CounterPhaseInfo GetCounterPhaseInfo(CounterPhaseType type)
    {
        foreach (var phase in counterPhaseInfo ?? [])
            if (phase.type == type) return phase;
        return default;
    }

    public enum CounterPhaseType : byte
    {
        None,
        BeforePreview,
        BeforeMatchEnd,
    }

    public struct CounterPhaseInfo
    {
        public long tick;
        public CounterPhaseType type;
    }

    public struct Item
    {
        public int leagueIndex;
        public CustomRulesInfo[]? list;
    }
}
