using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// Closed chests, which land and then open by themselves: nobody has to press for them twice. Before a treasure there is a moment in which the player
/// can do so with their own hand.
/// </summary>
internal sealed class StepChestComponent : RevealStep
{
    /// <summary>Seconds in which the player sees what has landed, and in which a treasure waits for them.</summary>
    private const float FirstLook = 0.4f, Patience = 2.5f;

    /// <summary>Seconds in which the second press of a double click doesn't skip what the first one has begun.</summary>
    private const float DoubleClickTime = 0.35f;

    private readonly bool isTreasure;
    private readonly ChestsComponent chests;
    private readonly Group words = new() { layout = LineLayout.Column(Theme.gap) };

    public StepChestComponent(ChestInfo[] infos, ChestsComponent chests)
    {
        (this.chests, isTreasure) = (chests, infos is [{ isTreasure: true }]);
        layout = LineLayout.Column(Theme.gap);
        padding = Theme.screenMargin;
        Add(new Group().Grow(0.35f));
        Add(words);
        var title = words.Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        if (infos.Length == 1) title.SetText(infos[0].GetTitle());
        else title.SetText("Reveal|Chests", infos.Length);
        var leagues = infos.Select(chest => ChestContent.FindLeague(chest, SocialUtils.player.leagueIndex));
        if (leagues.FirstOrDefault(league => league != null) is { leagueIndex: > 0 } league) TellLeague(league); // in the first one nothing is more
        Add(new Group().Grow(6));
        At(length, chests.Open);
    }

    public override int thingCount => 0;
    public override LocalizationKey action => "Reveal|Open";
    public override bool isWaiting => isTreasure && time > ChestPose.FallTime && time < length;
    public override bool isOver => time >= length + chests.openTime;

    protected override float length => ChestPose.FallTime + (isTreasure ? Patience : FirstLook);

    /// <summary>Leaves to the chests what lies below the words: with large texts that is less.</summary>
    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        chests.ceiling = words.position.y + words.size.y;
    }

    /// <summary>Tells the league for which the chests are filled: in a higher one they hold more.</summary>
    private void TellLeague(LeagueInfo league)
    {
        var row = words.Add(new Group { layout = LineLayout.Row(Theme.smallGap, Align.Center) });
        row.Add(new LeagueBadgeComponent()).SetInfo(league.leagueIndex);
        row.Add(new TextComponent { role = TextRole.Badge, maxLines = 1 }.Align(Align.Center)).SetText(league.title);
    }

    /// <summary>
    /// Opens a treasure. Players who can't wait until a chest is open don't have to, but the second press of a double click skips nothing.
    /// </summary>
    public override bool LeadOn()
    {
        if (!isWaiting) return time > (isTreasure ? length + DoubleClickTime : ChestPose.FallTime);
        Finish();
        return false;
    }
}
