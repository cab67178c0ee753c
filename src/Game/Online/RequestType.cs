namespace VL2.Online;

/// <summary>Whether an answer that was kept from an earlier call will do.</summary>
public enum RequestType
{
    /// <summary>Ask the server; only without one the kept answer serves.</summary>
    Common = 0,
    TryGetFromCacheFirst = 1,
    OnlyFromCache = 2,
}
