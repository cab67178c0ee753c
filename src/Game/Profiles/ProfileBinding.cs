using Stage.Windows;

namespace VL2.Profiles;

/// <summary>Keeps UI components up to date with the player's profile.</summary>
public static class ProfileBinding
{
    /// <summary>
    /// Calls <c>refresh</c> when the component is shown, and after each of the given changes to the player's profile until the window begins to hide.
    /// Several changes in one frame cause a single refresh in the next frame.
    /// </summary>
    public static void Follow(this WindowObject part, Action refresh, params CallbackEventType[] changes)
    {
        LocalProfile? profile = null;
        part.WhileShown(
            () =>
            {
                profile = SocialUtils.player;
                foreach (var change in changes) profile.AddCallback(change, OnChanged);
                refresh();
            },
            () =>
            {
                foreach (var change in changes) profile!.RemoveCallback(change, OnChanged);
            });

        void OnChanged(UserProfile player) => refresh();
    }
}
