using KX.Content;
using KX.Engine;
using Server.Accounts;
using Server.Battles;
using Server.Battles.Judging;
using Server.Economy;
using Server.Machines;
using Server.Notices;
using Server.People;
using Server.Social;
using Server.Store;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server;

/// <summary>
/// The core of the game server, with a field for each of its parts. Some parts get the whole server in their constructors, where they can only use
/// the parts that are created before them.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>For how long shutting down can wait for unfinished work, such as saving the last chat messages.</summary>
    private static readonly TimeSpan shutdownTimeout = TimeSpan.FromSeconds(3);

    private readonly IStore store;

    /// <summary>The clock for dates and waiting times.</summary>
    public readonly TimeProvider clock;

    /// <summary>The other servers that share this server's players.</summary>
    public readonly OtherServers otherServers;

    public readonly OwnerSettings owner;

    internal readonly Rulebook rulebook;

    internal readonly ErrorLog errorLog;

    public readonly PlayerRepository players;
    public readonly MatchHistory history;
    public readonly Leaderboards leaderboards;
    internal readonly PlayerSummaries playerSummaries;
    internal readonly NameIndex names;

    /// <summary>Limits how often passwords and codes can be guessed.</summary>
    internal readonly BruteForceGuard guard;

    /// <summary>Who has called lately, with or without an open connection.</summary>
    internal readonly ActivePlayers activePlayers;

    /// <summary>Who is a friend of whom.</summary>
    public readonly Friendships friendships;

    /// <summary>Decides which server may change players' documents if servers have different versions of the program.</summary>
    internal readonly NewerServerForwarder newerServerForwarder;

    /// <summary>Limits how many calls and messages run game rules at the same time, so that threads stay free for other work.</summary>
    internal readonly ThreadLimit threadLimit = new();

    private readonly CancellationTokenSource end = new();

    /// <summary>Changes players' documents at the start and at the end of matches.</summary>
    internal readonly PlayerDocumentUpdates playerDocumentUpdates;

    /// <summary>The leaderboards, on which computer players take free places.</summary>
    internal readonly SeasonLeaderboards seasonLeaderboards;

    /// <summary>Verifies campaign battles by replaying them.</summary>
    internal readonly CampaignReferee referee;

    /// <summary>Who is connected, and what they do.</summary>
    public readonly Presence presence;

    /// <summary>Brings players together for matches, and runs the matches.</summary>
    public readonly MatchServer matches;

    /// <summary>Delivers chat messages.</summary>
    internal readonly Conversations conversations;

    /// <summary>Sends the announcements of the server's owner, and closes the server for maintenance.</summary>
    internal readonly Maintenance maintenance;

    /// <summary>Handles the calls of clients.</summary>
    public readonly CallDispatcher calls;

    /// <param name="clock">Null for the system's clock.</param>
    /// <param name="economy">All prices and rewards. Null for those of the game.</param>
    /// <param name="records">The records that matches use. If null, they are loaded when they are first needed.</param>
    /// <param name="otherServers">Null if the store belongs to this server alone.</param>
    /// <param name="content">The owner's changes to the game. Null if there are none.</param>
    /// <param name="owner">The owner's settings. Null for the defaults.</param>
    public GameServer(IStore store, TimeProvider? clock = null, EconomyData? economy = null, MatchRecords? records = null,
        OtherServers? otherServers = null, ServerContent? content = null, OwnerSettings? owner = null)
    {
        this.store = store;
        this.clock = clock ??= TimeProvider.System;
        this.otherServers = otherServers ??= new NoOtherServers();
        this.owner = owner ?? new();
        rulebook = new(economy ?? EconomyReader.Load(), records, content);
        errorLog = new(clock);

        players = new(store, clock);
        history = new(store, players);
        leaderboards = new(store, players, otherServers, () => season);
        playerSummaries = new(store, players, otherServers);
        names = new(store, players, otherServers, clock);
        guard = new(clock, players, store);
        activePlayers = new(clock, otherServers);
        friendships = new(playerSummaries, clock);
        newerServerForwarder = new(otherServers);

        playerDocumentUpdates = new(this);
        seasonLeaderboards = new(this);
        referee = new(this);
        presence = new(this);
        matches = new(this);
        conversations = new(this);
        maintenance = new(this);
        calls = new(this);

        matches.messageHandlers.Add(conversations);
        players.LettersArrived += person => matches.Send(person, new(MessageName.UpdateProfile));
        this.owner.removed.Added += matches.Disconnect;
        Task.Run(() => this.owner.removed.Watch(players, end.Token)).LogErrors("Changes of removed.txt are no longer noticed");
        if (this.owner.wantsAccounts)
            Task.Run(() => this.owner.passwordResets.Watch(players, end.Token)).LogErrors("Changes of forgotten.txt are no longer noticed");
        Task.Run(() => maintenance.Watch(end.Token)).LogErrors("Changes of announcement.json are no longer noticed");
        Task.Run(() => new NoticeDelivery(this).Watch(end.Token)).LogErrors("Rewards of new news no longer come at once");
        presence.Begin();
    }

    /// <inheritdoc cref="Rulebook.economy"/>
    public EconomyData economy => rulebook.economy;

    /// <inheritdoc cref="Rulebook.records"/>
    internal MatchRecords records => rulebook.records;

    /// <summary>Who competes with whom in the leagues of heroes and in events.</summary>
    internal IContestStore contestStore => store.contestStore;

    /// <summary>The stored chat messages.</summary>
    internal IChatStore chat => store.chat;

    /// <summary>The number of the current season by the server's clock. Players whose own clock is ahead can already be in a later one.</summary>
    internal int season => Calendar.GetPeriod(Calendar.GetDay(clock.GetUnixTime()), economy.seasonPass.seasonDays);

    /// <summary>Whether players can meet others here: always, except inside a game that isn't open to the network.</summary>
    public bool isShared { get; set; }

    /// <summary>Whether this server runs inside a game, and a player can move from it to another machine by a code.</summary>
    public bool awaitsTransfer => owner.isHome && guard.codes.keepServerOpen;

    /// <summary>Encrypts match connections. Null if games reach the server without HTTPS, so that they couldn't recognise the certificate.</summary>
    internal MatchCertificate? certificate { get; init; }

    /// <summary>Registers this server with the others, which can then send players here.</summary>
    /// <param name="host">The host name or IP address by which clients reach this server.</param>
    internal void Join(string host, int port, int mostPeople = int.MaxValue) => otherServers.Join(() =>
        new(otherServers.own, host, port, rulebook.mark, matches.CountPeople(), matches.isEnding)
        {
            mostPeople = mostPeople, content = rulebook.fullHash, certificate = certificate?.hash,
        });

    /// <summary>Begins a <see cref="CallContext"/> for a player, and processes missed days and letters from other players.</summary>
    internal CallContext Begin(Person person, CostTO[]? price = null)
    {
        var context = new CallContext(this, person);
        context.CatchUp();
        context.price = price; // set only now, since this price isn't for anything that CatchUp does
        return context;
    }

    public void Dispose()
    {
        end.Cancel();
        matches.Dispose();
        Task.WhenAll(conversations.Finish(), presence.Finish()).Wait(shutdownTimeout);
        otherServers.Dispose();
        names.Dispose();
        leaderboards.Dispose();
        store.Dispose();
        certificate?.Dispose();
    }
}
