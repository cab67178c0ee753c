using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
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

    /// <summary>Elsewhere levels don't count, or the others are people.</summary>
    [Theory]
    [InlineData(BattleType.Unknown, true, false, true)]
    [InlineData(BattleType.Unknown, true, true, false)]
    [InlineData(BattleType.Unknown, false, false, false)]
    [InlineData(BattleType.Rating, false, false, true)]
    [InlineData(BattleType.Rating, false, false, false, 7)]
    [InlineData(BattleType.Challenge, false, false, false)]
    public void OnlyHeroesWhoseLevelCountsAgainstComputerAreAdvisedToGrow(
        BattleType type, bool isCampaign, bool isLesson, bool expected, int other = -7)
    {
        DatabaseManager.LoadIfNeeded();
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Heroes, heroes = [new() { clientId = 1, level = 1 }] });
        var land = CampaignManager.GetCampaignMapInfoGroups().First();
        var place = Array.FindIndex(land.maps, map => map.mapInfo!.tutorial == isLesson);
        var match = new PlayedMatch
        {
            type = type, told = LocalStatus.Defeat,
            players =
            [
                new() { userId = LocalPlayerIds.UserId, heroClientId = 1 },
                new() { userId = other, look = new(1, 1, 1, isComputer: other < 0), win = true },
            ],
        };
        Assert.Equal(expected, Advice.FindHero(match, isCampaign ? new(land, place, AIComplexity.Easy) : null) != null);
        match.players[0].win = true;
        Assert.Null(Advice.FindHero(match, isCampaign ? new(land, place, AIComplexity.Easy) : null));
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
