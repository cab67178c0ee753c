using Stage.Testing;
using VL2.Managers;
using VL2.Online;

namespace Game.Tests.Online;

public sealed class MovedServerTests : IDisposable
{
    private readonly Driver driver = new();

    public MovedServerTests() => GameContent.LoadTexts();

    public void Dispose() => ChosenServer.address = null;

    [Theory]
    [InlineData("The same", true)]
    [InlineData("Another one", false)]
    public void OnlyWhereThePlayerSaysSoTheyAreTheSameAtANewAddress(string answer, bool isSame)
    {
        var (first, next) = (new Uri($"http://first-{isSame}:4670"), new Uri($"http://next-{isSame}:4670"));
        ChosenServer.address = first;
        var secret = DeviceSignIn.GetDeviceID();
        UsersManager.LoadContext(first);
        new StoredAnswers().SetPlayer(1);

        Go(next);
        Assert.Equal(first, ChosenServer.address);
        driver.Click(answer);
        driver.Settle();
        Assert.Equal((next, isSame), (ChosenServer.address, DeviceSignIn.GetDeviceID() == secret));
        Go(first); // known, so nobody asks
        Assert.Equal((first, secret), (ChosenServer.address, DeviceSignIn.GetDeviceID()));
    }

    private void Go(Uri server)
    {
        MovedServer.Ask(server, () => ChosenServer.address = server);
        driver.Settle();
    }
}
