namespace VL2.ServerApi;

/// <summary>Boosters burnt after a battle; shown on the end-of-match screen.</summary>
public sealed class BoostersBurnTO : ModelTO
{
    public int protectedSlot;
    public int[]? immuneSlots;
    public int[]? burntSlots;
}
