using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;

namespace Gameplay.Tests;

public sealed class MatchFactoryTests
{
    /// <summary>
    /// Some players can have records that others don't have. With those, a match with others and its replay would turn out differently.
    /// </summary>
    [Fact]
    public void MatchesOfServersAreMadeOfRecordsThatEverybodyHas()
    {
        DatabaseManager.LoadIfNeeded();
        var (own, shared) = (DatabaseManager.instance.matches, DatabaseManager.instance.sharedMatches);
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.multiplayer)!;
        var match = MatchRecords.AssignSeats(map, 5, new());
        Assert.Same(own, FindRecords(MatchFactory.Create(map, match, new())));
        Assert.Same(shared, FindRecords(MatchFactory.Create(match)));
        var replay = new ReplayData { matchingResult = match, matchingParameters = match.CreateParameters() };
        Assert.Same(shared, FindRecords(MatchFactory.Create(replay)));
    }

    /// <summary>The game would have to show them at the end of the match.</summary>
    [Fact]
    public void ServerMatchWithMissingPlayerOrUnknownHeroIsRejected()
    {
        DatabaseManager.LoadIfNeeded();
        var match = MatchRecords.AssignSeats(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.multiplayer)!, 5, new());
        var (known, player) = (match.connectedPlayers, match.connectedPlayers[1]);
        match.connectedPlayers = [.. known.Where(other => other != player)];
        Assert.Throws<InvalidDataException>(() => MatchFactory.Create(match));
        match.connectedPlayers = known;
        player.user.hero.clientId = 12345;
        Assert.Throws<InvalidDataException>(() => MatchFactory.Create(match));
    }

    private static object? FindRecords(BattleSetup setup) => setup.findHero.Target;
}
