using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using KX.Content;
using Server.Accounts;
using Server.Battles;
using Server.Economy;
using Server.Machines;
using Server.Notices;
using Server.People;
using Server.Social;
using Server.Store;
using Server.Usage;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server;

/// <summary>The heart of the game server: all that it knows and does stands here with a name. It knows neither web nor disk.</summary>
public sealed class GameServer : IDisposable
{
    /// <summary>The database can be away for longer, and then the last words get lost.</summary>
    private static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(3);

    private readonly IStore store;
    private readonly Lazy<MatchRecords> loaded;
    private readonly ConcurrentDictionary<int, HeroTree> trees = [];

    /// <summary>The other servers of the same people.</summary>
    public readonly Neighbours neighbours;

    /// <summary>Who may change people, if servers have different programs.</summary>
    internal readonly Handover handover;

    internal readonly MatchWork matchWork;

    /// <summary>What its owner has changed of the game. Null if it is as everywhere.</summary>
    internal readonly ServerContent? content;

    /// <summary>As games get it.</summary>
    internal readonly Lazy<string?> packedContent;

    public readonly Clock clock;
    public readonly Everybody people;
    public readonly History history;
    public readonly Boards boards;
    internal readonly SeasonLadder ladder;

    /// <summary>Who meets whom in the leagues of heroes.</summary>
    internal ISeats seats => store.seats;

    internal readonly FaultLog faults;

    /// <summary>What people ask, and are answered.</summary>
    public readonly CallDesk calls;

    /// <summary>Matches with others.</summary>
    public readonly MatchServer matches;

    /// <summary>Judges battles of campaigns.</summary>
    internal readonly CampaignReferee referee;

    /// <summary>Who is here at all.</summary>
    internal readonly Attendance attendance;

    /// <summary>Everybody needs a name and a password. Otherwise people are guests, whom their machines know.</summary>
    public bool wantsAccounts { get; init; }

    /// <summary>It belongs to whoever plays at this machine, and runs inside of their game.</summary>
    public bool isHome { get; init; }

    /// <summary>What everybody shall hear.</summary>
    public NoticeBoard notices { get; init; } = new();

    /// <summary>How people play. None if whoever runs this server doesn't want to know it: then games don't tell it either.</summary>
    public StatisticsBook? statistics { get; init; }

    /// <summary>Keeps strangers out of the accounts of others.</summary>
    internal readonly AccountGuard guard;

    /// <summary>Who is a friend of whom.</summary>
    public readonly Friendships friendships;

    /// <summary>Who is there, and what they do.</summary>
    public readonly Presence presence;

    internal readonly Faces faces;
    internal readonly NameIndex names;

    /// <summary>What people have said to each other.</summary>
    internal IChatLines chat => store.chat;

    /// <summary>What they say now.</summary>
    internal readonly Conversations conversations;

    /// <summary>Whoever runs this server doesn't want to read them.</summary>
    public NamedPeople silenced { get; init; } = new();

    /// <summary>They can't play here any more.</summary>
    public NamedPeople removed
    {
        get;
        init
        {
            field = value;
            value.Added += matches.SendAway;
        }
    } = new();

    /// <summary>How often somebody may look for others by their names.</summary>
    internal readonly Allowances searches;

    /// <summary>All prices, chances and rewards.</summary>
    public readonly EconomyData economy;

    /// <summary>What matches are made of: heroes, cards, maps and what can be learned. Read when somebody asks for the first time.</summary>
    internal MatchRecords records => loaded.Value;

    /// <summary>Only games with the same ones can play here. To count it takes a moment.</summary>
    internal string rules => RulesMark.Of(content);

    /// <summary>The one that runs. Somebody whose clock was ahead for a while can be in a later one.</summary>
    internal int season => Calendar.GetSeason(Calendar.GetDay(clock.Now()), economy.seasonPass.seasonDays);

    /// <param name="economy">That of the game, if no other is given.</param>
    /// <param name="records">Those of the game, if no others are given.</param>
    /// <param name="neighbours">None if the store belongs to this server alone.</param>
    /// <param name="content">What its owner has changed of the game, also in those.</param>
    public GameServer(IStore store, Clock? clock = null, EconomyData? economy = null, MatchRecords? records = null, Neighbours? neighbours = null,
        ServerContent? content = null)
    {
        this.neighbours = neighbours ?? new NoNeighbours();
        (handover, matchWork) = (new(this.neighbours), new(this));
        (this.content, packedContent) = (content, new(() => content?.mark == null ? null : Convert.ToBase64String(content.Pack())));
        loaded = new(() => records ?? MatchRecords.LoadFor(content));
        (this.store, this.clock, this.economy) = (store, clock ?? new Clock(), economy ?? EconomyReader.Load());
        (people, faults) = (new(store, this.clock), new(this.clock));
        history = new(store, people);
        attendance = new(this.clock, this.neighbours);
        (faces, names, presence) = (new(people, this.neighbours), new(store, this.neighbours), new(this));
        searches = new(this.clock, perSecond: 2, atOnce: 10);
        friendships = new(faces, this.clock);
        guard = new(this.clock, people, store);
        (calls, matches, referee) = (new(this), new(this), new(this));
        conversations = new(this);
        matches.hearing.Add(conversations);
        presence.Left += conversations.calls.Leave;
        boards = new(store, () => season, this.neighbours);
        ladder = new(this);
        people.Saved += boards.Note;
        people.Saved += faces.Note;
        people.Saved += names.Note;
        store.Mended += faces.Forget;
        people.LettersCame += person => matches.Tell(person, new(MessageName.UpdateProfile));
        presence.Begin();
    }

    /// <summary>From now on the other servers know this one, and send people here.</summary>
    /// <param name="host">By it and the port games reach it.</param>
    internal void Join(string host, int port, int mostPeople = int.MaxValue) => neighbours.Join(() =>
        new(neighbours.own, host, port, rules, matches.CountPeople(), matches.isEnding) { mostPeople = mostPeople });

    /// <summary>A match is the same for all only by the same rules, so others can't play here.</summary>
    internal void CheckRules([NotNull] string? theirs)
    {
        if (theirs == null || theirs != rules)
            throw new Refusal(ErrorCode.NEED_CLIENT_UPGRADE, $"This server plays by the rules {rules}", ErrorKey.OtherRules);
    }

    /// <summary>Whether somebody from another machine can come to fetch a player.</summary>
    public bool awaitsFetching => isHome && guard.codes.keepDoorOpen;

    /// <summary>What a hero can learn.</summary>
    internal HeroTree GetTree(int hero) => trees.GetOrAdd(hero, _ => new HeroTree(this, hero));

    /// <summary>First lets the days pass that the person has missed.</summary>
    internal Turn Begin(Person person, CostTO[]? price = null)
    {
        var turn = new Turn(this, person);
        turn.CatchUp();
        turn.price = price; // what has come by itself meanwhile stood on no button
        return turn;
    }

    public void Dispose()
    {
        matches.Dispose();
        conversations.Finish().Wait(longestEnd);
        neighbours.Dispose();
        names.Dispose();
        boards.Dispose();
        store.Dispose();
    }
}
