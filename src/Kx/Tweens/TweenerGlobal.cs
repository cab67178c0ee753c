using KX;

/// <summary>The two tweeners of the whole program.</summary>
public static class TweenerGlobal
{
    /// <summary>In real time: screens, widgets and the like.</summary>
    public static readonly Tweener instance = new(Tweener.TimerType.Fixed);

    /// <summary>In game time: what belongs to the battle and pauses with it.</summary>
    public static readonly Tweener gameTimeInstance = new(Tweener.TimerType.Game);

    /// <summary>Once for each frame.</summary>
    public static void Update()
    {
        instance.Update();
        gameTimeInstance.Update();
    }
}
