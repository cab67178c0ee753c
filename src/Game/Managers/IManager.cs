using System.Collections;
using KX.Content;

namespace VL2.Managers;

/// <summary>
/// A service that lives as long as the game. It is loaded in up to five phases. Each gets a callback, which the manager has to call once when its
/// part of the phase is done, either during the coroutine or later.
/// </summary>
public interface IManager
{
    IEnumerator Initialize(Action? callback);
    IEnumerator InitializeLate(Action? callback);
    IEnumerator InitializeAfterAuthPreBlock(Action? callback);
    IEnumerator InitializeAfterAuthBlock(Action? callback);
    IEnumerator InitializeAfterAuth(Action? callback);

    /// <summary>Called in every frame, with the seconds of real time since the last one.</summary>
    void UpdateTick(float deltaTime);

    /// <summary>The text of the loading screen during the manager's phase; an empty key keeps the text before it.</summary>
    LocalizationKey GetCaption();

    void Destroy();
}
