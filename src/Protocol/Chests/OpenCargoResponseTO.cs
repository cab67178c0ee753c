namespace VL2.ServerApi;

/// <summary>Answer of opening one cargo.</summary>
public sealed class OpenCargoResponseTO : ModelTO
{
    public DropItemResponseTO? drop;
}
