using VL2.Online;

namespace Game.Tests.Online;

public sealed class ChosenServerTests
{
    public ChosenServerTests() => ChosenServer.address = new("https://tower.org");

    [Theory]
    [InlineData("192.0.2.2", "http://192.0.2.2:4670/")]
    [InlineData(" my-pc.local\n", "http://my-pc.local:4670/")]
    [InlineData("[2001:db8::5]", "http://[2001:db8::5]:4670/")]
    [InlineData("castle:80", "http://castle/")]
    [InlineData("http://castle", "http://castle/")]
    [InlineData("https://play.example.org", "https://play.example.org/")]
    [InlineData("tower.org", "https://tower.org/")] // the player knows this server by its secure address
    [InlineData("here", null)]
    public void TypedServerAddressIsCompleted(string written, string? server)
        => Assert.Equal(server, ChosenServer.ReadWritten(written)?.AbsoluteUri);
}
