using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>One of those who are about to meet, and what to expect of them.</summary>
internal sealed class OpponentComponent : WindowComponent
{
    private const float LargestPortrait = 220, SmallestPortrait = 80;

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Title, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly TextComponent character = new() { role = TextRole.Strong, color = Theme.parchment, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly YouComponent you = new();

    public OpponentComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        var place = Add(new Group()).Grow().MinHeight(SmallestPortrait).MaxHeight(LargestPortrait);
        place.Add(portrait);
        place.Add(you.Align(Stage.Windows.Align.Center, Stage.Windows.Align.End));
        Add(hero);
        Add(character);
        this.Grow().MaxWidth(LargestPortrait + Theme.gap * 2);
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        motion.Appear();
    }

    /// <summary>The player finds their own side at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (you.active) motion.Hop();
    }

    public void SetSeat(PlayerData seat, Matching.PlayerConnectionInfo player)
    {
        var info = HeroesManager.GetInfo(player.user.hero.clientId)!;
        portrait.SetHero(info, seat.player!);
        hero.SetText(info.GetTitle());
        character.SetText(info.shortDescription);
        you.active = !player.isBot;
    }
}
