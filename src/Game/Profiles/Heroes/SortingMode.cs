namespace VL2.Profiles;

/// <summary>The value by which heroes are sorted.</summary>
public enum SortingMode
{
    Rating,
    Games,
    Wins,
    Level,
}
