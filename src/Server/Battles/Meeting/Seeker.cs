using Server.People;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Meeting;

/// <summary>Somebody who looks for a match.</summary>
/// <param name="since">When they began to look for it.</param>
internal sealed record Seeker(Wish wish, Matching.UserInfo user, long since)
{
    /// <summary>How well they play.</summary>
    public int rating { get; init; }

    /// <summary>How far they have come with their hero.</summary>
    public int heroRating { get; init; }

    public JustSeen justSeen { get; init; } = new();

    /// <summary>The match whose people they want to meet again; 0 for anybody.</summary>
    public long rematch { get; init; }

    /// <summary>The team for which they fought in that match.</summary>
    public Team lastTeam { get; init; }

    /// <summary>How often they have met others. Matches that somebody has left at once don't count.</summary>
    public int meetings { get; init; }

    /// <inheritdoc cref="Matching.PlayerConnectionInfo.isRated"/>
    public bool isRated { get; init; }

    /// <summary>Cards that they leave at home as long as they learn, if they meet nobody but computer players.</summary>
    public int[] emptySlots { get; init; } = [];

    /// <summary>The level to which their hero is raised if nobody else comes; 0 if they haven't borrowed any.</summary>
    public int borrowedLevel { get; init; }

    /// <summary>Kinds of matches that suit them as well as the one they wish for.</summary>
    public int[] alsoPlays { get; init; } = [];

    /// <summary>How often others haven't come to a match with them since they began to look for one.</summary>
    public int letdowns { get; init; }

    /// <summary>A name that friends share who want to be in one team; empty for whoever comes alone.</summary>
    public string group { get; init; } = "";

    public bool isWithFriend => group != "";

    /// <summary>Names those who stay together, be it only one person.</summary>
    public string party => isWithFriend ? group : $"{person}";

    /// <summary>Names those who fight side by side: friends, and whoever has done so in the match whose people they want to meet again.</summary>
    public string side => isWithFriend || rematch == 0 ? party : $"{rematch}/{lastTeam}";

    public long person => user.id;
}

/// <summary>People with the same wish can meet.</summary>
/// <param name="winMode">All ways to win that suit them.</param>
/// <param name="players">0 for any number.</param>
/// <param name="mapId">0 for any map.</param>
internal readonly record struct Wish(int matcher, ModType winMode, int players, int mapId)
{
    private const int PeopleInTeams = 4;

    /// <summary>The number of the event whose battle it is; 0 for all others.</summary>
    public int conditions { get; init; }

    /// <summary>The rules of the event by which they have yet to win; 0 where all battles have the same.</summary>
    public int rules { get; init; }

    public bool isInTeams { get; init; } = BattleTypeRules.Of((BattleType)matcher).mode == Mode.COOP;

    /// <summary>How many people meet if there are enough.</summary>
    public int mostPeople => isInTeams ? PeopleInTeams : int.Max(2, players);
}
