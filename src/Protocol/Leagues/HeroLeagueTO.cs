namespace VL2.ServerApi;

/// <summary>A hero's league division.</summary>
public sealed class HeroLeagueTO : ModelTO
{
    public int seasonId;
    public int leagueId;
    public ParticipantUserInfoTO[]? participants;
    [RunsOut] public float secondsTimeRemaining;

    /// <summary>What the next win would bring.</summary>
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

        /// <summary>Another season has begun since, and all strong heroes with a lower rating.</summary>
        public bool isOfLastSeason;
        public int tokens;
        public int position;
        public bool promoted;
        public int winStreak;
        public DropItemResponseTO[]? drops;
        public CargoTO[]? cargoes;
    }
}
