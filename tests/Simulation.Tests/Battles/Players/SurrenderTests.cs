/*
 * Plays matches in which someone leaves early, and checks who has ended, who wins and what the
 * leaver hears. A battle is loaded with buildings for several players, a player is made to leave
 * by ForceDefeat or Surrender, and time runs on until the others' match could be decided. Owners
 * are numbered from 1 in Add, but AssertWinners and the player array use indexes from 0.
 */
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using static Simulation.Tests.Battles.TestBattle;
using static VL2.Gameplay.Battle.Results;

namespace Simulation.Tests.Battles;

/// <summary>Tests for players who give up or disconnect while others continue.</summary>
public class SurrenderTests
{
    [Theory]
    [InlineData(DefeatStatus.Surrender)]
    [InlineData(DefeatStatus.Disconnect)]
    public void TeamLosesOnlyWhenAllItsPlayersHaveLeft(DefeatStatus reason)
    {
        var match = new TestMatch { playersCount = 4, mode = Mode.COOP };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Add(600, 600, 4, 10).Load();
        var players = battle.players.players;
        // Seats 0 and 2 form a team. After the first has left, just that player has ended and
        // their building is neutral, while the partner plays on. The match is decided for seats 1
        // and 3 when the partner leaves as well.
        battle.gameMod.ForceDefeat(players[0], reason);
        battle.Run(2 * TicksOfASecond);
        Assert.Equal([true, false, false, false], players.Select(player => player.values.ended));
        Assert.Equal(battle.players.neutral, battle.gameplay.points[0].owner);

        battle.gameMod.ForceDefeat(players[2], reason);
        battle.Run(TicksOfASecond);
        battle.AssertWinners(1, 3);
        Assert.Equal([reason, DefeatStatus.None, reason, DefeatStatus.None], players.Select(player => player.status.defeatStatus));
    }

    /// <summary>The first player has everything that counts, and gives up less than a second before this would decide the match.</summary>
    [Theory]
    [InlineData(ModType.KingOfTheHill, false)]
    [InlineData(ModType.Domination, false)]
    [InlineData(ModType.TimeMod, true)]
    [InlineData(ModType.Conquest, true)]
    public void APlayerWhoHasGivenUpCantWin(ModType winMode, bool isDecided)
    {
        var match = new TestMatch
        {
            playersCount = 3,
            winMode = winMode,
            header = { kingOfTheHillFFAScore = 1, suddenDeathDisabled = winMode != ModType.Conquest },
        };
        // Short limits bring the decision close, so that surrendering at tick 20 comes just before
        // it. Sudden death is left on for Conquest alone, where it is needed to end the match;
        // elsewhere it could end it for another reason.
        match.parameters.common.timeModTimeout = 1;
        match.parameters.suddenDeath.defaultInfo = new() { tick = 10, ticksForPreview = 20 };
        // The first player gets buildings 0 to 2, the second 3 and 4, the third 5. The first
        // therefore leads by number and holds both domination points and the hill. Once they have
        // left, the second leads with 2 to 1 and wins the modes that compare players at a
        // deadline.
        for (var i = 0; i < 6; i++) match.Add(i * 200, 0, i < 3 ? 1 : i < 5 ? 2 : 3, 10);
        var battle = match.Mark(domination: [0, 1], hill: 2).Load();
        battle.Run(20);
        battle.players.players[0].Surrender();
        battle.Run(50 + TicksOfASecond);
        if (isDecided) battle.AssertWinners(1);
        else Assert.Equal([true, false, false], battle.players.players.Select(player => player.values.ended));
    }

    [Fact]
    public void SurrenderedPlayerIsNotToldOfLaterDraw()
    {
        var match = new TestMatch { playersCount = 3, winMode = ModType.TimeMod };
        match.parameters.common.timeModTimeout = 3;
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Load();
        var heard = battle.Listen();
        battle.players.players[0].Surrender();
        // The two remaining players are equal, so the time limit ends in a draw without winners.
        // The player who left has already heard of the defeat, and a second message would make the
        // list longer.
        battle.Run(100);
        battle.AssertWinners();
        Assert.Equal(["defeat"], heard);
    }
}
