/*
 * Checks what a Battle derives from its BattleSetup on construction: time limit, flags, modules
 * and the players who are active on this machine. The weather is read from the setup itself. No
 * battle is loaded or run here. Each test takes the bare setup of CreateSetup, changes its records
 * and only then constructs a battle from them.
 */
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using static VL2.Database.BattleParametersInfo;

namespace Simulation.Tests.Battles;

public class BattleSetupTests
{
    /// <summary>
    /// 0 seconds means no limit, so the first case keeps the 120 of the common parameters and
    /// ignores the coefficient. With 60 seconds the match is timed, and only a coefficient above 0
    /// switches the condition to PointsComparison.
    /// </summary>
    [Theory]
    [InlineData(0, 2f, false, 120f, TimeModWinCondition.MaxPoints)]
    [InlineData(60, 0f, true, 60f, TimeModWinCondition.MaxPoints)]
    [InlineData(60, 2f, true, 60f, TimeModWinCondition.PointsComparison)]
    public void ATournamentLimitsTheTimeOfItsOwnMatchesOnly(int seconds, float coefficient, bool isTimed, float timeout,
        TimeModWinCondition condition)
    {
        var setup = CreateSetup();
        setup.matchingResult.useCustomTournamentConfig = true;
        setup.matchingResult.customTournamentConfig = new()
        {
            maxGameDurationInSeconds = seconds, winConditionBuildingCountCoefficient = coefficient,
        };
        var battle = new Battle(setup);
        Assert.Equal(isTimed, battle.HasWinMode(ModType.TimeMod));
        Assert.Equal((timeout, condition), (battle.parameters.common.timeModTimeout, battle.parameters.common.timeModWinCondition));
        // The setup must keep its 120. If the battle wrote its limit into these parameters, the
        // next match using them would inherit it.
        Assert.Equal(120, setup.parameters.common.timeModTimeout);
    }

    [Fact]
    public void BattleFlagsComeFromMapExceptInMultiplayer()
    {
        var setup = CreateSetup();
        setup.mapHeader.hardBattleFlags = BattleFlags.NoSkills;
        // The emulator makes this a match against computers, so the map's flags for the Hard
        // complexity apply and NoMorale is ignored.
        var parameters = new Matching.Parameters { emulator = true, aiComplexity = AIComplexity.Hard, localBattleFlags = BattleFlags.NoMorale };
        Assert.Equal(BattleFlags.NoSkills, new Battle(setup with { matchingParameters = parameters }).GetFlags());

        var watched = new Battle(setup with { matchingParameters = parameters, mode = Battle.Mode.Spectator });
        Assert.Equal(BattleFlags.NoSkills | BattleFlags.NoPercentChooser, watched.GetFlags());
        // The flag added for spectators appears only in GetFlags. The stored values stay the same
        // as in the battle of a player.
        Assert.Equal(BattleFlags.NoSkills, watched.values.flags);

        // Without the emulator the match counts as multiplayer. Then only localBattleFlags apply,
        // and NoSkills from the map is gone.
        parameters.emulator = false;
        Assert.Equal(BattleFlags.NoMorale, new Battle(setup with { matchingParameters = parameters }).GetFlags());
    }

    [Theory]
    [InlineData(Battle.Mode.Default, BattleFlags.None, new[] { ModuleSlot.Input, ModuleSlot.AI })]
    [InlineData(Battle.Mode.Default, BattleFlags.NoInput, new[] { ModuleSlot.AI })]
    [InlineData(Battle.Mode.Spectator, BattleFlags.None, new ModuleSlot[0])]
    public void InputAndAIModulesExistOnlyWhereAllowed(Battle.Mode mode, BattleFlags flags, ModuleSlot[] sources)
    {
        var setup = CreateSetup() with { mode = mode };
        // The setup has no matching parameters, and the flags for easy matches are used in that
        // case.
        setup.mapHeader.easyBattleFlags = flags;
        List<ModuleSlot> slots = [];
        // The modules are requested by the constructor already, so recording the slots needs no
        // Load.
        _ = new Battle(setup, new() { createModule = (slot, _) => { slots.Add(slot); return null; } });
        // Intersect keeps the order of slots, so this checks that Input is requested before AI as
        // well.
        Assert.Equal(sources, slots.Intersect([ModuleSlot.Input, ModuleSlot.AI]));
    }

    [Fact]
    public void AgreedWeatherOverridesMapWeather()
    {
        // The sources are added from the weakest to the strongest: map, start parameters, special
        // parameters of the matching. Each one has to win while the weaker ones are still set.
        var setup = CreateSetup();
        setup.mapHeader.seasonConfig.mapWeather = MapWeather.Rain;
        Assert.Equal(MapWeather.Rain, setup.startParameters.mapWeather);
        setup = setup with { startParameters = new() { mapWeather = MapWeather.Snow } };
        Assert.Equal(MapWeather.Snow, setup.startParameters.mapWeather);
        setup.matchingResult.specialParameters = new() { mapWeather = MapWeather.Blizzard };
        Assert.Equal(MapWeather.Blizzard, setup.startParameters.mapWeather);
    }

    /// <summary>Guests of every machine have channels above 0, so these channels don't identify local players.</summary>
    [Theory]
    [InlineData(new long[] { 2 }, new long[] { 2 })]
    [InlineData(new long[] { 2, 3 }, new long[] { 2, 3 })]
    [InlineData(new long[] { 9 }, new long[] { 1 })]
    [InlineData(new long[] { 2, 8 }, new long[] { 2 })]
    public void LocalPlayersAreIdentifiedByProfile(long[] profiles, long[] active)
    {
        var setup = CreateSetup();
        setup.matchingResult.connectedPlayers = [Connect(1), Connect(2), Connect(3)];
        // User 3 gets a channel above 0 but must be active only if the profile contains 3. Profile
        // 9 matches nobody, so the first player is taken. With 2 and 8, user 2 plays while
        // spectator 8 is connected too.
        setup.matchingResult.connectedPlayers[2].user.messageChannelIdx = 1;
        setup.matchingResult.spectators = [new() { id = 7 }, new() { id = 8 }];
        var battle = new Battle(setup, new() { localPlayers = new TestProfile(profiles) });
        Assert.Equal(active, battle.players.activePlayers.Select(player => player.user.id));
        Assert.Equal(profiles.Contains(8), battle.players.spectatorConnection?.id == 8);
    }

    [Fact]
    public void FirstPersonIsActiveIfNoProfileMatches()
    {
        var setup = CreateSetup();
        setup.matchingResult.connectedPlayers = [Connect(1), Connect(2), Connect(3)];
        // Either a bot configuration or isBot marks a computer player, so the first two are
        // skipped and user 3 is the first person.
        setup.matchingResult.connectedPlayers[0].botConfigId = 5;
        setup.matchingResult.connectedPlayers[1].isBot = true;
        Assert.Equal([3], new Battle(setup).players.activePlayers.Select(player => player.user.id));
        // A local spectator counts as a match, so nobody is made active in their place.
        setup.matchingResult.spectators = [new() { id = 8 }];
        Assert.Empty(new Battle(setup, new() { localPlayers = new TestProfile(8) }).players.activePlayers);
    }

    /// <summary>
    /// Everything is created anew, so a test may change any record. The expected time limit of 120
    /// comes from TestRecords.
    /// </summary>
    private static BattleSetup CreateSetup() => new()
    {
        mapHeader = new(),
        map = new(),
        parameters = TestRecords.Parameters(),
        matchingResult = new(),
        neutralPlayer = new(),
    };

    private static Matching.PlayerConnectionInfo Connect(long id) => new() { user = new() { id = id } };
}
