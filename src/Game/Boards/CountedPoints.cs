using KX.Content;
using VL2.Rewards;

namespace VL2.Boards;

/// <summary>What is counted on a board: its sign, its name and what it is good for.</summary>
public sealed record CountedPoints(PictureId sign, Func<(LocalizationKey name, LocalizationKey use)> purpose)
{
    public static CountedPoints rating { get; } = new("icon/cup", () => GameResourcesManager.Get(GiftType.Rating).Tell());

    /// <summary>What heroes compare by for a week.</summary>
    public static CountedPoints ofHeroes { get; } = new("icon/token", () => ("HeroLeague|Tokens", "HeroLeague|TokensText"));

    public static CountedPoints ofContests { get; } = new("icon/wind-flag", () => ("Event|Points", "Event|PointsText"));
}
