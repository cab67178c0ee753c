using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The portraits of the heroes, from which the player chooses the leader. Derived classes add information that depends on the type of match.
/// </summary>
public abstract class HeroChoiceComponent : PanelComponent
{
    private const float PortraitSize = 60, LargePortraitSize = 68;

    /// <summary>The greatest number of heroes whose portraits are large, so that a few don't look lost.</summary>
    private const int MaxLargePortraits = 3;

    private readonly float partWidth;
    private readonly int portraitsInRow;
    private readonly Group portraits;
    private readonly HeroPortraitComponent[] faces;
    private HeroInfo[] heroes = [];

    /// <param name="partWidth">The minimum width of the area with all portraits, and of the text beside it.</param>
    protected HeroChoiceComponent(float partWidth, int portraitsInRow)
    {
        (this.partWidth, this.portraitsInRow) = (partWidth, portraitsInRow);
        portraits = Add(new Group().Align(Align.Stretch, Align.Center));
        faces = [.. HeroesManager.GetItems().Select(_ => portraits.Add(new HeroPortraitComponent(PortraitSize)))];
        Add(texts.Grow().Align(Align.Stretch, Align.Center));
    }

    /// <summary>The area for information about the chosen hero.</summary>
    protected Group texts { get; } = new();

    protected abstract HeroInfo chosen { get; }

    /// <summary>Whether the portraits are shown. Otherwise, the component only describes the leader.</summary>
    protected virtual bool hasChoice => true;

    /// <summary>Creates a button that chooses another leader at random.</summary>
    public ButtonComponent MakeLuckButton()
    {
        var button = new ButtonComponent { meaning = "Hero|Luck" }.Align(Align.Center);
        button.SetIcon("icon/clover");
        button.SetCallback(() =>
        {
            var others = Array.FindAll(faces, portrait => portrait.active && !portrait.isMissing && !portrait.isChosen);
            if (others.Length > 0) Choose(others[GlobalRandom.Range(0, others.Length)]);
        });
        return button;
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    /// <summary>Keeps the portraits up to date while they are shown. Each derived class calls this method in its constructor.</summary>
    protected void FollowHeroes() => this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged,
        CallbackEventType.SkillCardsChanged, CallbackEventType.ResourcesChanged, CallbackEventType.BinDataChanged, CallbackEventType.FeaturesChanged);

    /// <summary>The heroes to show, in order.</summary>
    protected virtual HeroInfo[] FindHeroes() => HeroSortOrder.GetAll();

    /// <summary>Adds information to a hero's portrait.</summary>
    protected abstract void Show(HeroPortraitComponent portrait);

    /// <summary>Updates the information about the chosen hero.</summary>
    protected abstract void Describe(HeroInfo hero);

    /// <summary>Chooses the portrait's hero if possible. Called for pressed portraits and for random choices.</summary>
    protected abstract void Press(HeroPortraitComponent portrait);

    /// <summary>
    /// Refreshes all portraits. While the window is active, their order doesn't change, so that none moves under the player's finger.
    /// </summary>
    private void Refresh()
    {
        if (heroes.Length == 0 || window?.activeState != ActiveState.Active) heroes = FindHeroes();
        portraits.active = hasChoice;
        var areFew = heroes.Length <= MaxLargePortraits;
        portraits.layout = areFew ? LineLayout.Row(Theme.smallGap) : new GridLayout(PortraitSize, Theme.smallGap, portraitsInRow);
        layout = areFew && hasChoice ? LineLayout.Row(Theme.gap) : new GridLayout(partWidth, Theme.gap, maxColumns: hasChoice ? 2 : 1);
        foreach (var (index, portrait) in faces.Index()) portrait.active = index < heroes.Length;
        var leader = chosen;
        foreach (var (portrait, hero) in faces.Zip(heroes))
        {
            portrait.SetSize(areFew ? LargePortraitSize : PortraitSize);
            portrait.SetHero(hero);
            portrait.isChosen = hero == leader;
            portrait.SetCallback(() => Choose(portrait));
            Show(portrait);
        }
        Describe(leader);
    }

    private void Choose(HeroPortraitComponent portrait)
    {
        Press(portrait);
        Refresh();
    }
}
