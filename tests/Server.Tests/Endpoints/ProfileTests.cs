using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class ProfileTests
{
    // Accounts elsewhere, and news that there isn't.
    private static readonly string[] empty =
    [
        "platform", "platformId", "steamId", "appleId", "androidId", "nswitchId", "psnId", "facebookId",
        "versionAvailable", "seasonCompletion", "battlePassCompletion", "skillsRebalance",
    ];

    [Fact]
    public void AllSectionsAreFilled()
    {
        var profile = new Life().profile;
        Assert.Equal(0, profile.updateMask);
        var missing = typeof(ProfileResponseTO).GetFields().Where(field => field.GetValue(profile) == null).Select(field => field.Name);
        Assert.Equal(empty.Order(), missing.Order());
        Assert.Equal([(1, 300), (2, 20)], profile.currencies!.Select(part => (part.clientId, part.count)));
        Assert.Equal([1, 2], profile.heroes!.Select(hero => hero.clientId));
        Assert.All(profile.heroes!, hero => Assert.Contains(hero.skills![0], profile.skills!.Select(card => card.id)));
    }

    [Fact]
    public void OnlyWhatWasAskedForIsSent()
    {
        const long Mask = (long)(ProfileRequestMask.Resources | ProfileRequestMask.Skills);
        var profile = new Life().player.Call<ProfileResponseTO>("v/profile/get", new ProfileRequestTO { updateMask = Mask });
        Assert.Equal(Mask, profile.updateMask);
        Assert.NotNull(profile.currencies);
        Assert.Null(profile.heroes);
    }

    [Fact]
    public void NobodyMakesThemselvesAnAdministrator()
    {
        var life = new Life();
        life.player.Call<ModelTO>("v/profile/setSharedData", new ProfileSetSharedDataTO { data = """{"c":3,"i":true,"a":true}""" });
        Assert.Equal("""{"c":3,"i":true,"a":false}""", life.profile.sharedData);
        Assert.Equal(ErrorCode.VALIDATION, life.player.Fail("v/profile/setSharedData", new ProfileSetSharedDataTO { data = "admin" }));
    }

    [Fact]
    public void WhoeverIsDeletedIsGone()
    {
        var life = new Life();
        var other = new Player(life.player.server);
        Assert.Equal(life.player.id, other.Call<UserProfileResponseTO>("v/profile/byId", new IdTO { id = life.player.id }).userId);
        life.player.Call<ModelTO>("v/profile/delete");
        Assert.Equal(ErrorCode.NOT_FOUND, other.Fail("v/profile/byId", new IdTO { id = life.player.id }));
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, life.player.Fail("v/profile/get", new ProfileRequestTO()));
        Assert.Null(life.player.server.people.Read(life.player.id)!.name);
    }
}
