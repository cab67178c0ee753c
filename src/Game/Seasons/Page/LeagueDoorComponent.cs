using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Seasons.Places;

namespace VL2.Seasons;

/// <summary>The player's league, place and rating. It leads to all who play in this season.</summary>
internal sealed class LeagueDoorComponent : ButtonComponent
{
    private const float BadgeSize = 68, ArrowSize = 22;

    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent title = new() { role = TextRole.Button, maxLines = 1, bestFit = true };
    private readonly TextComponent points = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };

    public LeagueDoorComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(badge);
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Align.Center));
        words.Add(title);
        words.Add(points);
        Add(new ImageComponent { picture = "icon/arrow" }.Size(ArrowSize, ArrowSize).Align(Align.Center));
        SetCallback(() => WindowSystem.Show<PlacesScreen>());
    }

    public override string? description => $"button \"{title.text}\"";

    public void UpdateInfo()
    {
        var player = SocialUtils.player;
        var league = LeagueInfo.Get(player.leagueIndex);
        badge.SetInfo(player.leagueIndex);
        SetColor(league?.color);
        title.SetText(league?.title ?? default);
        // the best rating of the season decides about the place
        if (player.leaguePlace is > 0 and var place)
            points.SetText("Season|PlaceAndRating", Localization.Write(place), Localization.Write(player.season.bestRating));
        else points.SetText("Season|Rating", Localization.Write(player.eloRating));
    }
}
