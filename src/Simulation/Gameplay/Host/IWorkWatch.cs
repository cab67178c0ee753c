namespace VL2.Gameplay.Host;

/// <summary>
/// Looks after how much work a match makes. Nobody can stop a tick from outside. So the match tells of its work again and again, and whoever has seen
/// enough ends it there by an exception.
/// </summary>
public interface IWorkWatch
{
    /// <summary>A tick begins, also one that is repeated.</summary>
    void OnTick() { }

    /// <summary>One of the many parts of a tick, or of the loading, is done.</summary>
    void OnStep() { }
}
