using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The portraits of heroes, from which the player chooses one. Heroes who can't be chosen are grey, and a press on them explains why.
/// </summary>
public sealed class HeroesGridComponent : WindowComponent
{
    private const int PortraitsInRow = 4;

    private readonly Pictures pictures;
    private readonly ListComponent faces;
    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private HeroInfo[] heroes = [];
    private HeroInfo[]? available;

    /// <summary>The leader for this match only; null to use the player's usual leader.</summary>
    private HeroInfo? standIn;

    /// <param name="hasWords">Whether the name and description of the chosen hero are shown.</param>
    public HeroesGridComponent(Pictures pictures, float portraitSize, bool hasWords)
    {
        this.pictures = pictures;
        layout = LineLayout.Column(4);
        faces = Add(new ListComponent
        {
            template = () => new HeroPortraitComponent(portraitSize).MinWidth(portraitSize).MinHeight(portraitSize),
            layout = new GridLayout(portraitSize, Theme.smallGap, PortraitsInRow),
        });
        Add(title);
        Add(character);
        title.active = character.active = hasWords;
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged); // heroes and the leader can change on a hero's page
    }

    public HeroInfo leader => standIn ?? HeroesManager.instance.leader;

    /// <summary>
    /// Whether the choice changes the player's usual leader even if not all heroes are allowed here. If all are allowed, it always does.
    /// </summary>
    public bool isPermanent { get; init; }

    /// <summary>Adds information to a portrait.</summary>
    public Action<HeroPortraitComponent>? Describe { get; set; }

    /// <summary>Called when the player has chosen a hero.</summary>
    public Action? Chosen { get; set; }

    /// <param name="offered">The heroes to show; null or empty for all.</param>
    /// <param name="available">The heroes who are allowed in the match; null or empty for all. The others are grey.</param>
    public void SetInfo(HeroInfo[]? offered, HeroInfo[]? available)
    {
        this.available = available;
        // Beginners don't know yet what brings the others.
        var showsMissing = SocialUtils.player.knowsLevel || !SocialUtils.player.isNewcomer || !IsForAll(offered);
        heroes = [.. HeroSortOrder.GetAll().Where(hero => IsAmong(offered, hero) && (showsMissing || HeroesManager.HasJoined(hero)))];
        standIn = IsForAll(offered) && IsForAll(available) ? null
            : HeroSortOrder.FindLeader(hero => IsAmong(offered, hero) && IsAmong(available, hero));
        Refresh();
    }

    /// <summary>Shows only the hero who must be used here, even if the player doesn't have them.</summary>
    public void SetOnly(HeroInfo hero)
    {
        (heroes, available, standIn) = ([hero], [hero], hero);
        (faces.layout, faces.padding) = (StackLayout.instance, Theme.smallGap);
        Refresh();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private static bool IsForAll(HeroInfo[]? heroes) => heroes is not { Length: > 0 };

    private static bool IsAmong(HeroInfo[]? heroes, HeroInfo hero) => IsForAll(heroes) || heroes!.Contains(hero);

    private void Refresh()
    {
        faces.Fill<HeroPortraitComponent>(heroes.Length, (portrait, index) => Show(portrait, heroes[index], IsAmong(available, heroes[index])));
        ShowChosen();
    }

    private void Show(HeroPortraitComponent portrait, HeroInfo hero, bool isAvailable)
    {
        var hasJoined = HeroesManager.HasJoined(hero);
        portrait.SetHero(hero);
        portrait.SetMissing((!hasJoined && hero != standIn) || !isAvailable, hasJoined ? 0 : NextHero.GetLevel(hero));
        if (hasJoined && SocialUtils.player.GetHeroItem(hero.clientId) is { } own)
        {
            portrait.SetGrowth(own.level, own.IsUpgradeAvailable(SocialUtils.player), own.victoriesToRank);
            portrait.meaning = $"{Localization.Get(hero.GetTitle())}\n{Localization.Get("Hero|Level", own.level)}";
        }
        else
        {
            portrait.SetGrowth(number: 0, canGrow: false);
            portrait.meaning = NextHero.Describe(hero);
        }
        Describe?.Invoke(portrait);
        portrait.SetCallback(() =>
        {
            if (!hasJoined) NextHero.Explain(hero, portrait);
            else if (!isAvailable) Tips.Explain(portrait, "Campaign|StaysHome", hero.GetTitle());
            else if (hero == leader) WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero.clientId));
            else Choose(hero);
        });
    }

    private void Choose(HeroInfo hero)
    {
        if (standIn != null && !isPermanent) standIn = hero;
        else
        {
            standIn = null;
            HeroesManager.instance.chosen = hero;
        }
        ShowChosen();
        Chosen?.Invoke();
    }

    private void ShowChosen()
    {
        for (var i = 0; i < faces.Count; i++) faces.GetItem<HeroPortraitComponent>(i).isChosen = heroes[i] == leader;
        title.SetText(leader.GetTitle());
        character.SetText(leader.GetDescription());
    }
}
