namespace Server.Economy;

/// <summary>What something costs, all of it together.</summary>
public sealed class Price : Row
{
    public int gold;
    public int gems;
    public int runes;
    public int spareParts;
}
