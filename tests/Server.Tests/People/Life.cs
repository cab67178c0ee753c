using Server.Economy;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Somebody whose time a test turns, and who can win and lose matches.</summary>
internal sealed class Life
{
    private const long Day = 24 * 60 * 60 * 1000;

    public readonly Player player;

    /// <summary>Noon of a Monday, on which a season begins, wherever the test runs.</summary>
    public long now = new DateTimeOffset(new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Local)).ToUnixTimeMilliseconds();

    private long matches;

    public Life() => player = new Player(new GameServer(new MemoryStore(), new Clock(() => now)));

    public EconomyData economy => player.server.economy;

    /// <summary>As the game sees it.</summary>
    public ProfileResponseTO profile => player.Call<ProfileResponseTO>("v/profile/get", new ProfileRequestTO());

    public int this[Currency currency] => Array.Find(profile.currencies!, part => part.clientId == (int)currency).count;

    public void PassDays(int days) => now += days * Day;

    public MatchSpoils Play(bool won = true, MatchKind kind = MatchKind.Rating, int seconds = 240, bool isDecided = true, int hero = 1)
        => player.server.Settle(player.id, new MatchReport
        {
            match = new PlayedMatch
            {
                matchId = ++matches,
                kind = kind,
                begin = now - seconds * 1000,
                end = now,
                players = [new Participant { id = player.id, heroId = hero, won = won }, new Participant { id = -1, heroId = 2, won = !won }],
            },
            heroId = hero,
            won = won,
            isDecided = isDecided,
        }).GetAwaiter().GetResult();

    public void Win(int times)
    {
        for (var i = 0; i < times; i++) Play();
    }

    /// <summary>Something that no call does.</summary>
    public void Change(Action<Person> change) => player.server.people.Change(player.id, null, person =>
    {
        change(player.server.Begin(person).person);
        return Task.FromResult("");
    }).GetAwaiter().GetResult();
}
