using Server.People;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Matchmaking;

/// <summary>A player who searches for a match.</summary>
/// <param name="since">When the search began.</param>
internal sealed record MatchSeeker(MatchCriteria criteria, Matching.UserInfo user, long since)
{
    /// <summary>The highest rating of the player's heroes.</summary>
    public int rating { get; init; }

    /// <summary>The rating of the hero with whom the player searches.</summary>
    public int heroRating { get; init; }

    public PreviousMatch justSeen { get; init; } = new();

    /// <summary>The id of the match whose players the player wants to meet again; 0 for none.</summary>
    public long rematch { get; init; }

    /// <summary>The player's team in the match given by <see cref="rematch"/>.</summary>
    public Team lastTeam { get; init; }

    /// <summary>How many matches against people or computer players the player has played, except in campaigns.</summary>
    public int matchesPlayed { get; init; }

    /// <inheritdoc cref="Matching.PlayerConnectionInfo.isRated"/>
    public bool isRated { get; init; }

    /// <summary>The card slots that stay empty in a newcomer's matches without other people.</summary>
    public int[] emptySlots { get; init; } = [];

    /// <summary>The level to which the player's hero is raised in a match without other people; 0 if it isn't raised.</summary>
    public int borrowedLevel { get; init; }

    /// <summary>The other match types that the player accepts.</summary>
    public int[] alsoPlays { get; init; } = [];

    /// <summary>The match types that aren't open to the player yet. No match that the player leaves to chance is of these types.</summary>
    public BattleType[] closedKinds { get; init; } = [];

    /// <summary>How many of the player's matches couldn't begin during this search, because others didn't come.</summary>
    public int failedStarts { get; init; }

    /// <summary>An id shared by friends who want to be in one team; empty for a single player.</summary>
    public string group { get; init; } = "";

    public bool isWithFriend => group != "";

    /// <summary>An id shared by friends who search together; the player's own id if they are alone.</summary>
    public string party => isWithFriend ? group : $"{person}";

    /// <summary>An id shared by players who belong in one team: friends, or former teammates who want a rematch.</summary>
    public string side => isWithFriend || rematch == 0 ? party : $"{rematch}/{lastTeam}";

    public long person => user.id;
}

/// <summary>What a player searches for. Players with equal criteria can meet.</summary>
/// <param name="winMode">All ways to win that the player accepts.</param>
/// <param name="players">0 for any number.</param>
/// <param name="mapId">0 for any map.</param>
internal readonly record struct MatchCriteria(int matcher, ModType winMode, int players, int mapId)
{
    private const int PeopleInTeams = 4;

    /// <summary>The number of the event for event battles; otherwise 0.</summary>
    public int conditions { get; init; }

    /// <summary>The id of the additional set of rules for the player's next battle in the event; 0 for none.</summary>
    public int rules { get; init; }

    public bool isInTeams { get; init; } = BattleTypeRules.Of((BattleType)matcher).mode == Mode.COOP;

    /// <summary>The maximum number of people in the match.</summary>
    public int maxPeople => isInTeams ? PeopleInTeams : int.Max(2, players);
}
