using Stage.Scene;

namespace Stage.Animation;

/// <summary>
/// Moves its parent node through the states of a controller. A state that is left early still gives all of its notices, so nobody waits for one for
/// ever.
/// </summary>
public sealed class Animator(Controller controller) : Node
{
    private int momentsTold;

    public State? state { get; private set; }

    /// <summary>Where the state is, from 0 to 1.</summary>
    public float time { get; private set; }

    /// <summary>Goes to the state now.</summary>
    public void Play(string name)
    {
        Leave();
        state = controller.Find(name) ?? throw new ArgumentException($"This animator has no state \"{name}\"");
        (time, momentsTold) = (0, 0);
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
        Tell(time);
        if (state != current) return;
        if (current.loop && time >= 1) (time, momentsTold) = (time % 1, 0);
        else if (time >= 1 && current.next != null) Play(current.next);
        else Pose();
    }

    private void Pose() => state!.pose?.Invoke(parent!, Math.Min(time, 1));

    /// <summary>Gives the notices up to a moment that were not given yet.</summary>
    private void Tell(float until)
    {
        var told = state!;
        while (state == told && momentsTold < told.moments.Length && told.moments[momentsTold].at <= until)
            told.moments[momentsTold++].notice(parent!);
    }

    private void Leave()
    {
        if (state is not { } left) return;
        if (!left.loop) Tell(1);
    }
}
