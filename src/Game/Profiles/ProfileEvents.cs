using KX;
using KX.Engine;

namespace VL2.Profiles;

/// <summary>
/// Tells listeners what has changed in a profile. Each is called once after the updates of the next frame, however much has changed.
/// </summary>
internal sealed class ProfileEvents(UserProfile profile)
{
    private readonly Dictionary<CallbackEventType, List<Action<UserProfile>>> listeners = [];
    private readonly List<Action<UserProfile>> waiting = [];
    private Routine? call;

    public void Add(CallbackEventType type, Action<UserProfile> listener)
    {
        if (!listeners.TryGetValue(type, out var list)) listeners[type] = list = [];
        list.Add(listener);
    }

    public void Remove(CallbackEventType type, Action<UserProfile> listener) => listeners.GetValueOrDefault(type)?.Remove(listener);

    public void Raise(CallbackEventType type)
    {
        if (listeners.GetValueOrDefault(type) is not { Count: > 0 } list) return;
        waiting.AddRange(list.Except(waiting));
        if (call is not { keepWaiting: true }) call = Coroutines.RunNextFrame(CallWaiting);
    }

    private void CallWaiting()
    {
        Action<UserProfile>[] called = [.. waiting];
        waiting.Clear();
        call = null; // what they change in turn is told in the next frame
        foreach (var listener in called) Call(listener);
    }

    /// <summary>A fault of one keeps the others from nothing.</summary>
    private void Call(Action<UserProfile> listener)
    {
        try
        {
            listener(profile);
        }
        catch (Exception error)
        {
            Log.Error("A listener of the profile failed", error);
        }
    }
}
