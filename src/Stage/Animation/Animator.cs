using Stage.Scene;

namespace Stage.Animation;

/// <summary>
/// Moves its parent node through the states of a controller. Whatever a state was going to tell, it tells: leaving it
/// early still gives the notices that had not come yet, so nobody waits for one for ever.
/// </summary>
public sealed class Animator(Controller controller) : Node
{
    private readonly Dictionary<string, float> values = [];
    private readonly HashSet<string> triggers = [];
    private int momentsTold;

    public State? state { get; private set; }

    /// <summary>Where the state is, from 0 to 1.</summary>
    public float time { get; private set; }

    public float speed { get; set; } = 1;

    /// <summary>Whether the state has run to its end, or never ends because it loops.</summary>
    public bool isCompletedOrLooped => state == null || state.loop || time >= 1;

    public bool HasParameter(string parameter) => controller.Parameters.Contains(parameter);

    public void SetTrigger(string trigger) => triggers.Add(trigger);
    public void ResetTrigger(string trigger) => triggers.Remove(trigger);
    public void SetFloat(string parameter, float value) => values[parameter] = value;
    public void SetInteger(string parameter, int value) => values[parameter] = value;
    public void SetBool(string parameter, bool value) => values[parameter] = value ? 1 : 0;
    public float GetFloat(string parameter) => values.GetValueOrDefault(parameter);
    public int GetInteger(string parameter) => (int)GetFloat(parameter);
    public bool GetBool(string parameter) => GetFloat(parameter) != 0;

    /// <summary>Goes to the state now, at a moment from 0 to 1.</summary>
    public void Play(string name, float at = 0)
    {
        Leave();
        state = controller.Find(name) ?? throw new ArgumentException($"This animator has no state \"{name}\"");
        (time, momentsTold) = (at, 0);
        state.onEnter?.Invoke(parent!);
        Pose();
    }

    internal bool TakeTrigger(string trigger) => triggers.Remove(trigger);

    protected override void OnStarted()
    {
        if (state == null && controller.States.Count > 0) Play(controller.States[0].name);
    }

    protected override void Update(float elapsed)
    {
        if (state == null) return;
        if (!FollowTransition()) Advance(elapsed);
    }

    private bool FollowTransition()
    {
        foreach (var (to, condition, from) in controller.Transitions)
        {
            if (from != null && from != state!.name || !condition(this)) continue;
            Play(to);
            return true;
        }
        return false;
    }

    private void Advance(float elapsed)
    {
        var current = state!;
        time = current.length > 0 ? time + elapsed * speed / current.length : 1;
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
        left.onExit?.Invoke(parent!);
    }
}
