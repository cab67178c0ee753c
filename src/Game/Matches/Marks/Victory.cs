using Stage.Texts;
using VL2.Managers;
using VL2.Rewards;

namespace VL2.Matches;

/// <param name="strength">Of the computer players who were beaten.</param>
public sealed record Victory(AIComplexity strength, int seconds)
{
    /// <summary>Nobody as strong was ever beaten there: the map gets a new mark.</summary>
    public bool isFirst { get; init; }

    /// <summary>It took less time than all victories over such players there.</summary>
    public bool isFastest { get; init; }

    /// <summary>What it has brought: the mark, or else the honour.</summary>
    public Gain? gain => isFirst
        ? new("icon/star", 0, Localization.Get("Gain|Mark", Localization.Get($"Complexity|{strength}"))) { isRare = true }
        : isFastest ? new("icon/clock", 0, Localization.Get("Gain|BestTime")) { isRare = true } : null;
}
