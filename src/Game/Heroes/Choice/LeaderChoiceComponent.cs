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

/// <summary>Lets the player choose the leader for online matches from the heroes who have joined.</summary>
public sealed class LeaderChoiceComponent : HeroChoiceComponent
{
    private const float PartWidth = 260;
    private const int PortraitsInRow = 4;

    private readonly HeroCaptionComponent caption;
    private readonly LeaguePlaceComponent league = new();
    private readonly TextComponent character = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly DeckButtonComponent deck;
    private readonly Pictures pictures;
    private readonly Predicate<int> isBanned;

    /// <param name="isBanned">Whether the rules of the match exclude a hero, by id.</param>
    public LeaderChoiceComponent(Pictures pictures, Predicate<int>? isBanned = null) : base(PartWidth, PortraitsInRow)
    {
        this.pictures = pictures;
        this.isBanned = isBanned ?? (_ => false);
        padding = Theme.gap;
        texts.layout = LineLayout.Column(Theme.smallGap);
        var first = texts.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        caption = first.Add(new HeroCaptionComponent(pictures).Grow());
        first.Add(league);
        texts.Add(character);
        deck = texts.Add(new DeckButtonComponent(pictures));
        FollowHeroes();
    }

    /// <summary>Whether the choice is for a match in a room, where all slots for cards are unlocked.</summary>
    public bool isForRoom { private get; init; }

    private static bool showsRatings => !SocialUtils.player.learnsRatingLater;

    protected override HeroInfo chosen => HeroesManager.instance.leader;

    protected override bool hasChoice => SocialUtils.player.choosesHero;

    /// <summary>Whether a component of this width has room for more than the portraits. Beginners don't have portraits.</summary>
    public static bool HasWords(float width) => !SocialUtils.player.choosesHero || width >= 2 * (PartWidth + Theme.gap);

    /// <summary>Decides which texts are shown. This doesn't happen during measuring, because several widths are tried then.</summary>
    protected override void ArrangeParts()
    {
        texts.active = HasWords(size.x);
        texts.layout = hasChoice ? LineLayout.Column(Theme.smallGap) : new GridLayout(PartWidth, Theme.smallGap, maxColumns: deck.active ? 2 : 1);
        character.active = hasChoice && size.x >= 3 * (PartWidth + Theme.gap);
        base.ArrangeParts();
    }

    /// <summary>New players see the heroes who have joined, and only one of the others, once they know what brings that one.</summary>
    protected override HeroInfo[] FindHeroes()
    {
        var all = base.FindHeroes();
        if (!SocialUtils.player.isNewcomer) return all;
        var present = Array.FindAll(all, hero => HeroesManager.HasJoined(hero) || hero == chosen);
        return [.. present, .. all.Except(present).Take(SocialUtils.player.knowsLevel ? 1 : 0)];
    }

    /// <summary>
    /// Shows the progress of a hero, and marks heroes who can be upgraded. The leader has no mark here, because there is one beside their name.
    /// Beginners only see that one.
    /// </summary>
    protected override void Show(HeroPortraitComponent portrait)
    {
        var hero = portrait.hero;
        if (isBanned(hero.clientId)) portrait.SetMissing(true);
        else portrait.SetMissing(!portrait.isChosen && !HeroesManager.HasJoined(hero), NextHero.GetLevel(hero));
        var own = SocialUtils.player.GetHeroItem(hero.clientId);
        portrait.meaning = string.Join('\n', Describe(hero, own));
        if (own?.CanPlay() == true)
        {
            portrait.award = HasAward(own) ? new ResourceEffectItem(own.daily.resource).picture : default;
            var canGrow = !portrait.isChosen && !SocialUtils.player.isBeginner && own.IsUpgradeAvailable(SocialUtils.player);
            portrait.SetGrowth(showsRatings ? own.eloRating : 0, canGrow, own.victoriesToRank);
            if (showsRatings && own.qualification is { count: > 0 } first) portrait.SetQualification(first);
            return;
        }
        portrait.award = default;
        portrait.SetGrowth(number: 0, canGrow: false);
    }

    protected override void Describe(HeroInfo hero)
    {
        if (SocialUtils.player.GetHeroItem(hero.clientId) is { victoriesToRank: > 0 } own)
            character.SetText("Hero|ToRank", own.victoriesToRank, own.rank + 1);
        else character.SetText(hero.GetDescription());
        caption.SetHero(hero);
        league.SetHero(hero);
        deck.SetHero(hero);
        deck.active = UnlockedSlots.hasSeveral || isForRoom;
    }

    /// <summary>Chooses the hero. If they are already chosen or can't be chosen, opens their page or an explanation instead.</summary>
    protected override void Press(HeroPortraitComponent portrait)
    {
        var hero = portrait.hero;
        if (isBanned(hero.clientId)) Tips.Explain(portrait, "Tournament|WithoutHero", hero.GetTitle());
        else if (!portrait.isMissing && !portrait.isChosen) HeroesManager.instance.chosen = hero;
        else if (portrait.isMissing && NextHero.GetLevel(hero) == 0 && HeroesManager.FindChallenge(hero.clientId) == null)
            OfflineNotices.ShowNoInternet(); // the server hasn't sent the unlock levels yet
        else WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero.clientId));
    }

    /// <summary>The hero's name, followed by explanations of the numbers and the daily bonus on the portrait.</summary>
    private IEnumerable<string> Describe(HeroInfo hero, ProfileHero? own)
    {
        yield return NextHero.Describe(hero);
        if (own?.CanPlay() != true) yield break;
        if (own.victoriesToRank > 0) yield return Localization.Get("Hero|ToRank", own.victoriesToRank, own.rank + 1);
        if (showsRatings && DescribeRating(own) is { } rating) yield return rating;
        if (HasAward(own)) yield return own.daily.text;
    }

    private static string? DescribeRating(ProfileHero own)
    {
        if (own.qualification is { count: > 0 } first) return Localization.Get("Hero|Qualification", first.max - first.count);
        return own.eloRating > 0 ? $"{Localization.Get("Resource|Rating")}: {Localization.Write(own.eloRating)}" : null;
    }

    /// <summary>Whether the portrait shows the hero's daily bonus. New players don't see it yet.</summary>
    private static bool HasAward(ProfileHero own) => own.daily.isLeft && !SocialUtils.player.isNewcomer;
}
