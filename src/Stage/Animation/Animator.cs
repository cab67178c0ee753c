using Stage.Scene;

namespace Stage.Animation;

/// <summary>
/// Animates its parent node with the states of a controller. If a state that doesn't loop is left early, its remaining callbacks are called at once,
/// because other code may wait for them.
/// </summary>
public sealed class Animator(AnimationController controller) : Node
{
    private int momentsCalled;

    public State? state { get; private set; }

    /// <summary>Progress within the state: 0 at its start, 1 at its end.</summary>
    public float time { get; private set; }

    /// <summary>Switches to the state at once.</summary>
    public void Play(string name)
    {
        Leave();
        state = controller.Find(name) ?? throw new ArgumentException($"This animator has no state \"{name}\"");
        (time, momentsCalled) = (0, 0);
        state.onEnter?.Invoke(parent!);
        Pose();
    }

    protected override void OnStarted()
    {
        if (state == null) Play(controller.first.name);
    }

    protected override void Update(float elapsed)
    {
        if (state != null) Advance(elapsed);
    }

    private void Advance(float elapsed)
    {
        var current = state!;
        time = current.length > 0 ? time + elapsed / current.length : 1;
        RaiseCallbacks(time);
        if (state != current) return;
        if (current.loop && time >= 1) (time, momentsCalled) = (time % 1, 0);
        else if (time >= 1 && current.next != null) Play(current.next);
        else Pose();
    }

    private void Pose() => state!.pose?.Invoke(parent!, Math.Min(time, 1));

    /// <summary>Calls the state's callbacks up to this progress that haven't been called yet.</summary>
    private void RaiseCallbacks(float until)
    {
        var current = state!;
        while (state == current && momentsCalled < current.moments.Length && current.moments[momentsCalled].at <= until)
            current.moments[momentsCalled++].notice(parent!);
    }

    private void Leave()
    {
        if (state is not { } left) return;
        if (!left.loop) RaiseCallbacks(1);
    }
}
