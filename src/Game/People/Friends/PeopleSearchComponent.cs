using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;

namespace VL2.People;

/// <summary>A line for a part of somebody's name. While the player writes it, the server looks for people.</summary>
public sealed class PeopleSearchComponent : InputFieldComponent
{
    public const float Width = 330;

    private const int LongestName = 40;

    /// <summary>Seconds after the last letter of a name before others are looked for. Nobody needs an answer for each letter.</summary>
    private const double Pause = 0.4;

    /// <summary>Seconds without an answer until the player hears that the server still looks.</summary>
    private const double Patience = 1;

    private double? nextSearch;

    /// <summary>When the player hears that the server still looks. Mostly the answer has come by then.</summary>
    private double? endOfPatience;

    public PeopleSearchComponent()
    {
        maxLength = LongestName;
        SetPlaceholder((LocalizationKey)"Friends|Search");
        this.Size(Width, Theme.buttonHeight).Align(Align.Center);
        Changed += _ => nextSearch = Frame.RealTime + Pause;
        Submitted += () => nextSearch = Frame.RealTime;
    }

    /// <summary>
    /// Raised with those who were found, and what to say if that is nobody. Without a name nobody is looked for, and null comes instead.
    /// </summary>
    public event Action<UserProfile[]?, LocalizationKey>? Found;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Frame.RealTime >= endOfPatience) Tell([], "Common|Asking");
        if (Frame.RealTime < nextSearch || nextSearch == null) return;
        nextSearch = null;
        Search(text.Trim());
    }

    private void Search(string name)
    {
        endOfPatience = Frame.RealTime + Patience;
        if (name == "") Tell(null, default);
        else FriendsManager.Search(name, (people, error) =>
        {
            if (!IsDestroyed && text.Trim() == name) Tell(people, error?.GetLocalizationKey() ?? "Friends|Nobody");
        });
    }

    private void Tell(UserProfile[]? people, LocalizationKey excuse)
    {
        endOfPatience = null;
        Found?.Invoke(people, excuse);
    }
}
