using System.Net;
using KX;
using KX.Engine;
using VL2.Managers;

namespace Game.Tests.Managers;

public sealed class GeoManagerTests
{
    private readonly Server server = new();

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-3600, 1)]
    [InlineData(-90000, 2)]
    [InlineData(3600, 2)] // the clock was turned back
    public void TheServerIsAskedOnceADay(int secondsSinceNow, int questions)
    {
        Assert.Equal("DE", Fetch());
        PlayerPrefs.SetString("Device.Geo.TimeFetched", DateTime.UtcNow.AddSeconds(secondsSinceNow).ToString("o"));
        Assert.Equal("DE", Fetch());
        Assert.Equal(questions, server.questions);
    }

    [Theory]
    [InlineData(HttpStatusCode.InternalServerError, "")]
    [InlineData(HttpStatusCode.OK, "<html>")]
    public void InvalidResponseGivesNoCountryAndStoresNothing(HttpStatusCode status, string text)
    {
        (server.status, server.text) = (status, text);
        Assert.Null(Fetch());
        Assert.False(PlayerPrefs.HasKey("Device.Geo.Country"));
    }

    private string? Fetch()
    {
        var geo = new GeoManager("https://meta.test", server);
        for (var routine = Coroutines.Run(geo.FetchGeoData()); routine.keepWaiting; Coroutines.Step())
        {
            Thread.Yield();
            Frame.Advance(0.01f);
        }
        return geo.countryCode;
    }

    private sealed class Server : HttpMessageHandler
    {
        public HttpStatusCode status { get; set; } = HttpStatusCode.OK;
        public string text { get; set; } = """{"CountryCode":"DE"}""";
        public int questions { get; private set; }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        {
            questions++;
            return Task.FromResult(new HttpResponseMessage(status) { Content = new StringContent(text) });
        }
    }
}
