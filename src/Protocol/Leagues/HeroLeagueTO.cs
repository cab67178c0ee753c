namespace VL2.ServerApi;

/// <summary>The league in which a hero competes this week.</summary>
public sealed class HeroLeagueTO : ModelTO
{
    public int seasonId;
    public int leagueId;
    public ParticipantUserInfoTO[]? participants;
    [CountsDown] public float secondsTimeRemaining;

    /// <summary>The tokens for the next win over a single opponent.</summary>
    public int nextWinTokens;
    public int currentWinStreak;
    public int saveWinStreakCost;
    public int saveStreakCounter;
    public int wins;
    public bool divisionForming;
    public PreviousLeagueInfoTO? previousLeagueInfo;

    public ParticipantUserInfoTO? GetParticipant(long userId) => participants?.FirstOrDefault(participant => participant.userId == userId);

    public sealed class ParticipantUserInfoTO : UserInfoSocialBaseTO
    {
        public int heroId;
        public int tokens;
        public int position;
        public bool promoted;
    }

    public sealed class PreviousLeagueInfoTO
    {
        public int seasonId;
        public int leagueId;

        /// <summary>Whether the result is from an earlier season. Since then, the rating of all strong heroes has been lowered.</summary>
        public bool isOfLastSeason;
        public int tokens;
        public int position;
        public bool promoted;
        public int winStreak;
        public DropItemResponseTO[]? drops;
        public CargoTO[]? cargoes;
    }
}

/// <summary>Request to save a lost win streak.</summary>
public sealed class HeroLeagueWinStreakRequestTO : ModelTO
{
    public int heroId;
    public long gameId;
}

/// <summary>The rewards in all hero leagues. Each group is a range of places with the same rewards.</summary>
public sealed class HeroLeaguesDivisionGroupsTO : ModelTO
{
    public HeroLeaguesDivisionGroupTO[]? leaguesInfo;

    public sealed class HeroLeaguesDivisionGroupTO
    {
        public int leagueId;
        public int groupId;

        /// <summary>Null for groups that are the same for all heroes.</summary>
        public int? heroId;
        public int fromPlace;
        public int toPlace;
        public int winStreak;
        public int minWins;
        public int leagueChange;
        public CargoTO[]? rewards;
        public int eloFrom;
        public int eloTo;
    }
}

/// <summary>Asks for the state of a hero's league.</summary>
public sealed class BattleDropRequestTO : ModelTO
{
    public int heroId;
}
