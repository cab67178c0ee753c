using KX.Content;
using VL2.Rewards;

namespace VL2.Boards;

/// <summary>The type of points in a ranking, with icon, name and explanation.</summary>
public sealed record CountedPoints(PictureId sign, Func<(LocalizationKey name, LocalizationKey use)> purpose)
{
    public static CountedPoints rating { get; } = new("icon/cup", () => GameResourcesManager.Get(GiftType.Rating).Tell());

    /// <summary>The points in the weekly hero leagues.</summary>
    public static CountedPoints ofHeroes { get; } = new("icon/token", () => ("HeroLeague|Tokens", "HeroLeague|TokensText"));

    public static CountedPoints ofContests { get; } = new("icon/wind-flag", () => ("Event|Points", "Event|PointsText"));
}
