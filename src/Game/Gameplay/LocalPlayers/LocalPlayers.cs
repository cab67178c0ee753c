using Stage.Input;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Gameplay;

/// <summary>The players at this machine: the first player, and guests with a gamepad each.</summary>
public static class LocalPlayers
{
    /// <summary>The largest number of players at one machine.</summary>
    public const int Room = 4;

    private static readonly List<LocalGuest> seated = [];

    /// <summary>All players except for the first one, in the order in which they have joined.</summary>
    public static IReadOnlyList<LocalGuest> guests => seated;

    public static void Join(Pad pad)
    {
        if (pad.isTaken || seated.Count + 1 >= Room) return;
        var heroes = HeroesManager.GetItems();
        var free = heroes.FirstOrDefault(hero => hero != HeroesManager.instance.chosen && !seated.Exists(guest => guest.hero == hero));
        pad.isTaken = true;
        seated.Add(new(pad, free ?? heroes[0]));
    }

    public static void Leave(LocalGuest guest)
    {
        guest.pad.isTaken = false;
        seated.Remove(guest);
    }

    /// <summary>Restores the guests when the game returns to a match after a restart. Their gamepads are assigned later.</summary>
    public static void RestoreGuests(IEnumerable<Player> players)
    {
        var places = players.Where(player => player is { userInfo: not null, heroInfo: not null })
            .Select(player => (number: LocalPlayerIds.GetIndex(player.userInfo!.id), hero: player.heroInfo!)).OrderBy(place => place.number);
        foreach (var place in places)
            while (seated.Count < place.number)
            {
                var pad = Pad.AddPlaceholder();
                pad.isTaken = true;
                seated.Add(new(pad, place.hero));
            }
    }

    /// <summary>The gamepad of a player. For the first player, this is any gamepad that no guest has taken.</summary>
    public static Pad GetPad(long userId) => FindGuest(userId)?.pad ?? Pad.any;

    /// <summary>The displayed name of a local player in a match.</summary>
    /// <param name="isAlone">Whether this is the only local player in the match.</param>
    public static string GetName(long userId, bool isAlone)
        => isAlone ? Localization.Get("Match|You") : Localization.Get("Match|Person", LocalPlayerIds.GetNumber(userId));

    /// <summary>The guest with this id; null for the first player and for computer players.</summary>
    public static LocalGuest? FindGuest(long userId) => userId > 0 ? seated.ElementAtOrDefault(LocalPlayerIds.GetIndex(userId) - 1) : null;
}

/// <summary>Another player at this machine besides the first, with a gamepad of their own.</summary>
public sealed class LocalGuest(Pad pad, HeroInfo hero)
{
    public Pad pad { get; } = pad;

    public HeroInfo hero { get; set; } = hero;

    /// <param name="step">1 for the next hero, -1 for the previous one.</param>
    public void ChangeHero(int step)
    {
        var heroes = HeroesManager.GetItems().ToList();
        hero = heroes[(heroes.IndexOf(hero) + step + heroes.Count) % heroes.Count];
    }
}
