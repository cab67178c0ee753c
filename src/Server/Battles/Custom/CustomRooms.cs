using System.Collections.Concurrent;
using Server.Battles.Meeting;
using Server.Social;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Custom;

/// <summary>
/// All rooms, and what people do there. It happens one after the other, so nobody is ever at two places, whatever people press at the same time.
/// </summary>
internal sealed class CustomRooms : IHearing
{
    /// <summary>Milliseconds for which the place of somebody is kept whose line is lost.</summary>
    private const long TimeToReturn = 30_000;

    /// <summary>Nobody reads more.</summary>
    private const int MostListed = 50;

    private static readonly TimeSpan period = TimeSpan.FromSeconds(1);

    private readonly MatchServer server;
    private readonly TimeProvider time;
    private readonly ActionQueue queue = new();
    private readonly ConcurrentDictionary<long, CustomRoom> places = new();

    /// <summary>All others in the room hear of each change, so it may cost nobody much to make one.</summary>
    private readonly Allowances allowances;
    private readonly RoomReception reception;
    private readonly RoomWishes wishes;
    private readonly RoomMatches matches;

    /// <summary>Only while there are any rooms.</summary>
    private ITimer? timer;

    public CustomRooms(MatchServer server, TimeProvider time)
    {
        (this.server, this.time, allowances) = (server, time, new(server.game.clock, perSecond: 10, atOnce: 100));
        var composer = new Lazy<RoomComposer>(() => new RoomComposer(server.records, server.game.economy, new Random()));
        (reception, wishes, matches) = (new(server, FindRoomOf), new(server, composer), new(server, composer, OnMatchEnded));
    }

    /// <summary>Where somebody is at this moment.</summary>
    public CustomRoom? FindRoomOf(long person) => places.GetValueOrDefault(person);

    /// <summary>Those to which everybody can come, the ones with free seats first.</summary>
    public OpenRoomsTO.RoomTO[] DescribeOpen() => [.. reception.all.Select(room => room.notice).OfType<OpenRoomsTO.RoomTO>().OrderBy(room => room.freeSeats == 0).Take(MostListed)];

    public void Listen(HearingTable table)
    {
        table.Add<Parameters>(MessageName.CustomCreate, (speaker, wish) => Enter(speaker, wish, () => reception.Open(wish.mapId)));
        table.Add<Parameters>(MessageName.CustomJoin, (speaker, wish) =>
        {
            if (speaker.channel == 0) Enter(speaker, wish, () => reception.Find(speaker.person, wish.group));
            else Change(speaker, room => wishes.SitBeside(room, speaker, wish.heroClientId));
        });
        table.Add(MessageName.CustomLeave, (speaker, _) => Change(speaker, room => speaker.channel > 0 ? room.seats.Leave(speaker.id) : Remove(room, speaker.person)));
        table.Add<CustomUpdate>(MessageName.CustomUpdate, (speaker, wish) => Change(speaker, room => Do(room, speaker.person, wish)));
        table.Add(MessageName.CustomUpdateHero, (speaker, text) => Change(speaker, room => wishes.ChangeHero(room, speaker, JSON.Deserialize<int>(text))));
        table.Add(MessageName.CustomUpdateReady, (speaker, text) => Change(speaker, room => room.seats.SetReady(speaker.id, JSON.Deserialize<bool>(text))));
        table.Add<SpectatorInviteTO>(MessageName.InviteSpectator, (speaker, wish) =>
        {
            if (FindRoomOf(speaker.person) is { } room) server.invitations.Send(speaker.person, wish.userId, new(room.id, watches: true));
        });
    }

    /// <summary>What has become of an invitation to a seat: it is kept as long as they may still come.</summary>
    public void OnAnswer(CustomRoom room, long person, InvitationState state) => queue.Do(() =>
    {
        if (room.seats.OnAnswer(person, state)) room.Tell();
    });

    /// <summary>Somebody looks for a match elsewhere.</summary>
    public void Leave(long person) => queue.Do(() =>
    {
        if (FindRoomOf(person) is { } room && Remove(room, person, new() { code = ErrorCode.CUSTOM_KICKED, key = "RoomElsewhere" })) room.Tell();
    });

    /// <summary>The line of this game is lost. For a while its player's place is kept.</summary>
    public void OnLost(long person, IClient client)
    {
        if (FindRoomOf(person) != null) queue.Do(() =>
        {
            if (FindRoomOf(person) is not { } room || room.Find(person) is not { } mate || mate.client != client) return;
            mate.Lose(server.now);
            room.seats.SetAway(person, isAway: true);
            room.Tell();
        });
    }

    /// <summary>The server ends.</summary>
    public void Close() => queue.Do(() =>
    {
        foreach (var (person, room) in places) Remove(room, person, new() { code = ErrorCode.MAINTENANCE, key = "RoomServerEnds" });
    });

    private void Enter(Speaker speaker, Parameters wish, Func<CustomRoom> find) => queue.Do(() =>
    {
        try
        {
            if (wish.exact != RulesMark.Current) throw new Refusal(ErrorCode.NEED_CLIENT_UPGRADE, $"This server plays by the rules {RulesMark.Current}", "OtherRules");
            var room = find();
            if (room.Find(speaker.person) is { } mate) Return(room, mate, speaker.client);
            else Enter(speaker, wish, room);
            speaker.client.Send(new(MessageName.onCustomJoin, JSON.Serialize(new CustomJoined { roomId = $"{room.id}", userId = speaker.person })));
            room.Tell();
        }
        catch (Refusal refusal)
        {
            var answer = new ResponseData<ModelTO> { error = new() { code = refusal.code, key = refusal.key, text = refusal.Message } };
            speaker.client.Send(new(MessageName.onCustomJoinFailed, JSON.Serialize(answer)));
        }
    });

    private void Enter(Speaker speaker, Parameters wish, CustomRoom room)
    {
        var user = server.game.Describe(speaker.person, wish.heroClientId) ?? throw new Refusal(ErrorCode.NOT_AUTHORIZED, "This person has left the game");
        if (!room.Enter(new(speaker.session, speaker.client, user), wish.watches)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "There is no place left", "RoomFull");
        if (FindRoomOf(speaker.person) is { } earlier && Remove(earlier, speaker.person)) earlier.Tell();
        places[speaker.person] = room;
        server.invitations.Accept(speaker.person, room.id); // whichever way they have come
        reception.Keep(room);
        timer ??= time.CreateTimer(_ => queue.Do(Update), null, period, period);
    }

    private static void Return(CustomRoom room, Roommate mate, IClient client)
    {
        mate.Return(client);
        room.seats.SetAway(mate.person, isAway: false);
    }

    /// <summary>Only the game with which somebody has come into the room can change anything there.</summary>
    private void Change(Speaker speaker, Func<CustomRoom, bool> change) => queue.Do(() =>
    {
        if (FindRoomOf(speaker.person) is not { } room || room.Find(speaker.person)!.client != speaker.client) return;
        if (!allowances.Take(speaker.person) || !change(room)) return;
        room.Tell();
        if (RoomMatches.CanBegin(room)) matches.Begin(room);
    });

    private bool Do(CustomRoom room, long person, CustomUpdate wish)
    {
        var hasChanged = wishes.Do(room, person, wish);
        if (wish.drop is { } drop && person == room.host) hasChanged |= Drop(room, drop);
        if (hasChanged) room.seats.ResetReady();
        return hasChanged;
    }

    /// <summary>The host frees a place, or sends somebody away.</summary>
    private bool Drop(CustomRoom room, CustomUpdate.SlotDrop wish)
    {
        var id = wish.userId != 0 ? wish.userId : room.seats.all.ElementAtOrDefault(wish.idx)?.user.id ?? 0;
        if (id == room.host) return false;
        if (room.Find(id) == null)
        {
            if (wish.userId != 0) return false;
            wishes.Uninvite(room, wish.idx);
            return room.seats.Clear(wish.idx);
        }
        room.thrownOut.Add(id);
        return Remove(room, id, new() { code = ErrorCode.CUSTOM_KICKED });
    }

    /// <param name="reason">For their game, if they haven't said so by themselves.</param>
    private bool Remove(CustomRoom room, long person, Error? reason = null)
    {
        var mate = room.Find(person)!;
        if (reason != null) mate.Dismiss(reason);
        room.Leave(mate);
        places.TryRemove(person, out _);
        if (room.people.Length > 0) return true;
        reception.Close(room);
        server.invitations.Withdraw(room.id);
        return true;
    }

    private void OnMatchEnded(CustomRoom room, long matchId) => queue.Do(() =>
    {
        if (room.matchId != matchId) return; // they play the next one already
        room.matchId = 0;
        room.Tell();
    });

    private void Update()
    {
        foreach (var (person, room) in places)
            if (room.matchId == 0 && server.now - room.Find(person)!.lostSince > TimeToReturn && Remove(room, person)) room.Tell();
        if (!places.IsEmpty) return;
        timer?.Dispose();
        timer = null;
    }
}
