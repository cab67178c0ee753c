using Game.Tests.Online;
using VL2.Profiles;

namespace Game.Tests.Profiles;

/// <summary>What players do is asked of the server, and each hears of it once.</summary>
public sealed class PlayerActionsTests : OnlineTest<PlayedServer>
{
    private const string Sync = "v/inventory/sync-inventory", Profile = "v/profile/get";

    private readonly LocalProfile player = new();
    private readonly List<string> told = [];

    public PlayerActionsTests()
        => player.SetInfo(new()
        {
            userId = 7, heroes = [new() { clientId = 1, level = 1, inventory = new() { cells = [new(), new() { column = 1 }] } }],
        });

    [Fact]
    public void MovesOfEquipmentAreToldOneAfterAnother()
    {
        Refuse(Sync);
        var grid = player.heroes[0].heroInventory;
        grid.SetItem(1, 1001, 0, [new()]);
        grid.sync.SyncInventory(player, callback: success => told.Add($"first {success}"));
        grid.sync.SyncInventory(player, callback: success => told.Add($"nothing new {success}"));
        grid.sync.SyncInventory(player, mergeItem: new() { clientId = 1005 }, callback: success => told.Add($"second {success}"));
        Assert.Equal([Sync], Paths(Sync));
        driver.Run(1);
        Assert.Equal([Sync, Profile, Sync, Profile], Paths(Sync, Profile)); // the profile undoes what was refused
        Assert.Equal(["first False", "nothing new True", "second False"], told);
    }

    private void Refuse(string refused) => server.answer = path => Task.FromResult(PlayedServer.Say(path == refused
        ? """{"error":{"code":"NOT_AVAILABLE"}}"""
        : """{"data":{"userId":7,"updateMask":1}}"""));

    private IEnumerable<string> Paths(params string[] interesting) => server.questions.Select(question => question.path).Where(interesting.Contains);
}
