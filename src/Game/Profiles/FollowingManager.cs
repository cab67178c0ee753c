using System.Collections;
using VL2.Managers;

namespace VL2.Profiles;

/// <summary>A manager that looks at the player's profile when their server has told who they are, and after each change of some kinds.</summary>
public abstract class FollowingManager<T>(params CallbackEventType[] changes) : BaseManager<T> where T : FollowingManager<T>, new()
{
    /// <summary>The player's profile. It is kept, since whoever asks for it when all managers end would make another one.</summary>
    protected readonly LocalProfile profile = SocialUtils.player;

    /// <summary>Looks at the profile at once, and again when the server has been away.</summary>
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
