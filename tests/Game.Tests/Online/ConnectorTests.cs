using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;
using KX;
using KX.Engine;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

public sealed class ConnectorTests : OnlineTest<FakeServer>
{
    private static readonly Call Reading = Calls.Rewards.GetMines, Changing = Calls.Heroes.Buy;

    private readonly CapturedLog log = new();
    private readonly Connector connector = new(null) { token = "mine" };

    public override void Dispose()
    {
        log.Dispose();
        base.Dispose();
    }

    /// <summary>If the server fails to answer, its last answer is used again, but only for the same request.</summary>
    [Theory]
    [InlineData("stumbles", ErrorCode.TRANSPORT_ERROR, "500 Internal Server Error", true)]
    [InlineData("is gone", ErrorCode.TRANSPORT_ERROR, "refused", true)]
    [InlineData("is silent", ErrorCode.TIMEOUT, "Aborted because of request timed out", true)]
    [InlineData("mumbles", ErrorCode.TRANSPORT_ERROR, "Deserialization Error: <html>", false)]
    [InlineData("says nothing", ErrorCode.TRANSPORT_ERROR, "Deserialization Error: {}", false)]
    [InlineData("refuses", ErrorCode.NOT_ENOUGH_MONEY, "poor", false)]
    public void FailuresBecomeErrorsOrCachedResponses(string failure, ErrorCode code, string text, bool isHelped)
    {
        Fail(failure);
        var response = Assert.Single(Ask<MinesTO>(Reading));
        Assert.Equal((code, text), (response.error!.code, response.error.text));

        server.Answer("""{"data":{"mines":[{}]}}""");
        Assert.Single(Assert.Single(Ask<MinesTO>(Reading)).data!.mines!);
        Fail(failure);
        Assert.Equal(isHelped, !Assert.Single(Ask<MinesTO>(Reading)).WithError());
        Assert.True(Assert.Single(Ask<MinesTO>(Reading, new IdTO { id = 2 })).WithError());
    }

    /// <summary>If the player only saw that there is no answer, or got the last answer again, nobody could fix the certificate.</summary>
    [Fact]
    public void AnExpiredCertificateIsReportedAsSuch()
    {
        Assert.False(Ask<MinesTO>(Reading)[0].WithError());
        server.Fail(new HttpRequestException(HttpRequestError.SecureConnectionError, "see inside", new AuthenticationException("NotTimeValid")));
        var error = Ask<MinesTO>(Reading)[0].error!;
        Assert.Equal(("Errors|NotTrusted", "NotTimeValid"), ($"{error.GetLocalizationKey()}", error.text));
    }

    [Fact]
    public void AFailedPurchaseIsNeverAnsweredWithAnEarlierOne()
    {
        Assert.False(Ask<ModelTO>(Changing)[0].WithError());
        server.Answer("", HttpStatusCode.BadGateway);
        Assert.True(Ask<ModelTO>(Changing)[0].WithError());
    }

    [Fact]
    public void PendingReadRequestsAreSharedButPurchasesAreNot()
    {
        var answer = new TaskCompletionSource<HttpResponseMessage>();
        server.answer = _ => answer.Task;
        var received = new List<string>();
        foreach (var (call, name) in new[] { (Reading, "a"), (Reading, "b"), (Changing, "c"), (Changing, "d") })
            connector.Call<ModelTO>(call, null, _ => received.Add(name));
        connector.token = "somebody else's";
        connector.Call<ModelTO>(Reading, null, _ => received.Add("e"));
        driver.Run();
        Assert.Empty(received);
        Assert.Equal([Reading.path, Changing.path, Changing.path, Reading.path], server.questions.Select(request => request.path));

        answer.SetResult(FakeServer.CreateResponse("""{"data":{}}"""));
        driver.WaitUntil(() => received.Count == 5);
        Assert.Equal(["a", "b", "c", "d", "e"], received.Order());
    }

    [Fact]
    public void RetryReusesIdempotencyKeyButNewPurchaseDoesnt()
    {
        var breaks = new Queue<Exception>([new HttpRequestException(HttpRequestError.ResponseEnded), new SocketException()]);
        server.answer = _ => breaks.TryDequeue(out var error)
            ? Task.FromException<HttpResponseMessage>(error)
            : Task.FromResult(FakeServer.CreateResponse("""{"data":{}}"""));
        Assert.False(Ask<ModelTO>(Changing)[0].WithError());
        Ask<ModelTO>(Changing);
        var presses = server.questions.Select(request => request.press).ToArray();
        Assert.Equal(4, presses.Length);
        Assert.Single(presses[..3].Distinct());
        Assert.NotNull(presses[0]);
        Assert.NotEqual(presses[0], presses[3]);

        server.Fail(new HttpRequestException(HttpRequestError.ResponseEnded));
        Assert.True(Ask<ModelTO>(Reading)[0].WithError());
        Assert.Equal([null, null, null, null], server.questions.Skip(4).Select(request => request.press));
    }

    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 10)]
    public void RequestTimeoutDependsOnCall(bool isCheck, int seconds)
    {
        var clock = new HastyClock();
        ConnectionClock.source = clock;
        server.answer = _ => new TaskCompletionSource<HttpResponseMessage>().Task;
        Assert.Equal(ErrorCode.TIMEOUT, Ask<ModelTO>(isCheck ? Calls.SignIn.CheckServer : Reading)[0].error?.code);
        Assert.Equal(seconds, clock.timeout.TotalSeconds);
    }

    [Fact]
    public void ResponsesCanBeReadFromCache()
    {
        var refused = Ask<MinesTO>(Reading, type: RequestType.OnlyFromCache)[0];
        Assert.Equal((ErrorCode.NO_CACHE, "NO_CACHE"), (refused.error!.code, refused.error.text));
        Assert.Empty(server.questions);
        Ask<MinesTO>(Reading, type: RequestType.TryGetFromCacheFirst);
        Assert.False(Ask<MinesTO>(Reading, type: RequestType.TryGetFromCacheFirst)[0].WithError());
        Assert.False(Ask<MinesTO>(Reading, type: RequestType.OnlyFromCache)[0].WithError());
        Assert.Single(server.questions);
    }

    [Fact]
    public void AnUnchangedAnswerIsNotSentAgain()
    {
        server.answer = _ =>
        {
            var known = server.questions[^1].headers.ContainsKey("E-Tag");
            var response = known ? FakeServer.CreateResponse("", HttpStatusCode.NotModified)
                : FakeServer.CreateResponse("""{"data":{"mines":[{}]}}""");
            response.Headers.Add("E-Tag", "first");
            return Task.FromResult(response);
        };
        for (var i = 0; i < 3; i++) Assert.Single(Ask<MinesTO>(Reading)[0].data!.mines!);
        Assert.Equal([null, "first", "first"], server.questions.Select(request => request.headers.GetValueOrDefault("E-Tag")));
    }

    /// <summary>As long as the game sends the E-Tag of its cached answer, the server replies that nothing has changed.</summary>
    [Fact]
    public void AnUnreadableCachedAnswerIsRequestedAgain()
    {
        AnUnchangedAnswerIsNotSentAgain();
        OfflineManager.instance.responses.Keep(new("http://server.test", Reading, server.questions[^1].text, "mine"),
            new("{\"data\":{\"mi", "first"));
        Assert.Single(Ask<MinesTO>(Reading)[0].data!.mines!);
        Assert.Equal(["first", null], server.questions.Select(request => request.headers.GetValueOrDefault("E-Tag")).TakeLast(2));
    }

    [Fact]
    public void SecretsReachNeitherTheLogNorTheStore()
    {
        server.Answer("""{"data":{"userId":7,"token":"open sesame"}}""");
        Ask<AuthResponseTO>(Calls.SignIn.Authorize, new AuthTO { guid = "open sesame" });
        server.Answer("open sesame");
        Assert.DoesNotContain("sesame", Ask<AuthResponseTO>(Calls.SignIn.Authorize)[0].error!.text);
        PlayerPrefs.SaveAndWait();
        Assert.DoesNotContain(log.texts, line => line.Contains("sesame"));
        var files = Directory.EnumerateFiles(DataFolder.Path, "*", SearchOption.AllDirectories);
        Assert.DoesNotContain(files, file => File.ReadAllText(file).Contains("sesame"));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void OnlySlowRequestsAreReported(float seconds, bool isReported)
    {
        var answer = new TaskCompletionSource<HttpResponseMessage>();
        server.answer = _ => answer.Task;
        var isAnswered = false;
        connector.Call<ModelTO>(Reading, null, _ => isAnswered = true);
        driver.Run(seconds);
        answer.SetResult(FakeServer.CreateResponse("""{"data":{}}"""));
        driver.WaitUntil(() => isAnswered);
        Assert.Equal(isReported, log.texts.Any(line => line.Contains($"httpcall path={Reading.path} requesttime={seconds}.")));
    }

    private void Fail(string failure)
    {
        if (failure == "is gone") server.Fail(new HttpRequestException(HttpRequestError.ConnectionError, "refused"));
        else if (failure == "is silent") server.Fail(new TaskCanceledException());
        else if (failure == "stumbles") server.Answer("the dog ate it", HttpStatusCode.InternalServerError);
        else server.Answer(failure switch { "mumbles" => "<html>", "says nothing" => "{}", _ => """{"error":{"code":1,"text":"poor"}}""" });
    }

    private List<ResponseData<T>> Ask<T>(Call call, ModelTO? to = null, RequestType type = RequestType.Common)
    {
        var answers = new List<ResponseData<T>>();
        connector.Call<T>(call, to, answers.Add, "http://server.test", type);
        driver.WaitUntil(() => answers.Count > 0);
        driver.Run(0.1f);
        return answers;
    }

    /// <summary>A clock on which every timeout is over at once.</summary>
    private sealed class HastyClock : TimeProvider
    {
        public TimeSpan timeout { get; private set; }

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            timeout = dueTime;
            return base.CreateTimer(callback, state, TimeSpan.Zero, period);
        }
    }
}
