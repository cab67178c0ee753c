using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Explains a resource or a reward. Emotions are played, and the possible contents of chests are listed. Buttons lead to the pages of heroes, cards
/// and gear.
/// </summary>
internal sealed class RewardTipComponent : WindowComponent
{
    /// <param name="more">Additional rewards.</param>
    /// <param name="hasLinks">Whether a button leads to the page of the hero, card or gear.</param>
    /// <param name="league">The league that the player must reach for the reward.</param>
    public RewardTipComponent(GameResource resource, CargoTO[]? more = null, bool hasLinks = true, int league = 0)
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetText(resource.GetTitle);
        Add(new LookRarityComponent().Align(Align.Start)).SetInfo(resource.subject);
        if (resource.look is { } look) Add(new TextComponent { role = TextRole.Small }).ShowLookOwner(look);
        Add(new TextComponent()).SetText(resource.GetDescription);
        if (resource.subject is SkinHeroInfo) Add(new BattleLookComponent()).SetInfo(resource.subject);
        if (resource.subject is ChestInfo chest) Add(new ChestContentsComponent()).SetInfo(chest, int.Max(league, SocialUtils.player.leagueIndex));
        if (resource.subject is EmotionInfo emotion) Add(new EmotionView().Align(Align.Center)).Play(emotion, null, playSounds: true);
        foreach (var other in more ?? []) AddMore(GameResourcesManager.Get(other));
        if (!hasLinks) return;
        if (resource.subject is HeroInventoryItemInfo gear)
            AddButton("Resource|ToGear", () => WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(gear)));
        if (HomeScreen.current is { } home) AddButton(resource, home);
    }

    private void AddMore(GameResource other)
    {
        var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        line.Add(new ImageComponent { picture = other.GetIcon() }.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        line.Add(new TextComponent { role = TextRole.Strong }.Grow().Align(Align.Center)).SetText(() => $"+ {other.GetTitle()}");
    }

    private void AddButton(GameResource resource, HomeScreen home)
    {
        if (resource.subject is HeroInfo hero) AddButton("Resource|ToHero", () => home.Visit(hero.clientId));
        else if (resource.subject is SkillDescriptionInfo skill && DeckCard.Of(skill) is { } card)
            AddButton("Resource|ToCard", () => home.ShowCard(card.clientId));
        else if (resource.subject is ChestInfo chest && ChestContent.HoldsGear(chest)) AddButton("Gear|Title", home.ShowGear);
    }

    private void AddButton(LocalizationKey text, Action go)
    {
        var button = Add(new ButtonComponent { isEssential = true }.Align(Align.Center));
        button.label.role = TextRole.Badge;
        button.SetText(text);
        button.Add(new KeyPrompt(Key.Enter, PadButton.South).Align(Align.Center)).active = LastInputDevice.isSelecting;
        button.SetCallback(() =>
        {
            window?.Hide();
            go();
        });
    }
}
