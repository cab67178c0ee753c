using VL2.Database;
using VL2.Features;
using VL2.Gameplay.HUD;
using VL2.Learning;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>Counts the things that are new or available on the pages of a hero.</summary>
public static class HeroBadgeCounts
{
    private const string SeenEmotionsKey = "Heroes.Emotions";

    /// <summary>The number of unspent skill points; 0 if the player can't spend them now.</summary>
    public static int CountPoints(ProfileHero hero)
        => SocialUtils.player.knowsTraining && PassiveSkillsManager.GetGraph(hero.heroId).CountAffordable() > 0 ? hero.skills.passiveTreePoints : 0;

    /// <summary>The number of rewards on the hero's road that can be taken now.</summary>
    public static int CountRewards(ProfileHero hero) => SocialUtils.player.knowsRanks ? hero.trophyRoad.notTakenCount : 0;

    /// <summary>The number of cards in the hero's deck that can be upgraded, plus the number of new cards that the player hasn't looked at.</summary>
    public static int CountCards(HeroInfo hero)
    {
        var deck = new PlayerDeck(hero);
        return CountUpgradable(deck) + FindOpenSlots(deck).Sum(slot => deck.FindChoices(slot).Count(card => deck.GetState(card).isNew));
    }

    /// <summary>The number of cards in the deck that can be upgraded.</summary>
    public static int CountUpgradable(Deck deck) => FindOpenSlots(deck).Count(slot => deck[slot] is { } card && deck.GetState(card).canGrow);

    /// <summary>The number of emotions that the player has won since they last opened the list.</summary>
    public static int CountEmotions()
        => int.Max(0, SocialUtils.player.availableEmotions.Length - (int)SocialUtils.player.binDataRaw.Get(SeenEmotionsKey, EmotionSender.Slots));

    public static void MarkEmotionsSeen()
    {
        if (CountEmotions() > 0) SocialUtils.player.binDataRaw.Set(SeenEmotionsKey, SocialUtils.player.availableEmotions.Length);
    }

    /// <summary>The number of new pieces of gear that the hero can wear.</summary>
    public static int CountGear(ProfileHero hero) => !FeaturesManager.IsAvailable(FeatureId.Gear) ? 0
        : SocialUtils.player.userStorage.GetNewCounter(piece => CanWear(hero, piece));

    /// <summary>Marks gear as seen if the hero can wear it.</summary>
    public static void MarkGearSeen(ProfileHero hero) => SocialUtils.player.userStorage.ResetNewState(piece => CanWear(hero, piece));

    /// <summary>Whether the hero can be improved or has rewards to take.</summary>
    public static bool Has(ProfileHero hero) => hero.CanPlay()
        && (hero.IsUpgradeAvailable(SocialUtils.player) || CountRewards(hero) > 0 || CountPoints(hero) > 0 || CountGear(hero) > 0);

    private static bool CanWear(ProfileHero hero, int piece)
        => HeroInventoryManager.Find(piece) is { } item && HeroInventoryManager.CanWear(hero, item);

    /// <summary>The unlocked slots. Cards for locked slots aren't counted, because the player can't use them yet.</summary>
    private static IEnumerable<int> FindOpenSlots(Deck deck) => Enumerable.Range(0, Deck.Slots).Where(deck.IsOpen);
}
