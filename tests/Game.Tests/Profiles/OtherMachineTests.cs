using Game.Tests.Online;
using KX;
using VL2.Managers;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>One player on two machines, with one game server.</summary>
public sealed class OtherMachineTests : OnlineTest<InProcessServer>
{
    [Fact]
    public void SecondMachineLoadsSavedProfile()
    {
        var first = SignIn();
        Assert.Equal((300, 20), (first.resources.gold, first.resources.gems));
        Assert.Equal((2, 8), (first.heroes.Count(hero => hero.level > 0), first.heroes.Count));
        new MapVictories(first.binDataRaw).Add(7, AIComplexity.Hard, 300);
        first.SelectHero(first.heroes.Last(hero => hero.level > 0).heroId);
        first.UpdateSharedData(data => data.customIcon = 3);
        Run(first, 6);

        PlayerPrefs.DeleteAll();
        var second = SignIn();
        Assert.Equal((first.serverUserId, first.heroClientId, 3), (second.serverUserId, second.heroClientId, second.sharedData.customIcon));
        Assert.Equal(300, new MapVictories(second.binDataRaw).GetBestTime(7, AIComplexity.Hard));
    }

    [Fact]
    public void FailedProfileReadDoesntOverwriteDataOfOtherMachine()
    {
        var (first, second) = (SignIn(), SignIn());
        first.binDataRaw.Set("first", 1);
        Run(first, 6);
        second.binDataRaw.Set("second", 2);
        server.spoil = (path, answer) => path == Calls.Profile.Get.path ? "" : answer;
        Run(second, 6);
        server.spoil = (_, answer) => answer;
        Run(second, 6);
        var saved = SignIn().binDataRaw;
        Assert.Equal((1, 2), (saved.Get("first"), saved.Get("second")));
    }

    /// <summary>If only the last change was sent, a player who blocks invitations and then chooses an icon would get invitations again.</summary>
    [Fact]
    public void TwoQuickChangesAreBothSaved()
    {
        var profile = SignIn();
        profile.UpdateSharedData(data => data.invitationPrivacy = ProfileSharedData.InvitationPrivacy.Nobody);
        profile.UpdateSharedData(data => data.customIcon = 3);
        Run(profile, 2);
        var shown = SignIn().sharedData;
        Assert.Equal((ProfileSharedData.InvitationPrivacy.Nobody, 3), (shown.invitationPrivacy, shown.customIcon));
    }

    private LocalProfile SignIn()
    {
        var profile = new LocalProfile();
        NetworkManager.AuthGuest("0123456789abcdef0123456789abcdef", _ => profile.Refresh(ProfileRequestMask.Full));
        Run(profile, 2);
        return profile;
    }

    private void Run(LocalProfile profile, float seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
        {
            driver.Run(0.1f);
            profile.Update();
        }
    }
}
