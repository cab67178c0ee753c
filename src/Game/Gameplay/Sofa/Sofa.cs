using Stage.Input;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Gameplay;

/// <summary>
/// The people who play together at this machine. The first has the mouse, the keys, and any gamepad that no guest has taken: just what somebody has
/// who plays alone. Only in a battle with guests they keep to the one that they took up.
/// </summary>
public static class Sofa
{
    /// <summary>How many people can play at one machine.</summary>
    public const int Room = 4;

    private static readonly List<Guest> seated = [];

    /// <summary>Everybody besides the first person, in the order in which they have sat down.</summary>
    public static IReadOnlyList<Guest> guests => seated;

    public static void Join(Pad pad)
    {
        if (pad.isTaken || seated.Count + 1 >= Room) return;
        var heroes = HeroesManager.GetItems();
        var free = heroes.FirstOrDefault(hero => hero != HeroesManager.instance.chosen && !seated.Exists(guest => guest.hero == hero));
        pad.isTaken = true;
        seated.Add(new(pad, free ?? heroes[0]));
    }

    public static void Leave(Guest guest)
    {
        guest.pad.isTaken = false;
        seated.Remove(guest);
    }

    /// <summary>
    /// Seats those who have played here before the game was closed, and come back into the same match. They have no gamepads until they use some.
    /// </summary>
    public static void SeatAgain(IEnumerable<Player> players)
    {
        var places = players.Where(player => player is { userInfo: not null, heroInfo: not null })
            .Select(player => (number: PeopleHere.GetPlace(player.userInfo!.id), hero: player.heroInfo!)).OrderBy(place => place.number);
        foreach (var place in places)
            while (seated.Count < place.number)
            {
                var pad = Pad.Miss();
                pad.isTaken = true;
                seated.Add(new(pad, place.hero));
            }
    }

    /// <summary>What somebody plays with, besides the mouse of the first person.</summary>
    public static Pad GetPad(long userId) => FindGuest(userId)?.pad ?? Pad.any;

    /// <summary>What a person of this machine is called in a match.</summary>
    /// <param name="isAlone">Whether nobody else of this machine plays in the match.</param>
    public static string GetName(long userId, bool isAlone)
        => isAlone ? Localization.Get("Match|You") : Localization.Get("Match|Person", PeopleHere.GetNumber(userId));

    /// <summary>The guest with this number; none for the first person, and for computer players.</summary>
    public static Guest? FindGuest(long userId) => userId > 0 ? seated.ElementAtOrDefault(PeopleHere.GetPlace(userId) - 1) : null;
}

/// <summary>Somebody who plays at this machine beside the first person, with a gamepad to themselves.</summary>
public sealed class Guest(Pad pad, HeroInfo hero)
{
    public Pad pad { get; } = pad;

    public HeroInfo hero { get; set; } = hero;

    /// <param name="step">1 for the next, -1 for the one before.</param>
    public void ChangeHero(int step)
    {
        var heroes = HeroesManager.GetItems().ToList();
        hero = heroes[(heroes.IndexOf(hero) + step + heroes.Count) % heroes.Count];
    }
}
