using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Finds the data of heroes, and stores which hero the player has chosen.</summary>
public sealed class HeroesManager : BaseManager<HeroesManager>
{
    private const string ChosenKey = "Matches.Hero";

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>Returns all heroes of the game, including those that the player doesn't have.</summary>
    public static IReadOnlyList<HeroInfo> GetItems() => [.. DatabaseManager.GetFiltered<HeroInfo>().OrderBy(hero => hero.orderIndex)];

    /// <summary>Returns the server's data about a hero, or an empty record if it has none.</summary>
    public static HeroItem GetItem(int clientId)
        => new(ServerTables.instance.heroes.data.heroes?.FirstOrDefault(hero => hero.clientId == clientId) ?? new());

    /// <summary>Returns a hero's record at a level; null if the id is 0 or unknown. Levels beyond the last one count as the last one.</summary>
    public static HeroInfo? GetInfo(int clientId, int level = 1) => clientId == 0 ? null : DatabaseManager.instance.matches.FindHero(clientId, level);

    /// <summary>Returns a running or announced event in which the hero can be won; null if there is none.</summary>
    public static ChallengesTO.ChallengeTO? FindChallenge(int heroId)
        => Array.Find(profile.challenges.items, challenge => (ChallengePhase)challenge.phase is ChallengePhase.Soon or ChallengePhase.Active
            && GetInfo(heroId)?.unlockInChallenges?.Contains(challenge.id) == true);

    public static bool IsHeroLockedByActiveChallenge(int heroId) => FindChallenge(heroId) != null;

    /// <summary>Whether the player already has this hero.</summary>
    public static bool HasJoined(HeroInfo hero) => profile.GetHeroItem(hero.clientId)?.level > 0;

    /// <summary>
    /// The hero whom the player has chosen. It can be a hero who hasn't joined the player yet, and is only available in local matches.
    /// </summary>
    public HeroInfo chosen
    {
        get => GetInfo((int)profile.binDataRaw.Get(ChosenKey, profile.heroClientId)) ?? GetItems()[0];
        set
        {
            profile.binDataRaw.Set(ChosenKey, value.clientId);
            if (HasJoined(value)) profile.SelectHero(value.clientId);
        }
    }

    /// <summary>The player's hero for online matches: the last chosen hero who has joined the player.</summary>
    public HeroInfo leader => HasJoined(chosen) ? chosen : GetInfo(profile.heroClientId) ?? GetItems()[0];
}
