using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Game.Tests.Matches.Results;

public class MatchEndTests
{
    private readonly ServerMatch match = new();

    private static bool isTold => WindowSystem.Current is CompletedMatchScreen;

    [Fact]
    public void TheServerHearsOnceThatAMatchIsOver()
    {
        match.me.Surrender();
        match.Run(6);
        var report = Assert.Single(match.reports);
        Assert.Equal((LocalStatus.Defeat, DefeatStatus.Surrender), (report.localStatus, report.defeatStatus));
    }

    /// <summary>Everybody has two seconds to see how it ended; that is enough for most servers.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheEndWindowComesWithTheAnswersInWhateverOrderOrWithoutThem(bool answers)
    {
        match.me.Surrender();
        match.Run(0.5f);
        if (answers)
        {
            match.Answer(MessageName.onBattleResults, new HistoryListTO.HistoryItem { matchId = 5 });
            match.Answer(MessageName.onBattleDrop, new BattleDropTO());
        }
        match.Run(2);
        Assert.Equal(answers, isTold);
        match.Run(1);
        Assert.True(isTold);
    }
}
