namespace VL2.ServerApi;

/// <summary>For those who play a match: how many watch it.</summary>
public sealed class SpectatorsTO : ModelTO
{
    public int count;
}
