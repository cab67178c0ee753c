using System.Collections.Concurrent;
using KX.Engine;
using Server.Accounts;
using Server.Battles;
using Server.Economy;
using Server.Endpoints;
using Server.Notices;
using Server.People;
using Server.Social;
using Server.Store;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server;

/// <summary>
/// The heart of the game server: answers the text of a call with the text of its answer. It knows neither web nor disk.
/// </summary>
public sealed class GameServer : IDisposable
{
    private readonly IStore store;
    private readonly Lazy<MatchRecords> loaded;
    private readonly ConcurrentDictionary<int, HeroTree> trees = [];

    public readonly Clock clock;
    public readonly Everybody people;
    public readonly History history;
    public readonly Boards boards;

    /// <summary>Who meets whom in the leagues of heroes.</summary>
    internal Seats seats => store.seats;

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

    /// <summary>How often somebody may still try a password.</summary>
    internal readonly Tries tries;

    /// <summary>By these people are fetched to other machines.</summary>
    internal readonly MovingCodes codes;
    internal readonly Guesses movingGuesses, giftGuesses;

    /// <summary>Who is a friend of whom.</summary>
    public readonly Friendships friendships;

    /// <summary>Who is there, and what they do.</summary>
    public readonly Presence presence;

    internal readonly Faces faces;
    internal readonly NameIndex names;

    /// <summary>What people have said to each other.</summary>
    internal ChatLines chat => store.chat;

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

    /// <summary>Here matches are played again.</summary>
    internal readonly Workshop referees = new(Environment.ProcessorCount / 4);

    /// <summary>The same for battles of campaigns. Many can be told at once, and no match with others waits for them.</summary>
    internal readonly Workshop campaignReferees = new(Environment.ProcessorCount / 4);

    /// <summary>Here they load their matches, and think.</summary>
    internal readonly Workshop computerPlayers = new(Environment.ProcessorCount / 2);

    /// <summary>For passwords, which take long on purpose.</summary>
    internal readonly Workshop passwords = new(places: 1);

    /// <summary>Those who come from one address enter their passwords one after the other, so that many there hold up only each other.</summary>
    internal readonly Queues<string> addresses = new();

    /// <summary>All prices, chances and rewards.</summary>
    public readonly EconomyData economy;

    /// <summary>What matches are made of: heroes, cards, maps and what can be learned. Read when somebody asks for the first time.</summary>
    internal MatchRecords records => loaded.Value;

    /// <summary>The one that runs. Somebody whose clock was ahead for a while can be in a later one.</summary>
    internal int season => Calendar.GetSeason(Calendar.GetDay(clock.Now()), economy.seasonPass.seasonDays);

    /// <param name="economy">That of the game, if no other is given.</param>
    /// <param name="records">Those of the game, if no others are given.</param>
    public GameServer(IStore store, Clock? clock = null, EconomyData? economy = null, MatchRecords? records = null)
    {
        loaded = new(() => records ?? MatchRecords.Load());
        (this.store, this.clock, this.economy) = (store, clock ?? new Clock(), economy ?? EconomyReader.Load());
        people = new(store, this.clock);
        history = new(store, people);
        attendance = new(this.clock);
        (faces, names, presence) = (new(people), new(store), new(this));
        searches = new(this.clock, perSecond: 2, atOnce: 10);
        friendships = new(faces);
        tries = new(this.clock, people);
        codes = new(this.clock);
        (movingGuesses, giftGuesses) = (new(this.clock, ofPerson: 3, ofAddress: 12), new(this.clock, ofPerson: 10, ofAddress: 50));
        (matches, referee) = (new(this), new(this));
        conversations = new(this);
        matches.hearing.Add(conversations);
        boards = new(store, () => season);
        people.Saved += boards.Note;
        people.Saved += faces.Note;
        people.Saved += names.Note;
        store.Mended += faces.Forget;
        people.LettersCame += person => matches.Tell(person, new(MessageName.UpdateProfile));
    }

    /// <param name="path">Which call, such as "v/profile/get".</param>
    /// <param name="token">Who calls, as the sign-in has answered.</param>
    /// <param name="text">The call's record in its envelope.</param>
    /// <param name="press">A changing call that comes again with the same press happens only once, and gets the same answer.</param>
    /// <param name="known">Up to which version the game knows the person. Answers to changing calls bring what has changed since.</param>
    /// <param name="price">What the person has read on the button that they have pressed, as JSON. They never pay more.</param>
    public async Task<string> Handle(string path, string? token, string text, string? press = null, Visitor? visitor = null, int known = 0,
        string? price = null)
    {
        try
        {
            visitor ??= new Visitor();
            var endpoint = EndpointTable.Find(path) ?? throw new Refusal(ErrorCode.NOT_IMPLEMENTED, "There is no such call");
            var request = endpoint.ReadRequest(text);
            if (!endpoint.needsPerson) return Write(await endpoint.Answer(request, new(this, visitor)));

            var key = Key.OfToken(token);
            var id = people.Find(key) ?? throw NotAuthorized();
            if (removed.Has(id, people)) throw Banned();
            attendance.OnCall(id);
            if (endpoint.call.changesNobody) return await people.Ask(id, async person => Write(await Answer(person), person.version));
            var answer = await Try(path, people.Change(id, press, Answer));
            return known <= 0 ? JSON.Serialize(answer) : await people.Ask(id, person =>
            {
                if (person.keys.Contains(key)) Changes.AddTo(answer, this, person, known);
                return Task.FromResult(JSON.Serialize(answer));
            });

            // the token can have ended while the call has waited for others of this person
            Task<string> Answer(Person person)
                => person.keys.Contains(key) ? endpoint.Answer(request, new(this, visitor, Begin(person, JSON.Deserialize<CostTO[]>(price)))) : throw NotAuthorized();
        }
        catch (Exception error)
        {
            return JSON.Serialize(Refuse(path, error));
        }
    }

    /// <summary>Somebody has closed the game.</summary>
    internal void OnLeft(long person)
    {
        presence.Leave(person);
        conversations.calls.Leave(person);
    }

    /// <summary>Whether somebody from another machine can come to fetch a player.</summary>
    public bool awaitsFetching => isHome && codes.keepDoorOpen;

    /// <summary>What a hero can learn.</summary>
    internal HeroTree GetTree(int hero) => trees.GetOrAdd(hero, _ => new HeroTree(this, hero));

    /// <summary>First lets the days pass that the person has missed.</summary>
    internal Turn Begin(Person person, CostTO[]? price = null)
    {
        var turn = new Turn(this, person) { price = price };
        turn.CatchUp();
        return turn;
    }

    public void Dispose()
    {
        matches.Dispose();
        names.Dispose();
        boards.Dispose();
        store.Dispose();
    }

    internal static Refusal Banned() => new(ErrorCode.BANNED, "Whoever runs this server doesn't want this person here");

    private static Refusal NotAuthorized() => new(ErrorCode.NOT_AUTHORIZED, "Nobody has signed in with this token");

    private static string Write(string record, int version = 0) => JSON.Serialize(new ResponseData<WrittenRecord>(new(record)) { i = version });

    /// <summary>Whoever is refused hears of changes as well: often they have seen something that isn't true any more.</summary>
    private static async Task<ResponseData<WrittenRecord>> Try(string path, Task<string> change)
    {
        try
        {
            return new(new(await change));
        }
        catch (Exception error)
        {
            return Refuse(path, error);
        }
    }

    private static ResponseData<WrittenRecord> Refuse(string path, Exception error)
    {
        var refusal = error switch
        {
            Refusal known => known,
            KeyTakenException => Names.Taken(), // no other keys are chosen by people
            IOException => new(ErrorCode.INTERNAL_ERROR, error.Message, "CantSave"),
            _ => new(ErrorCode.INTERNAL_ERROR, "The server has a fault"),
        };
        if (refusal.code == ErrorCode.INTERNAL_ERROR) Log.Error("A call has failed: " + path, error);
        return new() { error = new() { code = refusal.code, key = refusal.key, text = refusal.Message } };
    }
}
