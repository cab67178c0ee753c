using Server.Accounts;
using Server.Notices;
using Server.Usage;

namespace Server;

/// <summary>Whoever runs a server, and what they want of it.</summary>
public sealed class Owner
{
    /// <summary>The owner plays at this machine, and the server runs inside of their game.</summary>
    public bool isHome { get; init; }

    /// <summary>Everybody needs a name and a password. Otherwise people are guests, whom their machines know.</summary>
    public bool wantsAccounts { get; init; }

    /// <summary>What everybody shall hear.</summary>
    public NoticeBoard notices { get; init; } = new();

    /// <summary>What all who are there shall read at once, also that the server is being looked after.</summary>
    public AnnouncementFile announcement { get; init; } = new();

    /// <summary>How people play. None if the owner doesn't want to know it: then games don't tell it either.</summary>
    public StatisticsBook? statistics { get; init; }

    /// <summary>People whom the owner doesn't let write or talk to others.</summary>
    public NamedPeople silenced { get; init; } = new();

    /// <summary>Whoever looks after the server: the owner, and those who help them.</summary>
    public NamedPeople administrators { get; init; } = new();

    /// <summary>People who can't play here any more.</summary>
    public NamedPeople removed { get; init; } = new();

    /// <summary>Words that let people back in who have forgotten their password.</summary>
    public GivenWords words { get; init; } = new();
}
