using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>What a match brings. Every match counts that somebody plays for more than practice; a few kinds have a daily limit.</summary>
public sealed class Matches
{
    /// <summary>When somebody leaves a match that is younger, the rating falls only for who has left, and it brings the others no victory.</summary>
    public required int shortestSeconds;

    /// <summary>Who gives up before these have passed gets what a defeat brings only so many times a day.</summary>
    public required int earlySeconds;
    public required int earlyDefeatsADay;

    /// <summary>Who has attacked less often than that, or has given up, may have wanted the others to win.</summary>
    public required int fewestAttacks;

    /// <summary>Such a match counts so often a day between the same people.</summary>
    public required int giftsADay;

    /// <summary>So many battles of campaigns a day bring something that win no new star. Some are over in half a minute.</summary>
    public required int repeatsADay;
    public required Result win;

    /// <summary>A part of what victories over others bring, which comes only with each hero's first ones of the day.</summary>
    public required Daily daily;

    /// <summary>For a draw as well.</summary>
    public required Result defeat;

    /// <summary>The chests for wins, one after the other and then from the beginning.</summary>
    [NeverNone] public required ChestKind[] chests;

    /// <summary>How many matches a day in which others have left nothing to win bring whoever has stayed as much as a defeat.</summary>
    public required int comfortsADay;
    public required Opponents opponents;

    /// <summary>What a host can choose with one press.</summary>
    public required Matching.CustomTournamentConfig tournament;

    /// <summary>
    /// Where newcomers play who let themselves be surprised, by the numbers of the maps. The others follow, those with few players first.
    /// </summary>
    public required int[] firstMaps;

    public sealed class Daily
    {
        public required int victories;

        /// <summary>In each of them.</summary>
        public required int gold;

        /// <summary>In place of the gold.</summary>
        public required int gems;

        /// <summary>Each hero brings gems on one of so many days. 0 if that never happens.</summary>
        public required int gemsEvery;

        public HeroAwardType GetType(int hero, int day) => gemsEvery > 0 && (day + hero) % gemsEvery == 0 ? HeroAwardType.Gems : HeroAwardType.Gold;
    }

    public sealed class Result
    {
        public required int gold;
        public required int experience;

        /// <summary>For the hero who fought, as the points of that hero's road.</summary>
        public required int souls;
        public required int roadPoints;
        public required int passPoints;

        /// <summary>Copies of a card from the deck.</summary>
        public required int copies;
    }
}
