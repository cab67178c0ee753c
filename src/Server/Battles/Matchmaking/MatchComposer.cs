using Server.Economy;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Matchmaking;

/// <summary>Creates a match from players who were matched: its map, the seats and the computer players.</summary>
internal sealed class MatchComposer(MatchRecords records, EconomyData economy, Random chance)
{
    private readonly ComputerPlayers computers = new(records, economy, chance);
    private readonly EventMatchRules eventMatchRules = new(records, economy, chance);

    /// <summary>Whether there are maps for what a player searches for, both with the maximum number of people and with a single person.</summary>
    public bool CanServe(MatchCriteria criteria)
        => FindMaps(criteria, criteria.maxPeople).Length > 0 && FindMaps(criteria, peopleCount: 1).Length > 0;

    /// <summary>
    /// Reads what a player searches for: a type of match or an event, but never a certain map. If players could request a map, friends could meet as
    /// opponents on one that nobody else wants.
    /// </summary>
    public MatchCriteria ReadCriteria(Matching.Parameters parameters)
    {
        var type = (BattleType)parameters.matcher;
        if (type == BattleType.Challenge) return eventMatchRules.CreateCriteria(parameters.conditions);
        var rules = BattleTypeRules.Of(type);
        return new((int)type, rules.winMode, rules.playersCount, mapId: 0);
    }

    public Matching.Result Compose(MatchSeeker[] seekers)
    {
        var map = ChooseMap(seekers);
        var places = map.players!;
        var seating = new Seating(places, chance);
        var isInTeams = seekers[0].criteria.isInTeams;
        var seats = isInTeams ? seating.ChooseInTeams(seekers) : seating.Choose(seekers);
        var users = seekers is [{ borrowedLevel: > 0 } alone] ? [Raise(alone)]
            : new StrengthBalancer([.. seekers.Select(person => person.user)], economy.heroes.strength).all;
        var others = seekers.Length == 1 ? computers.ChooseFor(seekers[0], places.Length - 1)
            : computers.ChooseFor(users, places.Length - seekers.Length, Array.ConvertAll(seekers, person => person.justSeen));
        var match = new Matching.Result
        {
            mapId = map.mapId,
            matcher = seekers[0].criteria.matcher,
            mode = !isInTeams && map.HasMode(Mode.FFA) ? Mode.FFA : Mode.COOP,
            winMode = map.ChooseMode(seekers[0].criteria.winMode),
            players = places.Length,
            roomId = CreateMatchId(chance),
            aiComplexity = economy.matches.opponents.Choose((int)seekers.Average(person => person.rating), chance),
            connectedPlayers = [.. places.Select(Fill)],
        };
        if (seekers is [var learner]) EmptyCardSlots(match, learner.emptySlots);
        if (seekers[0].criteria.conditions != 0) eventMatchRules.SetRules(match, seekers[0].criteria, map);
        return match;

        Matching.PlayerConnectionInfo Fill(PlayerData place, int number)
        {
            var person = Array.IndexOf(seats, number);
            var isBot = person < 0;
            return new()
            {
                isBot = isBot,
                isRated = !isBot && seekers[person].isRated,
                user = isBot ? others.Dequeue() : users[person],
                info = new() { color = place.player!.color, team = place.team },
            };
        }
    }

    private static Matching.UserInfo Raise(MatchSeeker alone)
        => alone.user with { hero = alone.user.hero with { level = int.Max(alone.user.hero.level, alone.borrowedLevel) } };

    /// <summary>Empties these card slots of all players, since computer players shouldn't have more cards than a newcomer.</summary>
    private static void EmptyCardSlots(Matching.Result match, int[] slots)
    {
        foreach (var player in match.connectedPlayers) player.user = player.user with { hero = player.user.hero.Leave(slots) };
    }

    /// <summary>Returns a random id for a new match. It is also the seed of the match's random numbers.</summary>
    public static long CreateMatchId(Random chance) => chance.NextInt64(1, int.MaxValue) << 32 | chance.NextInt64(1, uint.MaxValue);

    private MapHeader[] FindMaps(MatchCriteria criteria, int peopleCount) => [.. records.Get<MapHeader>(map => Suits(map, criteria, peopleCount))];

    private static bool Suits(MapHeader map, MatchCriteria criteria, int peopleCount)
    {
        if ((map.players ?? []).Count(place => !place.botOnly) < peopleCount || !map.HasModType(criteria.winMode)) return false;
        if (criteria.isInTeams && !IsForTeams(map, criteria)) return false;
        return criteria.mapId > 0 ? map.mapId == criteria.mapId : IsFor(map, criteria, peopleCount);
    }

    private static bool IsForTeams(MapHeader map, MatchCriteria criteria)
        => map.multiplayer && map.HasMode(Mode.COOP) && map.players!.Length == criteria.maxPeople;

    /// <summary>Whether a map suits this number of people. Several people need a fair map, a single player doesn't.</summary>
    private static bool IsFor(MapHeader map, MatchCriteria criteria, int peopleCount)
    {
        if (!map.isForFreePlay || (criteria.conditions != 0 && !EventMatchRules.IsFor(map))) return false;
        if (peopleCount > 1) return map.multiplayer && map.players!.Length == criteria.maxPeople;
        return criteria.players > 0 ? map.players!.Length == criteria.players : !map.isForMany;
    }

    /// <summary>
    /// Chooses a map, if possible not one from the players' last matches. The least experienced player gets to know the maps in a fixed order,
    /// starting with the simplest. After that the choice is random.
    /// </summary>
    private MapHeader ChooseMap(MatchSeeker[] seekers)
    {
        var maps = FindMaps(seekers[0].criteria, seekers.Length);
        var open = Array.FindAll(maps, map => !seekers.Any(person => person.closedKinds.Any(kind => IsOf(kind, map, person.criteria))));
        if (open.Length > 0) maps = open;
        var known = seekers.Min(person => person.matchesPlayed);
        var fewest = maps.Min(CountJustSeen);
        var others = Array.FindAll(maps, map => CountJustSeen(map) == fewest);
        if (known >= maps.Length) return Choose(others);
        var ordered = maps.OrderBy(GetOrder).ToArray();
        return ordered[known..].Concat(ordered).First(others.Contains);

        int CountJustSeen(MapHeader map) => seekers.Count(person => person.justSeen.map == map.mapId);
    }

    /// <summary>
    /// Whether a match on this map would be of the given type. Types with a certain number of players have no teams, so a match in teams is never one
    /// of them.
    /// </summary>
    private static bool IsOf(BattleType kind, MapHeader map, MatchCriteria criteria) => BattleTypeRules.Of(kind) is var rules
        && (rules.playersCount > 0 ? !criteria.isInTeams && map.players!.Length == rules.playersCount
            : map.ChooseMode(criteria.winMode) == rules.winMode);

    private (int, int, int) GetOrder(MapHeader map)
        => (Array.IndexOf(economy.matches.firstMaps, map.mapId) is >= 0 and var index ? index : int.MaxValue, map.players!.Length, map.mapId);

    private T Choose<T>(T[] choices) => choices[chance.Next(choices.Length)];
}

/// <summary>Assigns the seats on a map.</summary>
internal sealed class Seating(PlayerData[] places, Random chance)
{
    /// <returns>For each player, the index of their seat on the map.</returns>
    public int[] Choose(MatchSeeker[] seekers) => FindFree()[..seekers.Length];

    /// <summary>
    /// Assigns seats on a map with teams. Friends get into the same team, and so do former teammates who want a rematch. All others are distributed
    /// so that the teams are about equally large and strong.
    /// </summary>
    /// <inheritdoc cref="Choose"/>
    public int[] ChooseInTeams(MatchSeeker[] seekers)
    {
        var seats = new int[seekers.Length];
        var teams = FindFree().GroupBy(seat => places[seat].team).Select(team => new Team(new(team))).ToArray();
        var parties = seekers.Index().GroupBy(person => person.Item.side);
        foreach (var party in parties.OrderByDescending(party => (party.Count(), party.Sum(person => person.Item.rating))))
        {
            var team = teams.MaxBy(team => (team.free.Count, -team.rating))!;
            foreach (var (index, person) in party)
            {
                seats[index] = team.free.Dequeue();
                team.rating += person.rating;
            }
        }
        return seats;
    }

    private int[] FindFree()
    {
        var free = Enumerable.Range(0, places.Length).Where(i => !places[i].botOnly).ToArray();
        chance.Shuffle(free);
        return free;
    }

    private sealed class Team(Queue<int> free)
    {
        public readonly Queue<int> free = free;
        public int rating;
    }
}
