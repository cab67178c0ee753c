using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Profiles;

/// <summary>
/// Shows the next hero who joins the player, and the progress to that hero. After the last hero, it shows the player's next level and its rewards.
/// The component is updated only while its window is active, so that the player sees the bar move.
/// </summary>
public sealed class NextHeroComponent : PanelComponent
{
    private const float PortraitSize = 76, BarHeight = 26;

    private readonly PortraitComponent portrait = new();
    private readonly ImageComponent flag = new() { picture = "icon/player-level" };
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent when = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly ProgressComponent way = new();
    private (NextHero? next, int experience)? shown;

    public NextHeroComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        padding = (Theme.gap, Theme.smallGap, Theme.gap, 12);
        var place = Add(new Group().Size(PortraitSize, PortraitSize).Align(Align.Center));
        place.Add(portrait);
        place.Add(flag);
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(when);
        texts.Add(way.MinHeight(BarHeight).Margin((0, 4, 0, 0)));
        this.Follow(Refresh, CallbackEventType.ExperienceChanged, CallbackEventType.HeroesChanged);
    }

    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    private void Refresh()
    {
        if (shown != null && window?.activeState != ActiveState.Active) return;
        // The panel stays hidden until the server has sent the heroes' levels.
        alpha = ServerTables.instance.heroes.data.heroes?.Any(hero => hero.unlockLevel > 0) == true ? 1 : 0;
        var profile = SocialUtils.player;
        var (next, experience) = (NextHero.Find(), profile.experience);
        if (shown == (next, experience)) return;
        var isSameWay = shown is { } before && before.next == next;
        shown = (next, experience);
        portrait.active = next != null;
        flag.active = next == null;
        if (next != null) portrait.SetHero(next.hero.GetLook());
        if (next != null) title.SetText(next.hero.GetTitle());
        else title.SetText("MainMenu|NextLevel", profile.level + 1);
        if (next != null) when.SetText("MainMenu|NextHero", next.level);
        else if (profile.nextLevel.Length > 0) when.SetText(() => string.Join(", ", profile.nextLevel.Select(Describe)));
        else when.SetText("MainMenu|AllHeroes"); // the server hasn't sent the rewards yet
        var progress = NextHero.GetProgress(next, experience);
        if (isSameWay && progress > way.value) way.AnimateTo(progress);
        else way.SetValue(progress);
        way.label.SetText("MainMenu|Level", profile.level);
    }

    /// <summary>Describes a reward of a level. Only currencies are supported.</summary>
    private static string Describe(CargoTO cargo)
        => $"{Localization.Get(CurrencyInfo.Find(cargo.currency.clientId)?.title ?? default)} {Localization.Write(cargo.currency.count)}";
}
