namespace VL2.Profiles;

/// <summary>By what heroes are compared.</summary>
public enum SortingMode
{
    Rating,
    Games,
    Wins,
    Level,
}
