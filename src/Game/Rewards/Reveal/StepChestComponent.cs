using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// Shows closed chests, which land and then open by themselves. A single large chest waits longer, so that the player can open it with a press.
/// </summary>
internal sealed class StepChestComponent : RevealStep
{
    /// <summary>
    /// Seconds from landing until the chests start to open: for small or several chests, and for a single large chest without a press.
    /// </summary>
    private const float FirstLook = 0.4f, Patience = 2.5f;

    /// <summary>Seconds for which presses are ignored after a large chest starts to open, because they may belong to a double click.</summary>
    private const float DoubleClickTime = 0.35f;

    private readonly bool isTreasure;
    private readonly ChestsComponent chests;
    private readonly Group texts = new() { layout = LineLayout.Column(Theme.gap) };

    public StepChestComponent(ChestInfo[] infos, ChestsComponent chests)
    {
        (this.chests, isTreasure) = (chests, infos is [{ isTreasure: true }]);
        layout = LineLayout.Column(Theme.gap);
        padding = Theme.screenMargin;
        Add(new Group().Grow(0.35f));
        Add(texts);
        var title = texts.Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        if (infos.Length == 1) title.SetText(infos[0].GetTitle());
        else title.SetText("Reveal|Chests", infos.Length);
        var leagues = infos.Select(chest => ChestContent.FindLeague(chest, SocialUtils.player.leagueIndex));
        if (leagues.FirstOrDefault(league => league != null) is { leagueIndex: > 0 } league) ShowLeague(league); // the first league has no bonus
        Add(new Group().Grow(6));
        At(length, chests.Open);
    }

    public override int thingCount => 0;
    public override LocalizationKey action => "Reveal|Open";
    public override bool isWaiting => isTreasure && time > ChestPose.FallTime && time < length;
    public override bool isOver => time >= length + chests.openTime;

    protected override float length => ChestPose.FallTime + (isTreasure ? Patience : FirstLook);

    /// <summary>Passes the lower edge of the text to the chests, which get the room below it.</summary>
    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        chests.ceiling = texts.position.y + texts.size.y;
    }

    /// <summary>Shows the league that determines the contents of the chests.</summary>
    private void ShowLeague(LeagueInfo league)
    {
        var row = texts.Add(new Group { layout = LineLayout.Row(Theme.smallGap, Align.Center) });
        row.Add(new LeagueBadgeComponent()).SetInfo(league.leagueIndex);
        row.Add(new TextComponent { role = TextRole.Badge, maxLines = 1 }.Align(Align.Center)).SetText(league.title);
    }

    /// <summary>Opens a large chest. The player can also skip the opening animation, but not with the second press of a double click.</summary>
    public override bool HandlePress()
    {
        if (!isWaiting) return time > (isTreasure ? length + DoubleClickTime : ChestPose.FallTime);
        Finish();
        return false;
    }
}
