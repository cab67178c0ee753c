using Stage.Input;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Map;
using VL2.Heroes;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>
/// The people who play together at this machine. The first has the mouse, the keys, and all gamepads that no guest has taken: just what
/// somebody has who plays alone.
/// </summary>
public static class Sofa
{
    /// <summary>How many people find a place on it.</summary>
    public const int Room = 4;

    private static readonly List<Guest> seated = [];

    /// <summary>In the order in which they have sat down.</summary>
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

    /// <summary>What somebody plays with, besides the mouse of the first person.</summary>
    public static Pad GetPad(long userId) => FindGuest(userId)?.pad ?? Pad.any;

    /// <summary>What a person of this machine is called in a match.</summary>
    /// <param name="isAlone">No others of this machine play in it.</param>
    public static string GetName(long userId, bool isAlone) => isAlone ? Localization.Get("Match|You") : Localization.Get("Match|Person", PeopleHere.GetNumber(userId));

    /// <summary>Gives the guests the places of computer players, as far as there are any.</summary>
    /// <param name="alone">Who would play if there were no guests.</param>
    public static void Seat(MapHeader map, Matching.Result match, Matching.PlayerConnectionInfo[] alone)
    {
        match.connectedPlayers = [.. alone];
        var team = Array.Find(alone, player => !player.isBot)!.info.team;
        var places = Enumerable.Range(0, alone.Length).Where(i => alone[i].isBot && !map.players![i].botOnly);
        if (match.mode == Mode.COOP) places = places.OrderBy(i => alone[i].info.team == team == (seated.Count == 1 && MatchOptions.areFriendsApart));
        foreach (var (place, guest) in places.Zip(seated).ToArray())
        {
            var channel = 1 + seated.IndexOf(guest);
            match.connectedPlayers[place] = new()
            {
                user = new() { id = PeopleHere.GetId(channel), hero = new FreeDeck(guest.hero).ToChoice(), messageChannelIdx = channel },
                info = alone[place].info,
            };
        }
    }

    /// <summary>None for the first person, and for computer players.</summary>
    public static Guest? FindGuest(long userId) => userId > 0 ? seated.ElementAtOrDefault(PeopleHere.GetPlace(userId) - 1) : null;
}
