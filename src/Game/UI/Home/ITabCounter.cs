namespace VL2.UI;

/// <summary>Counts what waits for the player on a page of the main menu.</summary>
public interface ITabCounter
{
    int Count { get; }

    /// <summary>Says that the player has opened the page.</summary>
    void Reset();
}
