using Stage.Windows;

namespace VL2.Profiles;

/// <summary>Keeps parts of screens the same as the player's profile.</summary>
public static class Following
{
    /// <summary>
    /// Refreshes a part when it comes into view, and after each of these changes, until its window begins to hide. What happens in one frame
    /// refreshes it once, in the next.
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
