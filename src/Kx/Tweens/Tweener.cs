using KX.Engine;

namespace KX;

/// <summary>
/// Moves values over time. A tween hands each new value to its listeners, which apply it to whatever they animate.
/// An error in a listener reaches whoever runs the frame.
/// </summary>
public sealed partial class Tweener(Tweener.TimerType timerType = Tweener.TimerType.Game)
{
    /// <summary>The clock that a tweener follows.</summary>
    public enum TimerType
    {
        /// <summary>Real time, whatever the game's pace.</summary>
        Fixed = 0,

        /// <summary>Game time, which may be slowed down or stand still.</summary>
        Game = 1,
    }

    private readonly List<ITween> _tweens = new(100);

    /// <summary>Where the running pass ends: tweens that listeners add during it wait for the next one.</summary>
    private int passEnd;

    public TimerType timerType { get; } = timerType;

    /// <summary>Whether new tweens repeat forever.</summary>
    public bool repeatByDefault { get; set; }

    /// <summary>The number of legs of all tweens.</summary>
    public int Count => _tweens.Sum(tween => tween.Count);

    /// <summary>The live list, to look at.</summary>
    public List<ITween> GetTweens() => _tweens;

    /// <summary>
    /// Starts a tween, which takes its first step in the next frame. Tweens are used again once they have ended:
    /// don't keep one, tag it to find it later.
    /// </summary>
    public Tween<T> addTween<T>(T obj, float duration, float start, float end)
    {
        var tween = ObjectPool<Tween<T>>.Get();
        tween.Clear();
        tween.Setup(obj, duration, start, end);
        if (repeatByDefault) tween.repeat();
        _tweens.Add(tween);
        return tween;
    }

    /// <summary>Once for each frame.</summary>
    public void Update() => Update(timerType == TimerType.Fixed ? Frame.UnscaledDeltaTime : Frame.DeltaTime);

    public void Update(float deltaTime)
    {
        passEnd = _tweens.Count;
        for (var i = 0; i < passEnd;)
        {
            var tween = _tweens[i];
            if (tween.isDirty || tween.isCompleted())
            {
                TakeOut(i);
            }
            else
            {
                tween.update(deltaTime);
                i++;
            }
        }
    }

    /// <summary>Drops all tweens at once, without their cancel events. Called by a listener it ends the running pass.</summary>
    public void ClearAll()
    {
        passEnd = 0;
        foreach (var tween in _tweens) Recycle(tween);
        _tweens.Clear();
    }

    /// <summary>For a tweener that goes before the program ends: tells the listeners that their tweens won't go on.</summary>
    public void Destroy()
    {
        foreach (var tween in _tweens.ToArray()) tween.RaiseCancel();
    }

    private void TakeOut(int index)
    {
        var tween = _tweens[index];
        if (!tween.isCompleted()) tween.RaiseCancel();
        if (passEnd == 0) return; // a listener has cleared everything
        _tweens.RemoveAt(index);
        passEnd--;
        Recycle(tween);
    }

    private static void Recycle(ITween tween)
    {
        tween.Clear();
        tween.Release();
    }
}
