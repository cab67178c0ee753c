using Game.Tests.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>Each action of the player is sent to the server, and each caller gets the result once.</summary>
public sealed class PlayerActionsTests : OnlineTest<FakeServer>
{
    private const string Sync = "v/inventory/sync-inventory", Profile = "v/profile/get";

    private readonly LocalProfile player = new();
    private readonly List<string> told = [];

    public PlayerActionsTests() => player.SetInfo(Describe(7));

    [Fact]
    public void GearChangesAreSentOneAfterAnother()
    {
        Refuse(Sync);
        var bag = player.GetHeroItem(1)!.heroInventory;
        bag.Take(bag.grid.items.First());
        bag.CancelDrag();
        bag.sync.SyncInventory(callback: response => told.Add($"first {response.error == null}"));
        bag.sync.SyncInventory(callback: response => told.Add($"nothing new {response.error == null}"));
        bag.sync.SyncInventory(mergeItem: new() { clientId = 1005 }, callback: response => told.Add($"second {response.error == null}"));
        Assert.Equal([Sync], Paths(Sync));
        driver.Run(1);
        Assert.Equal([Sync, Profile, Sync, Profile], Paths(Sync, Profile)); // the profile reverts what was refused
        Assert.Equal(["first False", "nothing new True", "second False"], told);
    }

    /// <summary>A server can come back without its data, and treat the player as a new one.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(8, false)]
    public void ChangesInABagAreKeptOnlyForTheSamePlayer(int userId, bool isKept)
    {
        var bag = player.GetHeroItem(1)!.heroInventory;
        bag.TakeOut(bag.grid.items.First());
        player.Begin(Describe(userId), version: 1);
        Assert.Equal(isKept, player.GetHeroItem(1)!.heroInventory.isDirty);
    }

    private static ProfileResponseTO Describe(int userId) => new()
    {
        userId = userId, heroes = [new() { clientId = 1, level = 1, inventory = new() { items = [new(10010, 0, 0)] } }],
    };

    private void Refuse(string refused) => server.answer = path => Task.FromResult(FakeServer.CreateResponse(path == refused
        ? """{"error":{"code":"NOT_AVAILABLE"}}"""
        : """{"data":{"userId":7,"updateMask":1}}"""));

    private IEnumerable<string> Paths(params string[] interesting) => server.questions.Select(request => request.path).Where(interesting.Contains);
}
