using VL2.ServerApi;

namespace Server.People;

/// <summary>What a match has brought, in the records that the game shows after it.</summary>
public sealed class MatchSpoils
{
    public DropItemResponseTO? drop;

    /// <summary>A chest that waits now; 0 for none.</summary>
    public int chestId;
    public int experience;
    public HeroProgressTO heroProgress;
    public BattlePassProgressTO battlePassProgress;
    public RatingTO ratingProgress;
}
