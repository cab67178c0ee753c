using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.Matches;
using static VL2.Gameplay.Battle.Results;

namespace Game.Tests.Matches.Results;

public class EndReasonTextTests
{
    public EndReasonTextTests() => GameContent.Load();

    [Theory]
    [InlineData(true, DefeatStatus.Lose, 0, "The enemy has no village left. Sleeping in the hay tonight: Ben.")]
    [InlineData(true, DefeatStatus.Lose, 3, "Time is up. Buildings: 5 to 3.")]
    [InlineData(true, DefeatStatus.Surrender, 3, "White flag: Ben.")]
    [InlineData(true, DefeatStatus.Disconnect, 3, "The connection is lost, and all the land with it: Ben.")]
    [InlineData(false, DefeatStatus.Lose, 0, "You have no village left.")]
    [InlineData(false, DefeatStatus.Lose, 3, "Time is up. Buildings: 3 to 5.")]
    [InlineData(false, DefeatStatus.Surrender, 3, "You have given up.")]
    [InlineData(false, DefeatStatus.Disconnect, 3, "You were disconnected for too long")]
    public void OneLineSaysWhyAMatchHasEnded(bool isWon, DefeatStatus defeat, int buildingsOfLoser, string reason)
    {
        var winner = new PlayedMatch.Player { userId = isWon ? LocalPlayerIds.UserId : -1, name = isWon ? "" : "Ben", win = true, buildings = 5 };
        var loser = new PlayedMatch.Player
        {
            userId = isWon ? -1 : LocalPlayerIds.UserId, name = isWon ? "Ben" : "", defeat = defeat, buildings = buildingsOfLoser,
        };
        Assert.StartsWith(reason, EndReasonText.Describe(new() { mapId = 1, isTimeOver = true, players = [winner, loser] }, new()));
    }

    /// <summary>The match determines its winner only some moments after the loser is out.</summary>
    [Theory]
    [InlineData(DefeatStatus.Lose, "You have no village left.")]
    [InlineData(DefeatStatus.None, "nobody has won yet, but you are out")]
    public void DefeatTextSaysWhetherOthersStillPlay(DefeatStatus third, string reason)
    {
        PlayedMatch.Player[] players =
        [
            new() { userId = LocalPlayerIds.UserId, defeat = DefeatStatus.Lose },
            new() { userId = -1, name = "Ben", buildings = 5 }, new() { userId = -2, name = "Ann", defeat = third },
        ];
        Assert.Contains(reason, EndReasonText.Describe(new() { mapId = 1, told = LocalStatus.Defeat, players = players }, new()));
    }

    /// <summary>One of two people at this machine gives up, and the other fights on until the end.</summary>
    [Theory]
    [InlineData(DefeatStatus.Surrender, DefeatStatus.Lose, "You have no village left.")]
    [InlineData(DefeatStatus.Lose, DefeatStatus.Surrender, "You have no village left.")]
    [InlineData(DefeatStatus.Surrender, DefeatStatus.Surrender, "You have given up.")]
    public void SurrenderIsTheReasonOnlyIfAllLocalPlayersGaveUp(DefeatStatus first, DefeatStatus friend, string reason)
    {
        PlayedMatch.Player[] players =
        [
            new() { userId = LocalPlayerIds.UserId, defeat = first }, new() { userId = LocalPlayerIds.GetId(1), defeat = friend },
            new() { userId = -1, name = "Ben", win = true, buildings = 5 },
        ];
        Assert.StartsWith(reason, EndReasonText.Describe(new() { mapId = 1, players = players }, new()));
    }

    [Theory]
    [InlineData(DefeatStatus.Lose, "The enemy has no village left. Sleeping in the hay tonight: Ben, Ann.")]
    [InlineData(DefeatStatus.Disconnect, "There are no enemies left. Beaten: Ben, Ann.")]
    [InlineData(DefeatStatus.Surrender, "There are no enemies left. Beaten: Ben, Ann.", 1)] // a forge without soldiers
    public void AVictoryNamesAllWhoWereBeaten(DefeatStatus second, string reason, int buildingsOfFirst = 0)
    {
        PlayedMatch.Player[] players =
        [
            new() { userId = LocalPlayerIds.UserId, win = true, buildings = 5 },
            new() { userId = -1, name = "Ben", defeat = DefeatStatus.Lose, buildings = buildingsOfFirst },
            new() { userId = -2, name = "Ann", defeat = second },
        ];
        Assert.Equal(reason, EndReasonText.Describe(new() { mapId = 1, players = players }, new()));
    }

    [Theory]
    [InlineData(6, 4, "Time is up, and no side is far enough ahead in buildings.")]
    [InlineData(5, 5, "Nobody holds")]
    public void ALeadThatIsTooSmallIsADraw(int mine, int theirs, string reason)
    {
        PlayedMatch.Player[] players = [new() { userId = LocalPlayerIds.UserId, buildings = mine },
            new() { userId = -1, name = "Ben", buildings = theirs }];
        Assert.StartsWith(reason, EndReasonText.Describe(new() { mapId = 1, told = LocalStatus.Draw, isTimeOver = true, players = players }, new()));
    }

    /// <summary>A rule of the map can also end a battle after a player has given up.</summary>
    [Theory]
    [InlineData(ModType.Domination, "All beacons burn for you.")]
    [InlineData(ModType.KingOfTheHill, "The throne is yours")]
    public void AMapsWinningConditionIsGivenAsTheReason(ModType rules, string reason)
    {
        PlayedMatch.Player[] players = [new() { userId = LocalPlayerIds.UserId, win = true, buildings = 5 },
            new() { userId = -1, name = "Ben", defeat = DefeatStatus.Lose, buildings = 2 },
            new() { userId = -2, name = "Ann", defeat = DefeatStatus.Surrender }];
        Assert.StartsWith(reason, EndReasonText.Describe(new() { mapId = 1, winMode = rules, players = players }, new()));
    }

    [Theory]
    [InlineData(true, "Yours is the last lantern.")]
    [InlineData(false, "Your lantern has gone out. The last one belongs to Ben")]
    public void LastLanternIsTheReasonOnBattleRoyalMaps(bool isWon, string reason)
    {
        var me = new PlayedMatch.Player
        {
            userId = LocalPlayerIds.UserId, win = isWon, defeat = isWon ? DefeatStatus.None : DefeatStatus.Lose, buildings = isWon ? 5 : 0,
        };
        var ben = new PlayedMatch.Player
        {
            userId = -1, name = "Ben", win = !isWon, defeat = isWon ? DefeatStatus.Lose : DefeatStatus.None, buildings = isWon ? 0 : 5,
        };
        Assert.StartsWith(reason, EndReasonText.Describe(new() { mapId = 12, players = [me, ben] }, new()));
    }

    /// <summary>Most victories over computer players end with a white flag, so new players would see the same joke every evening.</summary>
    [Fact]
    public void TextVariantRepeatsOnlyAfterAllOthers()
    {
        PlayedMatch match = new()
        {
            mapId = 1,
            players = [new() { userId = LocalPlayerIds.UserId, win = true }, new() { userId = -1, name = "Ben", defeat = DefeatStatus.Surrender }],
        };
        var told = Enumerable.Range(0, 18).Select(_ => EndReasonText.Describe(match, new())).ToArray();
        Assert.Equal(9, told[..9].Distinct().Count());
        Assert.Equal(told[..9], told[9..]);
        var turns = new TextVariants();
        Assert.Equal(EndReasonText.Describe(match, turns), EndReasonText.Describe(match, turns)); // when the language changes, for example
    }
}
