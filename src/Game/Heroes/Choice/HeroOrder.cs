using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The one order in which players find their heroes everywhere.</summary>
public static class HeroOrder
{
    private static (LocalProfile player, DateTime day)? made;
    private static int[] joined = [];

    /// <summary>
    /// All heroes: first those who have joined, in the order of the day, then those who are still to come, the next one first. Whom the server
    /// doesn't know can't come, and who can only be won is there as long as an event brings them.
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

    /// <summary>Who leads where not everybody can fight: the player's usual leader if possible, or else the first of those who have joined.</summary>
    public static HeroInfo FindLeader(Predicate<HeroInfo> isAllowed)
    {
        var usual = HeroesManager.instance.leader;
        return isAllowed(usual) ? usual : GetAll().FirstOrDefault(hero => HeroesManager.HasJoined(hero) && isAllowed(hero)) ?? usual;
    }

    /// <summary>Without a server no levels are known, and all heroes can be tried.</summary>
    private static bool IsToCome(HeroInfo hero)
    {
        var known = ServerTables.instance.heroes.data.heroes ?? [];
        return !Array.Exists(known, other => other.unlockLevel > 0) || Array.Exists(known, other => other.clientId == hero.clientId
            && (other.unlockLevel > 0 || HeroesManager.FindChallenge(hero.clientId) != null));
    }

    /// <summary>
    /// Makes the order of the day for heroes who have no place in it yet. Those who still win gold today come first, then those who can grow, then
    /// those who have played most. Nobody shall look for heroes who have moved since, as each bit of gold would make them, so that is found out once
    /// a day. Whoever joins meanwhile comes last.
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
