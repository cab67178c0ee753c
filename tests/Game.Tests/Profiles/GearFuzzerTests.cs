using Game.Tests.Online;

namespace Game.Tests.Profiles;

public sealed class GearFuzzerTests : NewcomerTest
{
    private const int Presses = 300, SomeSeed = 5;

    /// <summary>The command `dotnet run --project bench -- gear` runs this for much longer.</summary>
    [Fact]
    public void NoGearIsLostOrDuplicatedByRandomActions()
    {
        var fuzzer = new GearFuzzer(server, driver, SomeSeed);
        for (var i = 0; i < Presses; i++) fuzzer.Press();
        Assert.Equal(["apart", "cell", "decompose", "draw", "forge", "merge", "order"],
            fuzzer.done.Where(kind => kind.Value > 2).Select(kind => kind.Key).Order());
    }
}
