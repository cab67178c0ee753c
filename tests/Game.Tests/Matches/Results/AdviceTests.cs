using VL2.Database;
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
    [InlineData(Key.PointsUpgraded, null, "Map|ToadPond")] // all buildings lose their levels there
    [InlineData(Key.None, null)]
    public void AdviceNamesWhatLoserDidLessThanWinner(Key forgotten, string? advice, string? map = null)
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
        var place = DatabaseManager.GetFiltered<MapHeader>().FirstOrDefault(place => place.title.key == map);
        Assert.Equal(advice, DatabaseManager.GetFilteredFirst<AdviceInfo>()!.Find(loser, winner, place)?.ToString());
    }

    /// <summary>New players don't have all cards yet, so they aren't told to use those that are missing.</summary>
    [Theory]
    [InlineData(1, null)]
    [InlineData(0, "Advice|Skills")]
    public void AdviceIgnoresCardsThatLoserDidntHave(int cast, string? advice)
    {
        DatabaseManager.LoadIfNeeded();
        var winner = new PlayedMatch.Player();
        var loser = new PlayedMatch.Player { skills = [default, default, new(clientId: 3, level: 1), default] };
        foreach (var key in new[] { Key.SkillSlot1, Key.SkillSlot2, Key.SkillSlot3, Key.SkillSlot4, Key.SkillSlot5 }) winner.values.Set(key, 3);
        loser.values.Set(Key.SkillSlot3, 3 * cast);
        Assert.Equal(advice, DatabaseManager.GetFilteredFirst<AdviceInfo>()!.Find(loser, winner)?.ToString());
    }
}
