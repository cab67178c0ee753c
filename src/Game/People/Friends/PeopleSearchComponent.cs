using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;

namespace VL2.People;

/// <summary>An input field to find players by name. It searches while the player types.</summary>
public sealed class PeopleSearchComponent : InputFieldComponent
{
    public const float Width = 330;

    private const int LongestName = 40;

    /// <summary>Seconds after the last key press until the search starts, to avoid a request for each letter.</summary>
    private const double Pause = 0.4;

    /// <summary>Seconds without an answer until a waiting message is shown.</summary>
    private const double WaitingMessageDelay = 1;

    private double? nextSearch;

    /// <summary>The time at which the waiting message is shown; null if none is due.</summary>
    private double? waitingMessageTime;

    public PeopleSearchComponent()
    {
        maxLength = LongestName;
        SetPlaceholder((LocalizationKey)"Friends|Search");
        this.Size(Width, Theme.buttonHeight).Align(Align.Center);
        Changed += _ => nextSearch = Frame.RealTime + Pause;
        Submitted += () => nextSearch = Frame.RealTime;
    }

    /// <summary>Raised with the players found, and with the message to show if there are none. The players are null if the name is empty.</summary>
    public event Action<UserProfile[]?, LocalizationKey>? Found;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Frame.RealTime >= waitingMessageTime) ShowResult([], "Common|Asking");
        if (Frame.RealTime < nextSearch || nextSearch == null) return;
        nextSearch = null;
        Search(text.Trim());
    }

    private void Search(string name)
    {
        waitingMessageTime = Frame.RealTime + WaitingMessageDelay;
        if (name == "") ShowResult(null, default);
        else FriendsManager.Search(name, (people, error) =>
        {
            if (!IsDestroyed && text.Trim() == name) ShowResult(people, error?.GetLocalizationKey() ?? "Friends|Nobody");
        });
    }

    private void ShowResult(UserProfile[]? people, LocalizationKey message)
    {
        waitingMessageTime = null;
        Found?.Invoke(people, message);
    }
}
