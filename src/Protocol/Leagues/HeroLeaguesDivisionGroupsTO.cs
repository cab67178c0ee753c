namespace VL2.ServerApi;

/// <summary>The groups of all divisions, and what their places bring.</summary>
public sealed class HeroLeaguesDivisionGroupsTO : ModelTO
{
    public HeroLeaguesDivisionGroupTO[]? leaguesInfo;

    public sealed class HeroLeaguesDivisionGroupTO
    {
        public int leagueId;
        public int groupId;

        /// <summary>None for the groups of all heroes.</summary>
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
