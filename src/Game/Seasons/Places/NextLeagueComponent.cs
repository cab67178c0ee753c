using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Seasons.Places;

/// <summary>The league of the player, how near the next one is, and what that brings.</summary>
public sealed class NextLeagueComponent : WindowComponent
{
    private const float BadgeSize = 84, NextSize = 44;

    private readonly LeagueBannerComponent banner = new(BadgeSize);
    private readonly LeagueBadgeComponent badge = new(NextSize);
    private readonly ProgressComponent bar = new();
    private readonly TextComponent note = new() { role = TextRole.Small, maxLines = 2, bestFit = true, color = Theme.chalk };

    public NextLeagueComponent()
    {
        layout = StackLayout.instance;
        Add(banner);
        banner.words.Grow();
        var way = banner.words.Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        way.Add(bar.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        way.Add(badge);
        banner.words.Add(note);
        this.Follow(Refresh, CallbackEventType.LeagueChanged, CallbackEventType.ChallengesChanged);
    }

    private void Refresh()
    {
        var player = SocialUtils.player;
        var (own, next) = (LeagueInfo.Get(player.leagueIndex), LeagueInfo.Get(player.leagueIndex + 1));
        if (own != null) banner.SetInfo(own);
        badge.SetInfo(next?.leagueIndex ?? -1);
        var rating = int.Max(player.season.bestRating, player.leagueRating);
        if (next?.terms is { rating: > 0 } terms)
        {
            var begin = own?.terms?.rating ?? 0;
            bar.SetValue((rating - begin) / (float)(terms.rating - begin));
            bar.label.SetValue($"{rating} / {terms.rating}");
            if (own?.terms is { chestGold: > 0 } now) note.SetText("Places|Next", now.chestGold, terms.chestGold);
            else note.SetText("Places|First", terms.chestGold);
        }
        else
        {
            bar.SetValue(1);
            bar.label.SetValue($"{rating}");
            note.SetText("Places|Highest", own?.terms?.chestGold ?? 0);
        }
    }
}
