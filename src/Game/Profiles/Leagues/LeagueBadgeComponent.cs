using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>A league's badge. It is hidden for players without a league, and from new players who don't know leagues yet.</summary>
public sealed class LeagueBadgeComponent : ImageComponent
{
    /// <summary>The size of a badge beside a name.</summary>
    public const float SmallSize = 30;

    public LeagueBadgeComponent(float size = SmallSize)
    {
        this.Size(size, size).Align(Align.Center);
        active = false;
    }

    public void SetInfo(int leagueIndex)
    {
        var league = LeagueInfo.Get(leagueIndex);
        picture = league?.iconResource ?? default;
        active = league != null && !SocialUtils.player.learnsRatingLater;
        purpose = league == null ? null : () => (league.GetTitle(), "League|Text");
    }
}
