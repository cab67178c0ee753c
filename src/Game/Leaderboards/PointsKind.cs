using KX.Content;
using VL2.Rewards;

namespace VL2.Leaderboards;

/// <summary>The type of points in a ranking, with icon, name and explanation.</summary>
public sealed record PointsKind(PictureId sign, Func<(LocalizationKey name, LocalizationKey use)> purpose)
{
    public static PointsKind rating { get; } = new("icon/cup", () => GameResourcesManager.Get(GiftType.Rating).DescribeWithName());

    /// <summary>The points in the weekly hero leagues.</summary>
    public static PointsKind ofHeroes { get; } = new("icon/token", () => ("HeroLeague|Tokens", "HeroLeague|TokensText"));

    public static PointsKind ofContests { get; } = new("icon/wind-flag", () => ("Event|Points", "Event|PointsText"));
}
