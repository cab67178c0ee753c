namespace VL2.ServerApi;

/// <summary>What a match has brought.</summary>
public sealed class BattleDropTO : ModelTO
{
    /// <summary>None if nothing has changed.</summary>
    public StandingTO? before;

    public ChestsTO.BaseTO? slotChest;
    public ChestsTO.GemsChestTO? gemsChest;
    public int adChestId;

    /// <summary>For the player, not only the hero.</summary>
    public int experience;
    public ProfileResponseTO.BattleDailyTO? daily;
    public DropItemResponseTO[]? bonus;
    public HeroProgressTO heroProgress;
    public BattlePassProgressTO battlePassProgress;
    public RatingTO ratingProgress;
    public HeroLeagueTokenDetailsTO? heroLeagueTokensDetails;
    public int heroId;

    /// <summary>As it is with this match; none if the hero doesn't take part in one.</summary>
    public HeroLeagueTO? heroLeague;

    /// <summary>None if it was no battle of a tournament, or doesn't count there.</summary>
    public TournamentGainTO? tournament;

    /// <summary>None if no booster was used up, or the battle was won.</summary>
    public BoostersBurnTO? boostersBurn;

    /// <summary>Why it has brought nothing, if so.</summary>
    public NoSpoils noSpoils;

    /// <summary>No chest has found a place among those that wait.</summary>
    public bool IsNoSlot() => slotChest is not { id: not 0 };

    public enum NoSpoils : byte
    {
        /// <summary>There were some, or an older server doesn't say it.</summary>
        Unknown,

        /// <summary>Somebody has left at once, or hasn't fought.</summary>
        TooLittle,

        /// <summary>The player gives up early too often today.</summary>
        GivenUp,

        /// <summary>The same people have let each other win too often today.</summary>
        Gift,

        /// <summary>The player has fought too many battles of campaigns today that won no new star.</summary>
        Repeat,
    }

    /// <summary>What has become of the boosters that came along. Slots count from 0, in the order in which they stand in the record.</summary>
    public sealed class BoostersBurnTO
    {
        /// <summary>It would have been used up, and is spared.</summary>
        public int protectedSlot;

        /// <summary>No battle uses these up today.</summary>
        public int[]? immuneSlots;
        public int[]? burntSlots;
    }

    public sealed class HeroLeagueTokenDetailsTO
    {
        public int tokensBase;
        public int tokensWinStreak;
        public int tokensWinMode;
    }
}
