using System.Collections.Concurrent;
using System.Net;
using System.Text;
using KX.Content;
using KX.Engine;
using Server;
using Server.Accounts;
using Server.Economy;
using Server.People;
using Server.Store;
using Stage.Testing;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests;

/// <summary>Runs the real game server in the test's process, and answers as if it were reached through the network.</summary>
public sealed class InProcessServer : HttpMessageHandler, IEmbeddedServer
{
    public const string Address = "http://127.0.0.1";

    private static readonly Lazy<MatchRecords> records = new(MatchRecords.Load);

    private readonly Lazy<GameServer> server;

    public InProcessServer() => server = new(Start);

    public EconomyData economy => server.Value.economy;

    /// <summary>The content of the game that the server's owner has changed.</summary>
    public ServerContent? content { get; init; }

    /// <summary>Whether the server requires a name and a password.</summary>
    public bool wantsAccounts { get; set; }

    /// <summary>The code words with which the server's owner lets players back into their accounts.</summary>
    public PasswordResets passwordResets { get; init; } = new();

    /// <summary>How far the server's clock is ahead.</summary>
    public TimeSpan ahead { get; set; }

    public bool isOpen { get; set; }

    public bool usesOtherPort { get; set; }

    /// <summary>The address at which the game finds the server. It can also fail.</summary>
    public Task<Uri> place { get; set; } = Task.FromResult(new Uri(Address));

    /// <summary>Connects the game to the server's matches without a port.</summary>
    public void Accept(AcceptedLocalClient client) => server.Value.matches.Accept(client);

    /// <summary>Makes the player's ticket for matches invalid, as a restart does.</summary>
    public void RevokeTicket(long id) => server.Value.matches.Disconnect(id);

    /// <summary>Signs the player in to this server for the first time.</summary>
    public void LetIn(Driver driver)
    {
        UsersManager.LoadContext(new(Address));
        DeviceSignIn.Authenticate(signIn =>
        {
            Change(signIn.data!.userId, person => person.chance = 1); // the same quests and chests in every run
            NetworkManager.GetProfile(response => SocialUtils.GetActive().SetLocalProfile(response.data!, response.i), ProfileRequestMask.Full);
        });
        driver.Run(1);
    }

    /// <summary>Signs another player in.</summary>
    /// <returns>The ticket with which they can connect to the matches.</returns>
    public string EnterFriend()
    {
        var signIn = Enter($"{Guid.NewGuid()}");
        Ask(Calls.Profile.Get, signIn.token, new ProfileRequestTO());
        return server.Value.matches.OpenTicket(signIn.userId);
    }

    /// <summary>Signs in from another machine.</summary>
    /// <param name="address">The one of <see cref="sureWays"/> that the machine uses.</param>
    public AuthResponseTO Enter(string secret, string? address = null)
        => JSON.Deserialize<ResponseData<AuthResponseTO>>(Ask(Calls.SignIn.Authorize, null, new AuthTO { guid = secret, address = address }))!.data!;

    /// <summary>Changes a player's document directly, for what no request can do, such as many played matches.</summary>
    public void Change(long id, Action<Person> change) => server.Value.players.Change(id, null, person =>
    {
        change(person);
        return Task.FromResult("");
    }).GetAwaiter().GetResult();

    /// <summary>Creates an account for another player.</summary>
    public long Invite(string machine = "friend") => server.Value.players.SignIn(machine, $"{machine}'s token").GetAwaiter().GetResult().id;

    /// <summary>Creates an account for another player, who is a friend of this person.</summary>
    public long Befriend(long id)
    {
        var friend = Invite();
        Change(friend, person => person.friends.Add(new() { id = id, connection = FriendConnection.Both }));
        Change(id, person => person.friends.Add(new() { id = friend, connection = FriendConnection.Both }));
        return friend;
    }

    /// <summary>Stores an earlier chat message.</summary>
    public void Remember(ChatMsg message) => server.Value.chat.Add(message);

    /// <summary>Returns a ticket with which a player can connect to the matches.</summary>
    public string OpenTicket(long id) => server.Value.matches.OpenTicket(id);

    /// <summary>Sends a letter from another player.</summary>
    public void Send(long receiver, Letter letter)
    {
        var friend = Invite();
        server.Value.players.Change(friend, null, person =>
        {
            new CallContext(server.Value, person).Send(receiver, letter);
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
    }

    /// <summary>Sends a message to the player's game if it is connected.</summary>
    public void Send(long receiver, Message message) => server.Value.matches.Send(receiver, message);

    /// <summary>Whether the server can't be reached.</summary>
    public bool isGone { get; set; }

    /// <summary>Whether the server processes all requests, but its answers get lost.</summary>
    public bool losesAnswers { get; set; }

    /// <summary>The addresses that the server knows to be its own.</summary>
    public string[] sureWays { get; set; } = [];

    /// <summary>The server processes no request before this task is completed.</summary>
    public Task silence { get; set; } = Task.CompletedTask;

    /// <summary>How long the server takes for each answer.</summary>
    public TimeSpan slowness { get; set; }

    /// <summary>Whether the server's owner collects statistics.</summary>
    public bool wantsStatistics { get; set; }

    /// <summary>All requests of the game, in their order.</summary>
    public ConcurrentQueue<string> received { get; } = [];

    /// <summary>Returns the text of a record that is sent instead of the real answer, or null.</summary>
    public Func<string, string?> interrupt { get; set; } = _ => null;

    /// <summary>Changes the server's answers, by the path of the request and the correct answer.</summary>
    public Func<string, string, string> spoil { get; set; } = (_, answer) => answer;

    public Task<Uri> Find() => place;

    /// <summary>The guests who are present.</summary>
    public OnlinePlayer[] guests { get; set; } = [];

    public Task<OnlinePlayer[]> FindOtherPlayers(long userId) => Task.FromResult(guests);

    /// <summary>Ends the server with its matches, which would otherwise continue during the next tests.</summary>
    protected override void Dispose(bool disposing)
    {
        if (server.IsValueCreated) server.Value.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Starts the server, and waits for the leaderboards, which are loaded on another thread. Then each answer comes with the next frame, however
    /// busy the machine is.
    /// </summary>
    private GameServer Start()
    {
        var time = Driver.clock!;
        var server = new GameServer(new MemoryStore(), new SimulatedClock(() => (time.GetUtcNow() + ahead).ToUnixTimeMilliseconds(), time),
            content == null ? EconomyReader.Load() : EconomyReader.Load(content, ServerContentCheck.Run(content)),
            content == null ? records.Value : null, content: content,
            owner: new()
            {
                wantsAccounts = wantsAccounts, passwordResets = passwordResets,
                statistics = wantsStatistics ? new(Path.Combine(DataFolder.Path, "told")) : null,
            });
        server.leaderboards.Get(season: 0, person: 0).Wait();
        return server;
    }

    private string Ask(Call call, string? token, ModelTO request) => server.Value.calls
        .Answer(new(call.path, token) { callOrigin = new(server: Address) { verifiedAddresses = sureWays } },
        JSON.Serialize(new RequestData<ModelTO>(request)))
        .GetAwaiter().GetResult();

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        if (isGone) throw new HttpRequestException(HttpRequestError.ConnectionError);
        await silence;
        await Task.Delay(slowness, ConnectionClock.source, cancellation);
        var path = request.RequestUri!.AbsolutePath[1..];
        var text = await request.Content!.ReadAsStringAsync(cancellation);
        if (request.Method == HttpMethod.Put && await server.Value.players.Find(Key.OfToken(Header("Tracora-Access-Token"))) == null)
            return new(HttpStatusCode.Unauthorized);
        received.Enqueue(text);
        if (request.Method == HttpMethod.Put) return new();
        var answer = interrupt(path) ?? await server.Value.calls.Answer(new(path, Header("token"))
        {
            callOrigin = new(server: Address) { verifiedAddresses = sureWays },
            idempotencyKey = Header("Press"),
            knownVersion = int.Parse(Header("Known") ?? "0"),
            price = Header("Price"),
        }, text);
        if (losesAnswers) throw new HttpRequestException(HttpRequestError.ResponseEnded);
        return new() { Content = new StringContent(spoil(path, answer), Encoding.UTF8, "application/json") };

        string? Header(string name) => request.Headers.TryGetValues(name, out var values) ? values.First() : null;
    }
}
