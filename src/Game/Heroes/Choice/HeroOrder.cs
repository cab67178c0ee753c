using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The order of heroes, which is the same everywhere.</summary>
public static class HeroOrder
{
    private static (LocalProfile player, DateTime day)? made;
    private static int[] joined = [];

    /// <summary>
    /// All heroes: first those who have joined, in the order of the day, then the others by unlock level. Heroes unknown to the server are left out,
    /// and those who can only be won are included while their event is active.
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
    /// The leader where not all heroes are allowed: the player's usual leader if possible, otherwise the first allowed hero who has joined.
    /// </summary>
    public static HeroInfo FindLeader(Predicate<HeroInfo> isAllowed)
    {
        var usual = HeroesManager.instance.leader;
        return isAllowed(usual) ? usual : GetAll().FirstOrDefault(hero => HeroesManager.HasJoined(hero) && isAllowed(hero)) ?? usual;
    }

    /// <summary>Whether a missing hero can be unlocked. Without a server no levels are known, and all heroes can be tried.</summary>
    private static bool IsToCome(HeroInfo hero)
    {
        var known = ServerTables.instance.heroes.data.heroes ?? [];
        return !Array.Exists(known, other => other.unlockLevel > 0) || Array.Exists(known, other => other.clientId == hero.clientId
            && (other.unlockLevel > 0 || HeroesManager.FindChallenge(hero.clientId) != null));
    }

    /// <summary>
    /// Adds heroes to the order of the day. Those with a daily bonus left come first, then those who can be upgraded, then the most played ones. The
    /// order is fixed for a day, because otherwise every bit of gold could rearrange the heroes. New heroes are added at the end.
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
