namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>Since somebody called <see cref="Quit"/>: the seconds left, and whether it was forced.</summary>
    private (float seconds, bool forced)? quitting;

    /// <summary>The match has ended. It tells whether that was forced.</summary>
    public event Action<bool>? onQuit;

    public bool isQuitCalled { get; private set; }

    /// <param name="withTimeout">Goes on for a moment, so that everybody sees how it ended.</param>
    public void Quit(bool forced, bool withTimeout)
    {
        if (isQuitCalled) return;
        isQuitCalled = true;
        if (HasMode(Mode.Replay) || status == Status.Stopped) return;
        CollectResults();
        quitting = (withTimeout ? parameters.common.endGameTimeout : 0, forced);
    }

    private void UpdateQuitting(float deltaTime)
    {
        if (quitting is not { } end) return;
        quitting = end with { seconds = end.seconds - deltaTime };
        if (end.seconds > deltaTime) return;
        quitting = null;
        status = Status.Stopped;
        foreach (var module in moduleList) module.OnBattleEnded();
        var listeners = onQuit;
        onQuit = null;
        listeners?.Invoke(end.forced);
    }
}
