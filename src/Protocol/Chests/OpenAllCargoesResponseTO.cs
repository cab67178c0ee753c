namespace VL2.ServerApi;

/// <summary>Answer of opening all cargoes.</summary>
public sealed class OpenAllCargoesResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
