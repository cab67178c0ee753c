using KX;

namespace VL2.Profiles;

/// <summary>
/// Tells listeners what has changed in a profile. Each is called once after the updates of the next frame, however much has changed.
/// </summary>
public sealed class ProfileEvents(UserProfile profile)
{
    /// <summary>A request that is never answered must not silence the profile for longer.</summary>
    private const float LongestHold = 15;

    private readonly Dictionary<CallbackEventType, List<Action<UserProfile>>> listeners = [];
    private readonly List<CallbackEventType> held = [];
    private int holds;
    private bool isHeld;

    public void Add(CallbackEventType type, Action<UserProfile> listener)
    {
        if (!listeners.TryGetValue(type, out var list)) listeners[type] = list = [];
        list.Add(listener);
    }

    public void Remove(CallbackEventType type, Action<UserProfile> listener) => listeners.GetValueOrDefault(type)?.Remove(listener);

    public void Raise(CallbackEventType type)
    {
        if (isHeld) held.Add(type);
        else if (listeners.GetValueOrDefault(type) is { Count: > 0 } list) Coroutines.AccumulateRunNextFrame(profile, [.. list], profile);
    }

    /// <summary>Keeps all events back until <see cref="Release"/>, for changes that come in several steps.</summary>
    public void Hold()
    {
        isHeld = true;
        var hold = ++holds;
        Coroutines.RunWaitSeconds(() => { if (hold == holds) Release(); }, LongestHold);
    }

    public void Release()
    {
        isHeld = false;
        foreach (var type in held) Raise(type);
        held.Clear();
    }
}
