using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>One of those who are about to meet, and what to expect of them.</summary>
internal sealed class OpponentComponent : WindowComponent
{
    private const float LargestPortrait = 220, SmallestPortrait = 80;

    /// <summary>So far the sign of the player and their allies hangs out, or it would hide small faces.</summary>
    private const float BelowChin = 12;

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Title, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly TextComponent character = new()
    {
        role = TextRole.Strong, color = Theme.parchment, maxLines = 1, bestFit = true, textAlign = TextAlign.Center,
    };
    private readonly RelationComponent relation = new();

    private bool isMe;

    public OpponentComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        var place = Add(new Group()).Grow().MinHeight(SmallestPortrait).MaxHeight(LargestPortrait);
        place.Add(portrait);
        place.Add(relation.Margin((0, 0, 0, -BelowChin)).Align(Stage.Windows.Align.Center, Stage.Windows.Align.End));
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
        if (isMe) motion.Hop();
    }

    public void SetSeat(Contender contender)
    {
        isMe = !contender.player.isBot;
        var info = HeroesManager.GetInfo(contender.player.user.hero.clientId)!;
        portrait.SetHero(info, contender.seat.player!);
        hero.SetText(info.GetTitle());
        character.SetText(info.shortDescription);
        relation.SetRelation(contender.relation);
    }
}
