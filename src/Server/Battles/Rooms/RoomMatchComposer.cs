using Server.Battles.Matchmaking;
using Server.Economy;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>
/// Creates the match on which the players in a room have agreed. Also creates computer players, and guests who play at another player's machine.
/// </summary>
internal sealed class RoomMatchComposer(MatchRecords records, EconomyData economy, Random chance)
{
    private readonly ComputerPlayers computers = new(records, economy, chance);

    /// <summary>
    /// Returns a computer player for a seat: the neighbour (<see cref="BotFriendInfo"/>) whom the host has chosen, the one who already sits there, or
    /// a new one.
    /// </summary>
    public PlayerConnectionInfo ChooseComputer(CustomRoom room, CustomUpdate.SlotInvite request)
    {
        var (seats, banned) = (room.seats, room.settings.bannedHeroes);
        var complexity = Enum.IsDefined(request.complexity) && request.complexity != AIComplexity.Any ? request.complexity : AIComplexity.Normal;
        if (request.invitedUserId == 0 && seats.all.ElementAtOrDefault(request.idx) is { isBot: true, user: var seated }
            && FindNeighbour(seated.id) == null && !banned.Contains(seated.hero.clientId)) return Seat(seated, complexity);
        UserInfo[] others = [.. seats.all.Select(seat => seat.user).Where(user => user.id != 0)];
        var chosen = computers.ChooseFor(others.Length > 0 ? others : [new()], 1, [], banned).Dequeue();
        chosen.id = Enumerable.Range(1, others.Length + 1).Select(number => -number).First(id => seats.Find(id) == null);
        if (FindNeighbour(request.invitedUserId) is { heroInfo.clientId: var hero } neighbour
            && seats.Find(neighbour.userId) == null && !banned.Contains(hero))
        {
            complexity = neighbour.aiComplexity;
            chosen = chosen with { id = neighbour.userId, avatarIndex = hero, hero = new() { clientId = hero } };
        }
        return Seat(chosen, complexity);
    }

    private static PlayerConnectionInfo Seat(UserInfo computer, AIComplexity complexity)
        => new() { isBot = true, user = computer, custom = new() { complexity = complexity, isReady = true } };

    /// <summary>Creates a guest who plays at the machine of another player, the owner. Null if the hero doesn't exist.</summary>
    public UserInfo? CreateGuest(UserInfo owner, int channel, int hero) => records.FindHero(hero)?.clientId != hero ? null : computers.Equip(
        new()
        {
            id = LocalGuestId.Of(owner.id, channel), name = owner.name == "" ? "" : $"{owner.name} {channel + 1}", avatarIndex = hero,
            leagueId = owner.leagueId, messageChannelIdx = channel, hero = new() { clientId = hero },
        },
        [owner]);

    public Result Compose(CustomRoom room)
    {
        var match = room.Describe();
        var people = new StrengthBalancer([.. room.seats.people.Select(seat => seat.user)], economy.heroes.strength).all;
        match.roomId = MatchComposer.CreateMatchId(chance);
        (match.room, match.spectators) = (null, []); // these describe the room, not the match
        match.aiComplexity = room.seats.all.Where(seat => seat.isBot).Select(seat => seat.custom!.complexity)
            .DefaultIfEmpty(FindComplexity(people)).Min();
        match.connectedPlayers = Array.ConvertAll(match.connectedPlayers, seat => new PlayerConnectionInfo
        {
            isBot = seat.isBot,
            botConfigId = seat.isBot
                ? (int)(FindNeighbour(seat.user.id)?.aiComplexityInfo?.id ?? FindThinking(room.settings.map, seat.custom!.complexity)) : 0,
            user = seat.isBot ? Equip(seat.user, people) : Array.Find(people, user => user.id == seat.user.id)!,
            info = seat.info,
        });
        MakeEqual(match);
        return match;
    }

    /// <summary>
    /// The difficulty of a match without computer players, which affects the neutral buildings. It depends on the average league of the players.
    /// </summary>
    private AIComplexity FindComplexity(UserInfo[] people)
        => economy.matches.opponents.Choose((int)people.Average(user => economy.ratings.leagues[user.leagueId]), chance);

    /// <summary>Gives a computer player cards and strength. Neighbours bring their own cards.</summary>
    private UserInfo Equip(UserInfo computer, UserInfo[] people)
    {
        var player = computers.Equip(computer, people);
        FindNeighbour(player.id)?.Equip(player.hero);
        return player;
    }

    private BotFriendInfo? FindNeighbour(long id) => records.Get<BotFriendInfo>(neighbour => neighbour.userId == id).FirstOrDefault();

    private long FindThinking(MapHeader map, AIComplexity complexity)
        => records.Get<AIComplexityInfo>(info => info.GetAlgorithm() == map.aiAlgorithm && info.complexity == complexity).FirstOrDefault()?.id ?? 0;

    /// <summary>Makes all players equal, as far as the rules ask for it.</summary>
    private void MakeEqual(Result match)
    {
        if (match.specialParameters is { heroEqualsLevel: true }) StrengthBalancer.SetLowestLevel(match);
        if (match is not { useCustomTournamentConfig: true, customTournamentConfig: { } rules }) return;
        foreach (var player in match.connectedPlayers) player.user = FollowRules(player.user, rules);
    }

    private UserInfo FollowRules(UserInfo user, CustomTournamentConfig rules) => user with
    {
        hero = user.hero with
        {
            skills = user.hero.skills?.Select(card => card with { level = rules.forcedHeroSkillLevel }).ToArray(),
            gear = [.. user.hero.gear.Where(piece => !rules.areArtifactsDisabled || !IsArtifact(piece, user.hero))],
        },
        battlePassiveSkills = [.. Enum.GetValues<PassiveSkill>().Select(_ => rules.forcedPassiveSkillTier)],
    };

    private bool IsArtifact(WornItem piece, HeroChoice hero) => records.gear.Find(piece.clientId, hero.forged) is ArtifactInfo;
}
