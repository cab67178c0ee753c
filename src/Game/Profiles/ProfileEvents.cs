using KX;

namespace VL2.Profiles;

/// <summary>
/// Tells listeners what has changed in a profile. Each is called once after the updates of the next frame, however much has changed.
/// </summary>
internal sealed class ProfileEvents(UserProfile profile)
{
    private readonly Dictionary<CallbackEventType, List<Action<UserProfile>>> listeners = [];

    public void Add(CallbackEventType type, Action<UserProfile> listener)
    {
        if (!listeners.TryGetValue(type, out var list)) listeners[type] = list = [];
        list.Add(listener);
    }

    public void Remove(CallbackEventType type, Action<UserProfile> listener) => listeners.GetValueOrDefault(type)?.Remove(listener);

    public void Raise(CallbackEventType type)
    {
        if (listeners.GetValueOrDefault(type) is { Count: > 0 } list) Coroutines.AccumulateRunNextFrame(profile, [.. list], profile);
    }
}
