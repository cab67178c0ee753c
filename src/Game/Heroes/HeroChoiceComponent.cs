using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>
/// All heroes, and what the chosen one is like. The narrower it is, the less it tells, or it would fill the screen. For matches on this machine it is
/// a low strip.
/// </summary>
/// <remarks>Against others the player leads only heroes who have joined them; on their own machine they may try everybody.</remarks>
public sealed class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 60, PartWidth = 260, StripPartWidth = 400, TitledPartWidth = 520;
    private const int FacesInRow = 4;

    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly HeroCaptionComponent caption;
    private readonly DeckButtonComponent deck;
    private readonly HeroFaceComponent[] faces;
    private readonly Group words = new() { layout = LineLayout.Column(Theme.smallGap) };
    private readonly Pictures pictures;
    private readonly bool isAgainstOthers;

    /// <summary>Whether the rules of the match leave out a hero, by their number.</summary>
    private readonly Predicate<int> isBanned;
    private HeroInfo[] heroes = [];

    public HeroChoiceComponent(Pictures pictures, bool isAgainstOthers = false, Predicate<int>? isBanned = null)
    {
        this.pictures = pictures;
        this.isAgainstOthers = isAgainstOthers;
        this.isBanned = isBanned ?? (_ => false);
        layout = new GridLayout(isAgainstOthers ? PartWidth : StripPartWidth, Theme.gap, mostColumns: 2);
        padding = isAgainstOthers ? Theme.gap : new Sides(Theme.gap, Theme.smallGap, Theme.gap, Theme.gap);
        var count = HeroesManager.GetItems().Count;
        var people = Add(new Group { layout = new GridLayout(FaceSize, Theme.smallGap, isAgainstOthers ? FacesInRow : count) }
            .Align(Align.Stretch, Align.Center));
        faces = [.. Enumerable.Range(0, count).Select(_ => people.Add(new HeroFaceComponent(FaceSize)))];
        Add(words.Align(Align.Stretch, Align.Center));
        caption = words.Add(new HeroCaptionComponent(pictures));
        words.Add(title.Grow().Align(Align.Center));
        words.Add(character);
        deck = words.Add(new DeckButtonComponent(pictures, isFree: !isAgainstOthers).Align(isAgainstOthers ? Align.Stretch : Align.Start));
        if (isAgainstOthers) title.active = false;
        else
        {
            words.layout = LineLayout.Row(Theme.gap);
            caption.active = character.active = false;
            words.Add(MakeLuckButton());
        }
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.SkillCardsChanged,
            CallbackEventType.ResourcesChanged, CallbackEventType.BinDataChanged);
    }

    private HeroInfo shown => isAgainstOthers ? HeroesManager.instance.leader : HeroesManager.instance.chosen;

    /// <summary>A button that lets chance say who else leads.</summary>
    public ButtonComponent MakeLuckButton()
    {
        var button = new ButtonComponent { meaning = "Hero|Luck" }.Align(Align.Center);
        button.SetIcon("icon/clover");
        button.SetCallback(() =>
        {
            var others = Array.FindAll(faces, face => !face.isMissing && !face.isChosen);
            if (others.Length > 0) Choose(others[GlobalRandom.Range(0, others.Length)]);
        });
        return button;
    }

    /// <summary>Whether so much width has room for more than faces.</summary>
    public static bool HasWords(float width) => width >= 2 * (PartWidth + Theme.gap);

    /// <summary>Chooses what is shown only here, where the width is final: while it is measured, several are tried.</summary>
    protected override void ArrangeParts()
    {
        if (isAgainstOthers)
        {
            words.active = HasWords(size.x);
            character.active = size.x >= 3 * (PartWidth + Theme.gap);
        }
        else title.active = size.x / (size.x < 2 * StripPartWidth + Theme.gap ? 1 : 2) >= TitledPartWidth;
        base.ArrangeParts();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    /// <summary>
    /// Shows all faces anew. Their order stays until another window is open, so that nobody changes places under the player's finger.
    /// </summary>
    private void Refresh()
    {
        if (heroes.Length == 0 || window?.activeState != ActiveState.Active) heroes = HeroOrder.GetAll();
        var hero = shown;
        foreach (var (index, face) in faces.Index()) Show(face, heroes[index], isChosen: heroes[index] == hero);
        if (IsLent(hero)) title.SetText("Hero|Lent", Localization.Get(hero.GetTitle()));
        else title.SetText(hero.GetTitle());
        if (isAgainstOthers && SocialUtils.player.GetHeroItem(hero.clientId) is { victoriesToRank: > 0 } own)
            character.SetText("Hero|ToRank", own.victoriesToRank, own.rank + 1);
        else character.SetText(hero.GetDescription());
        caption.SetHero(hero);
        deck.SetHero(hero);
    }

    /// <summary>Whether the player may only try out the hero, as they can do with everybody on their own machine.</summary>
    private bool IsLent(HeroInfo hero) => !isAgainstOthers && !HeroesManager.HasJoined(hero);

    private void Show(HeroFaceComponent face, HeroInfo hero, bool isChosen)
    {
        face.SetHero(hero);
        face.isChosen = isChosen;
        face.isLent = IsLent(hero);
        if (isBanned(hero.clientId)) face.SetMissing(true);
        else face.SetMissing(isAgainstOthers && !isChosen && !HeroesManager.HasJoined(hero), NextHero.GetLevel(hero));
        ShowGrowth(face);
        face.SetCallback(() => Choose(face));
    }

    /// <summary>Shows how far a hero has come, and marks those who can grow. For the leader the sheet beside the faces says that already.</summary>
    private void ShowGrowth(HeroFaceComponent face)
    {
        var own = isAgainstOthers ? SocialUtils.player.GetHeroItem(face.hero.clientId) : null;
        face.award = own?.CanPlay() == true && own.daily.isLeft ? new ResourceEffectItem(own.daily.resource).picture : default;
        if (own?.CanPlay() == true)
            face.SetGrowth(own.eloRating, !face.isChosen && own.IsUpgradeAvailable(SocialUtils.player), own.victoriesToRank);
        else face.SetGrowth(0, canGrow: false);
        face.meaning = own?.victoriesToRank > 0 ? Localization.Get("Hero|ToRank", own.victoriesToRank, own.rank + 1) : face.hero.GetTitle();
    }

    /// <summary>Chooses a hero. One who can't be chosen, or is already, can still be looked at.</summary>
    private void Choose(HeroFaceComponent face)
    {
        if (isBanned(face.hero.clientId)) Tips.Explain(face, "Tournament|WithoutHero", Localization.Get(face.hero.GetTitle()));
        else if (!face.isMissing && !face.isChosen) HeroesManager.instance.chosen = face.hero;
        else if (face.isMissing && NextHero.GetLevel(face.hero) == 0) OfflineNotices.ShowNoInternet(); // no server has told yet
        else if (isAgainstOthers) WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, face.hero.clientId));
        Refresh();
    }
}
