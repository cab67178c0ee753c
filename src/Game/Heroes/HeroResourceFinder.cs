using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Heroes;

/// <summary>Finds rewards and passes on the heroes' roads, cards whose upgrades grant runes, and heroes whose levels grant skill points.</summary>
internal sealed class HeroResourceFinder : ResourceFinder
{
    /// <summary>The maximum number of cards to list, and the maximum number of passes.</summary>
    private const int MaxPerKind = 3;

    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        foreach (var source in FindAmong(HeroRoads.heroes.SelectMany(hero => hero.trophyRoad.GetReady()), missing, "Finder|HeroRoads",
            button => HeroRoads.TakeAll(button)))
            yield return source;
        foreach (var source in FindPasses(missing).OrderByDescending(source => source.amount.max).DistinctBy(source => source.icon).Take(MaxPerKind))
            yield return source; // only the best pass of each hero, because all cost the same
        foreach (var card in Array.Exists(missing, part => part.type == GiftType.Runes) ? FindGrowing() : [])
            yield return new(Way.Growth, GameResourcesManager.Get(card.clientId, GiftType.Card, 1).GetIcon(), "Finder|Cards", "Finder|Look",
                _ => HomeScreen.current!.ShowCard(card.clientId))
            {
                amount = new(card.nextLevel!.runes, card.nextLevel.runes), detail = () => Localization.Write(card.nextLevel.gold),
            };
        foreach (var part in missing.Where(part => part.type == GiftType.HeroSkillPoints))
            yield return new(Way.Growth, "sign/upgrade", "Finder|HeroLevels", "Finder|Look", _ => Open<HeroMainScreen>(part.customId));
    }

    /// <summary>
    /// Finds a few cards with enough copies for an upgrade that grants runes. Those in the leader's deck come first. The player may not have enough
    /// gold yet.
    /// </summary>
    private static IEnumerable<ProfileSkill> FindGrowing()
    {
        var deck = new PlayerDeck(HeroesManager.instance.leader);
        return SocialUtils.player.skills.items.Where(card => card.hasCardsForUpgrade && card.nextLevel!.runes > 0)
            .OrderByDescending(card => Enumerable.Range(0, Deck.Slots).Any(slot => deck[slot]?.clientId == card.clientId)).Take(MaxPerKind);
    }

    /// <summary>Finds rank passes that grant missing resources immediately. The rewards are taken right after the purchase.</summary>
    private static IEnumerable<ResourceSource> FindPasses(PricePart[] missing)
        => from hero in HeroRoads.heroes
           from rank in hero.trophyRoad.ranks
           let pass = rank.pass
           where !rank.hasPass && pass != null
           let now = from step in rank.steps where step.CanTake(withPass: true, checkPass: false) select step.GetReward(withPass: true)
           let later = from step in rank.steps where !step.isReached select step.GetReward(withPass: true)
           from found in Find(now, missing).Take(1)
           select new ResourceSource(Way.Pass, hero.skin!.GetIconResource(IconSize.Normal), "Finder|HeroPass", pass.content!,
               pass.price!, button => PurchasesManager.Buy(button, pass.id, isBought =>
               {
                   if (isBought) HeroRoads.TakeAll(button, hero);
               }))
           {
               amount = found.amount, rewards = (Choose(now, missing), Choose(later, missing)),
               detail = () => Localization.Get(hero.info!.GetTitle()),
           };

    private static void Open<T>(int hero) where T : HeroScreen, new()
        => WindowSystem.Show<T>(screen => screen.OnParametersPass(HomeScreen.current!.pictures, hero));
}
