namespace VL2.UI;

/// <summary>Counts new or available things on a page of the main menu.</summary>
public interface ITabCounter
{
    int Count { get; }

    /// <summary>Called when the player has opened the page.</summary>
    void Reset();
}
