using System.Collections;
using VL2.Managers;

namespace VL2.Profiles;

/// <summary>A manager that looks at the player's profile when their server has told who they are, and after each change of one kind.</summary>
public abstract class FollowingManager<T>(CallbackEventType change) : BaseManager<T> where T : FollowingManager<T>, new()
{
    /// <summary>Kept: when all managers end, whoever asks for it once more would make another one.</summary>
    protected readonly LocalProfile profile = SocialUtils.player;

    /// <summary>It runs again when the server has been away.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        profile.RemoveCallback(change, OnChanged);
        profile.AddCallback(change, OnChanged);
        Refresh();
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy() => profile.RemoveCallback(change, OnChanged);

    protected abstract void Refresh();

    private void OnChanged(UserProfile player) => Refresh();
}
