using System.Collections;
using KX.Content;

namespace VL2.Managers;

/// <summary>
/// A service that lives until the game ends or restarts. The first five methods load it, one in each phase of the start-up. Each must call its
/// callback once, when its work is done. This can be after the end of the coroutine.
/// </summary>
public interface IManager
{
    IEnumerator Initialize(Action? callback);
    IEnumerator InitializeLate(Action? callback);
    IEnumerator InitializeAfterAuthPreBlock(Action? callback);
    IEnumerator InitializeAfterAuthBlock(Action? callback);
    IEnumerator InitializeAfterAuth(Action? callback);

    /// <summary>Called in each frame after loading, with <c>Frame.UnscaledDeltaTime</c>.</summary>
    void UpdateTick(float deltaTime);

    /// <summary>The text that the loading screen shows while this manager is loaded; an empty key keeps the previous text.</summary>
    LocalizationKey GetCaption();

    void Destroy();
}
