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
/// The heart of the game server: all that it knows and does stands here with a name. It knows neither web nor disk. Each part is made of those that
/// it needs. Some need each other, and so get the whole server: while they are made, only what stands above them is there.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>How long the end can take. The database can be away for longer, and then the last words get lost.</summary>
    private static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(3);

    private readonly IStore store;

    /// <summary>
    /// The date, and all that happens to players because time passes, go by it. Whoever waits for disks, the network or other servers does so by the
    /// system's clock.
    /// </summary>
    public readonly TimeProvider clock;

    /// <summary>The other servers of the same people.</summary>
    public readonly OtherServers otherServers;

    public readonly Owner owner;

    internal readonly Rulebook rulebook;

    internal readonly FaultLog faults;

    public readonly Everybody people;
    public readonly History history;
    public readonly Boards boards;
    internal readonly Faces faces;
    internal readonly NameIndex names;

    /// <summary>Keeps strangers out of the accounts of others.</summary>
    internal readonly AccountGuard guard;

    /// <summary>Who has called lately, with an open line or without.</summary>
    internal readonly Attendance attendance;

    /// <summary>Who is a friend of whom.</summary>
    public readonly Friendships friendships;

    /// <summary>Who may change people, if servers have different programs.</summary>
    internal readonly Handover handover;

    /// <summary>Lets only so many calls hold a thread at the same time.</summary>
    internal readonly ThreadLimit threadLimit = new();

    private readonly CancellationTokenSource end = new();

    /// <summary>Gives people what matches bring them.</summary>
    internal readonly MatchWork matchWork;

    /// <summary>The places of the season.</summary>
    internal readonly SeasonLadder ladder;

    /// <summary>Judges battles of campaigns.</summary>
    internal readonly CampaignReferee referee;

    /// <summary>Who has an open line, and what they do.</summary>
    public readonly Presence presence;

    /// <summary>Matches with others.</summary>
    public readonly MatchServer matches;

    /// <summary>What people say to each other now.</summary>
    internal readonly Conversations conversations;

    /// <summary>Speaks for whoever runs this server, and looks after its door.</summary>
    internal readonly Caretaker caretaker;

    /// <summary>What people ask, and are answered.</summary>
    public readonly CallDesk calls;

    /// <param name="clock">The system's, if no other is given.</param>
    /// <param name="economy">All prices and rewards: those of the game, if no others are given.</param>
    /// <param name="records">What matches are made of: the records of the game, if no others are given.</param>
    /// <param name="otherServers">None if the store belongs to this server alone.</param>
    /// <param name="content">What its owner has changed of the game, also in economy and records.</param>
    /// <param name="owner">Whoever runs it: somebody who wants nothing special, if no other is given.</param>
    public GameServer(IStore store, TimeProvider? clock = null, EconomyData? economy = null, MatchRecords? records = null,
        OtherServers? otherServers = null, ServerContent? content = null, Owner? owner = null)
    {
        this.store = store;
        this.clock = clock ??= TimeProvider.System;
        this.otherServers = otherServers ??= new NoOtherServers();
        this.owner = owner ?? new();
        rulebook = new(economy ?? EconomyReader.Load(), records, content);
        faults = new(clock);

        people = new(store, clock);
        history = new(store, people);
        boards = new(store, people, otherServers, () => season);
        faces = new(store, people, otherServers);
        names = new(store, people, otherServers, clock);
        guard = new(clock, people, store);
        attendance = new(clock, otherServers);
        friendships = new(faces, clock);
        handover = new(otherServers);

        matchWork = new(this);
        ladder = new(this);
        referee = new(this);
        presence = new(this);
        matches = new(this);
        conversations = new(this);
        caretaker = new(this);
        calls = new(this);

        matches.hearing.Add(conversations);
        people.LettersCame += person => matches.Tell(person, new(MessageName.UpdateProfile));
        this.owner.removed.Added += matches.SendAway;
        Task.Run(() => this.owner.removed.Watch(people, end.Token)).LogFaults("The list of removed people is no longer watched");
        if (this.owner.wantsAccounts) Task.Run(() => this.owner.words.Watch(people, end.Token)).LogFaults("Nobody looks for words that let people in");
        Task.Run(() => caretaker.Watch(end.Token)).LogFaults("Nobody reads what the owner announces");
        presence.Begin();
    }

    /// <inheritdoc cref="Rulebook.economy"/>
    public EconomyData economy => rulebook.economy;

    /// <inheritdoc cref="Rulebook.records"/>
    internal MatchRecords records => rulebook.records;

    /// <summary>Who meets whom in the leagues of heroes.</summary>
    internal ISeats seats => store.seats;

    /// <summary>What people have said to each other.</summary>
    internal IChatLines chat => store.chat;

    /// <summary>The season that runs. Somebody whose clock was ahead for a while can be in a later one.</summary>
    internal int season => Calendar.GetPeriod(Calendar.GetDay(clock.GetDate()), economy.seasonPass.seasonDays);

    /// <summary>Whether somebody from another machine can come to fetch a player.</summary>
    public bool awaitsFetching => owner.isHome && guard.codes.keepDoorOpen;

    /// <summary>Lets the other servers know this one, and send people here.</summary>
    /// <param name="host">The name by which games reach it, together with the port.</param>
    internal void Join(string host, int port, int mostPeople = int.MaxValue) => otherServers.Join(() =>
        new(otherServers.own, host, port, rulebook.mark, matches.CountPeople(), matches.isEnding)
        {
            mostPeople = mostPeople, content = rulebook.wholeMark,
        });

    /// <summary>Begins a turn of a person. First it lets the days pass that they have missed.</summary>
    internal Turn Begin(Person person, CostTO[]? price = null)
    {
        var turn = new Turn(this, person);
        turn.CatchUp();
        turn.price = price; // what has come by itself meanwhile stood on no button
        return turn;
    }

    public void Dispose()
    {
        end.Cancel();
        matches.Dispose();
        Task.WhenAll(conversations.Finish(), presence.Finish()).Wait(longestEnd);
        otherServers.Dispose();
        names.Dispose();
        boards.Dispose();
        store.Dispose();
    }
}
