using KX;
using KX.Engine;

namespace VL2.Profiles;

/// <summary>
/// Tells listeners what has changed in a profile. Each is called once after the updates of the next frame, however much has changed.
/// </summary>
internal sealed class ProfileEvents(UserProfile profile)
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
        CallbackEventType[] told = [.. changes];
        changes.Clear();
        call = null; // what they change in turn is told in the next frame
        listeners.Call(profile, told);
    }
}
