namespace VL2.Managers;

/// <summary>How well a computer player plays.</summary>
public enum AIComplexity
{
    Any,
    Easy,
    Normal,
    Hard,
    Expert,
}
