using Server;
using Server.Battles.Judging;
using Server.Battles.Matchmaking;
using Server.Store;
using Tools.Players;
using Tools.Players.Habits;
using VL2.Managers.Multiplayer;

namespace Tools.FirstBattles;

/// <summary>
/// A simulated new player who always plays with the same hero, on a server of their own. Unlike in <see cref="SimulatedBattles"/>, the matches are
/// really played, against opponents chosen by the rules of the server.
/// </summary>
internal sealed class SingleHeroPlayer : IDisposable
{
    private const long Minute = 60_000, Day = 24 * 60 * Minute;

    /// <summary>What players do after each match. Everything else waits until the end of the session.</summary>
    private static readonly Habit[] habits = [new OpenChests(), new ImproveHeroes(), new LearnSkills(), new ImproveCards()];

    private readonly FirstBattlesOptions options;
    private readonly PlayerAbility ability;
    private readonly GameServer server;
    private readonly MatchComposer composer;
    private readonly Player player;
    private readonly int hero;
    private long time = new DateTimeOffset(2026, 1, 5, 8, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();

    public SingleHeroPlayer(FirstBattlesOptions options, PlayerAbility ability, int seed)
    {
        (this.options, this.ability) = (options, ability);
        server = new(new MemoryStore(), new SimulatedClock(() => time));
        composer = new(server.records, server.economy, new(seed));
        player = new(server, PlayerKind.all.First(kind => kind.name == "Normal"), seed);
        hero = player.heroes.First().clientId;
        player.SetFavourite(hero);
    }

    public IEnumerable<FirstBattle> Play()
    {
        var (kind, morning) = (player.kind, time);
        for (var number = 1; number <= options.battles; number++)
        {
            yield return Fight(number);
            foreach (var habit in habits) habit.Follow(player);
            if (number % (kind.matches / kind.sessionsPerDay) != 0) continue;
            var isEvening = number % kind.matches == 0;
            player.PlaySession(0, isEvening);
            if (isEvening) time = morning += Day;
        }
    }

    public void Dispose() => server.Dispose();

    private FirstBattle Fight(int number)
    {
        var parameters = new Matching.Parameters { matcher = (int)BattleType.Rating, heroClientId = hero, exact = server.rulebook.mark };
        var seeker = server.matches.ReadSeeker(player.id, parameters)! with { borrowedLevel = 0 }; // players have to win without borrowed levels
        var match = composer.Compose([seeker]);
        var opponent = match.connectedPlayers.First(seat => seat.isBot).user;
        var fighter = options.ahead is { } levels
            ? options.campaignPlayers.Create(number, opponent.hero.level + levels) with { id = player.id } : seeker.user;
        var battle = ability.Play(server.records, match, fighter);

        var settlement = new MatchSettlement(server, match);
        settlement.Begin();
        time += battle.tick * VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;
        var snapshot = new ReplaySnapshot(battle, Array.ConvertAll(battle.players.players, _ => battle.tick));
        settlement.Settle(player.id, snapshot).GetAwaiter().GetResult();
        player.Reload();
        return new(number, seeker.heroRating, fighter.hero, opponent.hero, isWon: settlement.winners.Contains(player.id));
    }
}

/// <param name="number">1 for the player's first battle.</param>
/// <param name="rating">The rating of the player's hero before it.</param>
/// <param name="opponent">The hero of one of the opponents. All of them have the same levels.</param>
internal sealed record FirstBattle(int number, int rating, Matching.HeroChoice own, Matching.HeroChoice opponent, bool isWon);
