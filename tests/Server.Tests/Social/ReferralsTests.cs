using Server.Tests.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

/// <summary>Tests for players who bring others to the server by a link.</summary>
public sealed class ReferralsTests
{
    private readonly PlayerSimulation host = new();
    private readonly string code;

    public ReferralsTests() => code = Ask(host, "10.0.0.1");

    private DeepLinkRewardsResponseTO rewards => host.player.Call(Calls.Friends.GetLinkRewards);

    [Fact]
    public void ReferralIsRewardedAfterTenMatchesOfTheFriend()
    {
        var friend = Come("10.0.0.2");
        Assert.Equal((0, 1), (rewards.invitedCount, rewards.pendingCount));
        for (var i = 0; i < 9; i++) friend.Play(won: i % 2 == 0);
        friend.Play(type: BattleType.Custom);
        Assert.Equal(0, rewards.invitedCount);
        friend.Play();
        Assert.Equal((1, 0, friend.player.id), (rewards.invitedCount, rewards.pendingCount, Assert.Single(rewards.friends!).userId));
        Assert.Equal([true, false, false], rewards.items!.Select(item => item.isCollected));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, host.player.Fail(Calls.Friends.TakeLinkReward, new DeepLinkCollectTO { index = 1 }));
    }

    /// <summary>Only new players count: nobody who was there before, or was invited by somebody else.</summary>
    [Fact]
    public void OnlyNewPlayersFromOtherAddressesCountAsReferrals()
    {
        Come("10.0.0.1");
        var old = new PlayerSimulation(host);
        old.Play();
        Follow(old, code, "10.0.0.3");
        var taken = Come("10.0.0.4");
        var other = new PlayerSimulation(host);
        Follow(taken, Ask(other, "10.0.0.5"), "10.0.0.4");
        Follow(host, code, "10.0.0.6");
        Assert.Equal(1, rewards.pendingCount);
        Assert.Equal(0, other.player.Call(Calls.Friends.GetLinkRewards).pendingCount);
    }

    /// <summary>A new account can claim 30 offline victories from before an update at once, without any proof.</summary>
    [Fact]
    public void UnverifiedVictoriesDoNotCompleteAReferral()
    {
        var friend = Come("10.0.0.2");
        var valley = friend.player.server.records.Get<CampaignMapInfo>().MinBy(campaign => campaign.groupId)!;
        friend.player.Call(Calls.Campaign.ReportBattles, new CampaignGamesTO
        {
            items = [.. valley.maps[..12].Select((map, i) => new CampaignGameTO { id = 1 + i, game = map.mapInfo!.mapId, stars = 1, win = true })],
            exact = RulesHash.Current,
        });
        Assert.Equal(12, friend.profile.data!.campaign!.seasons![0].stars);
        Assert.Equal((0, 1), (rewards.invitedCount, rewards.pendingCount));
    }

    [Fact]
    public void ANewLinkEndsTheOldOne()
    {
        Assert.Equal(code, Ask(host, "10.0.0.1"));
        var next = Ask(host, "10.0.0.1", isNew: true);
        Assert.NotEqual(code, next);
        Assert.Equal("NoPlayer", Assert.Throws<RefusedException>(() => Come("10.0.0.2")).ToError().key);
    }

    private static string Ask(PlayerSimulation person, string address, bool isNew = false)
    {
        var code = "";
        person.Do(context => code = Server.Social.Referrals.GetCode(context, new(address), isNew));
        return code;
    }

    private static void Follow(PlayerSimulation person, string code, string address)
        => person.Do(context => Server.Social.Referrals.Follow(context, new(address), code).GetAwaiter().GetResult());

    private PlayerSimulation Come(string address)
    {
        var friend = new PlayerSimulation(host);
        Follow(friend, code, address);
        return friend;
    }
}
