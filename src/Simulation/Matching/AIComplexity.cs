namespace VL2.Managers;

/// <summary>The difficulty of a match or of a computer player.</summary>
public enum AIComplexity
{
    Any,
    Easy,
    Normal,
    Hard,
    Expert,
}
