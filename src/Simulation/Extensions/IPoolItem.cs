namespace VL2.Extensions;

public interface IPoolItem
{
    /// <summary>Whether the item is handed out by its pool.</summary>
    bool inPool { get; set; }

    /// <summary>The item's number within its pool, from 1 on; 0 before it is first handed out.</summary>
    int poolIndex { get; set; }

    /// <summary>Called each time the item is handed out by its pool.</summary>
    void OnNewPool();
}
