using System.Collections;
using KX.Content;

namespace VL2.Managers;

/// <summary>
/// A service that lives as long as the game. It loads in up to five phases: each gets a callback, which the manager
/// calls once when its part of the phase is done, be it during its routine or later.
/// </summary>
public interface IManager
{
    IEnumerator Initialize(Action? callback);
    IEnumerator InitializeLate(Action? callback);
    IEnumerator InitializeAfterAuthPreBlock(Action? callback);
    IEnumerator InitializeAfterAuthBlock(Action? callback);
    IEnumerator InitializeAfterAuth(Action? callback);

    /// <summary>Every frame, with the seconds of real time since the last.</summary>
    void UpdateTick(float deltaTime);

    /// <summary>What the loading screen says during the manager's phase; an empty key leaves what it said before.</summary>
    LocalizationKey GetCaption();

    void Destroy();
}
