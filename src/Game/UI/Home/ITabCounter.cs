namespace VL2.UI;

/// <summary>Tells what waits for the player on a page of the main menu.</summary>
public interface ITabCounter
{
    /// <summary>The number of rewards and gifts that the player only has to take.</summary>
    int Count { get; }

    /// <summary>Whether something is new on the page, or affordable.</summary>
    bool HasNews => false;

    /// <summary>Called when the player has opened the page.</summary>
    void Reset();
}
