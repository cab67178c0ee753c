using VL2.Matches;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Matches.Results;

public sealed class LeaderboardChangeTests
{
    /// <summary>Positions count from 1, the displayed rows from 0.</summary>
    [Theory]
    [InlineData(8, 5, 1, 7, 4, 21)]
    [InlineData(5, 8, 1, 7, 7, 21)] // others have overtaken the player
    [InlineData(0, 5, 1, 9, 4, 21)] // the first match of the week
    [InlineData(2, 5, 2, 9, 4, 21)] // the hero starts in a higher league
    [InlineData(1, 1, 1, 0, 0, 0)]
    public void ClimbStartsAtOldPlaceAndNeverGoesDown(int before, int after, int league, int from, int to, int missing)
    {
        var leaderboardChange = LeaderboardChange.Find(new()
        {
            before = new() { heroLeague = new() { leagueId = 1, position = before, tokens = 90 } },
            heroLeagueTokensDetails = new() { tokensBase = 30, tokensWinStreak = 15 },
            heroLeague = new()
            {
                leagueId = league,
                participants = [.. Enumerable.Range(1, 10).Select(place => new HeroLeagueTO.ParticipantUserInfoTO
                {
                    userId = place == after ? SocialUtils.player.serverUserId : -place, position = place, tokens = 300 - 20 * place,
                })],
            },
        })!;
        Assert.Equal((from, to, missing), (leaderboardChange.from, leaderboardChange.to, leaderboardChange.missing));
        Assert.Equal((90, 15), (leaderboardChange.tokensBefore, leaderboardChange.tokensForRow));
    }

    [Theory]
    [InlineData(1, null)]
    [InlineData(2, 2)]
    public void PromotionIsReportedEvenAfterTournament(int league, int? told) => Assert.Equal(told, LeaderboardChange.FindHigherLeague(new()
    {
        tournament = new(), before = new() { heroLeague = new() { leagueId = 1 } }, heroLeague = new() { leagueId = league },
    }));

    /// <summary>Winning streaks continue from the week before.</summary>
    [Theory]
    [InlineData(false, null)]
    [InlineData(true, 2)]
    public void PromotionIsReportedAfterFirstMatchOfWeek(bool hasRisen, int? told) => Assert.Equal(told, LeaderboardChange.FindHigherLeague(new()
    {
        before = new(), heroLeague = new() { leagueId = 2, participants = [new() { userId = SocialUtils.player.serverUserId, promoted = hasRisen }] },
    }));

    [Fact]
    public void NoChangeIsShownWithoutOwnPlace()
        => Assert.Null(LeaderboardChange.Find(new() { before = new(), heroLeague = new() { participants = [new() { userId = -5, position = 1 }] } }));
}
