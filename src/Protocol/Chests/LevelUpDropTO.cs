namespace VL2.ServerApi;

/// <summary>Resources granted by a level-up.</summary>
public sealed class LevelUpDropTO : OwnNewsTO
{
    public int gold;
    public int gems;
    public int runes;
}
