using KX;

namespace VL2.Database.Skills;

/// <summary>How the number of units at a building tells that a skill changes it.</summary>
public sealed class CountEffect
{
    // It flares up in the first colour when the effect begins, and in the other when it ends.
    public Color begin = Color.white;
    public Color end = Color.white;

    /// <summary>So many seconds pass until it flares up again; 0 if it does so once.</summary>
    public float every;

    /// <summary>How large it is meanwhile.</summary>
    public float size = 1;
}
