using VL2.Database.Managers;
using VL2.Gameplay.Summary;
using VL2.Matches;
using static VL2.Gameplay.PlayerStatistic;

namespace Game.Tests.Matches.Results;

public class AdviceTests
{
    [Theory]
    [InlineData(Key.SkillSlot2, "Advice|Skills")]
    [InlineData(Key.PointsUpgraded, "Advice|Upgrade")]
    [InlineData(Key.None, null)]
    public void WhoHasLostHearsWhatTheyHaveDoneLessThanTheWinner(Key forgotten, string? advice)
    {
        DatabaseManager.LoadIfNeeded();
        var (winner, loser) = (new PlayedMatch.Player(), new PlayedMatch.Player());
        foreach (var key in Enum.GetValues<Key>())
        {
            winner.values.Set(key, 10);
            loser.values.Set(key, key == forgotten ? 0 : 10);
        }
        foreach (var key in new[] { Key.SkillSlot1, Key.SkillSlot3, Key.SkillSlot4, Key.SkillSlot5 })
        {
            winner.values.Set(key, 0);
            loser.values.Set(key, 0);
        }
        Assert.Equal(advice, DatabaseManager.GetFilteredFirst<AdviceInfo>()!.Find(loser, winner)?.ToString());
    }
}
