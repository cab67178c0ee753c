using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The order in which heroes are offered to the player.</summary>
public static class HeroSortOrder
{
    private static (LocalProfile player, DateTime day)? made;
    private static int[] joined = [];

    /// <summary>
    /// The heroes who have joined, in an order that stays the same for the day, then those who can still be unlocked, sorted by unlock level.
    /// </summary>
    public static HeroInfo[] GetAll()
    {
        var heroes = HeroesManager.GetItems().ToArray();
        var present = Array.FindAll(heroes, hero => SocialUtils.player.GetHeroItem(hero.clientId)?.CanPlay() == true);
        KeepOrder(present);
        return
        [
            .. present.OrderBy(hero => Array.IndexOf(joined, hero.clientId)),
            .. heroes.Except(present).Where(IsToCome).OrderBy(hero => HeroesManager.GetItem(hero.clientId).unlockLevel).ThenBy(hero => hero.clientId),
        ];
    }

    /// <summary>
    /// Returns the player's usual leader if allowed, otherwise the first allowed hero who has joined. If there is none, returns the usual leader
    /// anyway.
    /// </summary>
    public static HeroInfo FindLeader(Predicate<HeroInfo> isAllowed)
    {
        var usual = HeroesManager.instance.leader;
        return isAllowed(usual) ? usual : GetAll().FirstOrDefault(hero => HeroesManager.HasJoined(hero) && isAllowed(hero)) ?? usual;
    }

    /// <summary>Whether a hero who hasn't joined can still be unlocked. Always true while the server hasn't sent the unlock levels.</summary>
    private static bool IsToCome(HeroInfo hero)
    {
        var known = ServerTables.instance.heroes.data.heroes ?? [];
        return !Array.Exists(known, other => other.unlockLevel > 0) || Array.Exists(known, other => other.clientId == hero.clientId
            && (other.unlockLevel > 0 || HeroesManager.FindChallenge(hero.clientId) != null));
    }

    /// <summary>
    /// Adds heroes to the order: first those with a daily bonus left, then those who can be upgraded, then the most played ones. The order is kept
    /// for a day, because otherwise it would change whenever the player gets enough gold for an upgrade.
    /// </summary>
    private static void KeepOrder(HeroInfo[] present)
    {
        var now = (SocialUtils.player, DateTime.Today);
        if (made != now) joined = [];
        made = now;
        joined =
        [
            .. joined,
            .. from hero in present
               where !joined.Contains(hero.clientId)
               let own = SocialUtils.player.GetHeroItem(hero.clientId)
               orderby own.daily.isLeft descending, own.IsUpgradeAvailable(SocialUtils.player) descending, own.gamesCount descending, hero.clientId
               select hero.clientId,
        ];
    }
}
