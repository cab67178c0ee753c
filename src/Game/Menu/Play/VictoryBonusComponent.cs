using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Menu;

/// <summary>
/// The daily bonus for the next victory with the leading hero; hidden if there is none, and from new players. After a battle, the received bonus
/// flies to the counter of its resource.
/// </summary>
internal sealed class VictoryBonusComponent : WindowComponent
{
    private const float CoinSize = 26;

    private readonly ImageComponent icon = new();
    private readonly TextComponent text = new() { role = TextRole.Badge, maxLines = 1 };
    private (int hero, int value) seen;

    public VictoryBonusComponent()
    {
        layout = LineLayout.Column(0, Align.Center);
        Add(icon.Size(CoinSize, CoinSize).Align(Align.Center));
        Add(text);
        this.Follow(Refresh, CallbackEventType.HeroChanged, CallbackEventType.HeroesChanged);
    }

    /// <summary>Updates the bonus when the player returns from a battle or another window.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    private void Refresh()
    {
        if (WindowSystem.Current != window) return; // waits until the player can see from where the bonus flies to its counter
        var hero = SocialUtils.player.leadingHero;
        var award = hero?.daily.resource ?? ResourceType.None;
        active = award != ResourceType.None && !SocialUtils.player.isNewcomer;
        if (!active) return;
        icon.picture = new ResourceEffectItem(award).picture;
        meaning = hero!.daily.text;
        var (value, before) = (hero.daily.GetValue(), seen);
        text.SetValue(NA.Sign(hero.daily.next));
        alpha = hero.daily.isLeft ? 1 : 0;
        seen = (hero.heroId, value);
        if (before.hero == hero.heroId && value > before.value) CraftManager.ShowEffect(value - before.value, award, icon);
    }
}
