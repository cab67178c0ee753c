namespace VL2.ServerApi;

/// <summary>What one of the free uses of the day has brought.</summary>
public sealed class AdVideoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;

    /// <summary>What has become of the boosters of a lost battle, if it was about them.</summary>
    public BattleDropTO.BoostersBurnTO? boostersBurn;
}
