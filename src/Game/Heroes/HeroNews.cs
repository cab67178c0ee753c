using VL2.Database;
using VL2.Features;
using VL2.Gameplay.HUD;
using VL2.Learning;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>Tells what waits for the player on the pages of a hero.</summary>
public static class HeroNews
{
    private const string SeenEmotionsKey = "Heroes.Emotions";

    /// <summary>Counts points for the hero's tree, as long as there is something to learn for them.</summary>
    public static int CountPoints(ProfileHero hero)
        => SocialUtils.player.knowsTraining && PassiveSkillsManager.GetGraph(hero.heroId).CountAffordable() > 0 ? hero.skills.passiveTreePoints : 0;

    /// <summary>Counts rewards on the hero's road that can be taken now.</summary>
    public static int CountRewards(ProfileHero hero) => SocialUtils.player.knowsRanks ? hero.trophyRoad.notTakenCount : 0;

    /// <summary>Counts cards in the hero's deck that could have their next level, and those that the player has never looked at.</summary>
    public static int CountCards(HeroInfo hero)
    {
        var deck = new PlayerDeck(hero);
        return CountGrowing(deck) + FindOpenSlots(deck).Sum(slot => deck.FindChoices(slot).Count(card => deck.GetState(card).isNew));
    }

    /// <summary>Counts cards in the deck that could have their next level.</summary>
    public static int CountGrowing(Deck deck) => FindOpenSlots(deck).Count(slot => deck[slot] is { } card && deck.GetState(card).canGrow);

    /// <summary>Counts emotions that the player has won since they last saw them all.</summary>
    public static int CountEmotions()
        => int.Max(0, SocialUtils.player.availableEmotions.Length - (int)SocialUtils.player.binDataRaw.Get(SeenEmotionsKey, OwnEmotion.Slots));

    public static void SeeEmotions()
    {
        if (CountEmotions() > 0) SocialUtils.player.binDataRaw.Set(SeenEmotionsKey, SocialUtils.player.availableEmotions.Length);
    }

    /// <summary>Counts pieces of gear that the player hasn't seen yet and that the hero can wear.</summary>
    public static int CountGear(ProfileHero hero) => !FeaturesManager.IsAvailable(FeatureId.Gear) ? 0
        : SocialUtils.player.userStorage.GetNewCounter(piece => CanWear(hero, piece));

    /// <summary>Remembers that the player has seen what the hero can wear. What is only for others stays new.</summary>
    public static void SeeGear(ProfileHero hero) => SocialUtils.player.userStorage.ResetNewState(piece => CanWear(hero, piece));

    /// <summary>Whether the hero can become stronger right now, or has earned something.</summary>
    public static bool Has(ProfileHero hero) => hero.CanPlay()
        && (hero.IsUpgradeAvailable(SocialUtils.player) || CountRewards(hero) > 0 || CountPoints(hero) > 0 || CountGear(hero) > 0);

    private static bool CanWear(ProfileHero hero, int piece)
        => HeroInventoryManager.Find(piece) is { } item && HeroInventoryManager.CanWear(hero, item);

    /// <summary>The slots whose cards count as news. Newcomers can't look into the others yet.</summary>
    private static IEnumerable<int> FindOpenSlots(Deck deck) => Enumerable.Range(0, Deck.Slots).Where(deck.IsOpen);
}
