using KX;
using KX.Engine;

namespace VL2.Profiles;

/// <summary>
/// Notifies listeners of changes in a profile. All changes in a frame are reported together in the next frame, and each listener is called only once.
/// </summary>
internal sealed class ProfileListeners(UserProfile profile)
{
    private readonly EventsAction<CallbackEventType, UserProfile> listeners = new(error => Log.Error("A listener of the profile failed", error));
    private readonly HashSet<CallbackEventType> changes = [];
    private Routine? call;

    public void Add(CallbackEventType type, Action<UserProfile> listener) => listeners.Register(type, listener);

    public void Remove(CallbackEventType type, Action<UserProfile> listener) => listeners.Unregister(type, listener);

    public int Count(CallbackEventType type) => listeners.Count(type);

    public void Raise(CallbackEventType type)
    {
        changes.Add(type);
        if (call is not { keepWaiting: true }) call = Coroutines.RunNextFrame(CallAll);
    }

    private void CallAll()
    {
        CallbackEventType[] raised = [.. changes];
        changes.Clear();
        call = null; // changes by the listeners are reported in the next frame
        listeners.Call(profile, raised);
    }
}
