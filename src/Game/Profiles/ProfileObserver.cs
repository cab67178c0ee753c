using System.Collections;
using VL2.Managers;

namespace VL2.Profiles;

/// <summary>A manager that reads the player's profile after the login, and after each of the given changes.</summary>
public abstract class ProfileObserver<T>(params CallbackEventType[] changes) : BaseManager<T> where T : ProfileObserver<T>, new()
{
    /// <summary>The player's profile. It is stored, because <see cref="SocialUtils.player"/> would create a new one at the end of the game.</summary>
    protected readonly LocalProfile profile = SocialUtils.player;

    /// <summary>Reads the profile after each login, including reconnects.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        StopListening();
        foreach (var change in changes) profile.AddCallback(change, OnChanged);
        Refresh();
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy() => StopListening();

    protected abstract void Refresh();

    private void StopListening()
    {
        foreach (var change in changes) profile.RemoveCallback(change, OnChanged);
    }

    private void OnChanged(UserProfile player) => Refresh();
}
