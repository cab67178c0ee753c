namespace KX;

/// <summary>One shared transition for each easing.</summary>
public static partial class Ease
{
    public static readonly EaseTransition Linear = new(Easings.Linear);

    public static readonly EaseTransition
        InQuad = new(Easings.QuadEaseIn), OutQuad = new(Easings.QuadEaseOut),
        InOutQuad = new(Easings.QuadEaseInOut), OutInQuad = new(Easings.QuadEaseOutIn);

    public static readonly EaseTransition
        InCubic = new(Easings.CubicEaseIn), OutCubic = new(Easings.CubicEaseOut),
        InOutCubic = new(Easings.CubicEaseInOut), OutInCubic = new(Easings.CubicEaseOutIn);

    public static readonly EaseTransition
        InQuart = new(Easings.QuartEaseIn), OutQuart = new(Easings.QuartEaseOut),
        InOutQuart = new(Easings.QuartEaseInOut), OutInQuart = new(Easings.QuartEaseOutIn);

    public static readonly EaseTransition
        InQuint = new(Easings.QuintEaseIn), OutQuint = new(Easings.QuintEaseOut),
        InOutQuint = new(Easings.QuintEaseInOut), OutInQuint = new(Easings.QuintEaseOutIn);

    public static readonly EaseTransition
        InSine = new(Easings.SineEaseIn), OutSine = new(Easings.SineEaseOut),
        InOutSine = new(Easings.SineEaseInOut), OutInSine = new(Easings.SineEaseOutIn);

    public static readonly EaseTransition
        InExpo = new(Easings.ExpoEaseIn), OutExpo = new(Easings.ExpoEaseOut),
        InOutExpo = new(Easings.ExpoEaseInOut), OutInExpo = new(Easings.ExpoEaseOutIn);

    public static readonly EaseTransition
        InCirc = new(Easings.CircEaseIn), OutCirc = new(Easings.CircEaseOut),
        InOutCirc = new(Easings.CircEaseInOut), OutInCirc = new(Easings.CircEaseOutIn);

    public static readonly EaseTransition
        InElastic = new(Easings.ElasticEaseIn), OutElastic = new(Easings.ElasticEaseOut),
        InOutElastic = new(Easings.ElasticEaseInOut), OutInElastic = new(Easings.ElasticEaseOutIn);

    public static readonly EaseTransition
        InBack = new(Easings.BackEaseIn), OutBack = new(Easings.BackEaseOut),
        InOutBack = new(Easings.BackEaseInOut), OutInBack = new(Easings.BackEaseOutIn);

    /// <summary>The two mixed forms are crosswise: stored settings were chosen by how they look, not by their names.</summary>
    public static readonly EaseTransition
        InBounce = new(Easings.BounceEaseIn), OutBounce = new(Easings.BounceEaseOut),
        InOutBounce = new(Easings.BounceEaseOutIn), OutInBounce = new(Easings.BounceEaseInOut);

    /// <summary>In the order of <see cref="Type"/>.</summary>
    public static readonly EaseTransition[] easings =
    [
        Linear,
        InQuad, OutQuad, InOutQuad,
        InCubic, OutCubic, InOutCubic,
        InQuart, OutQuart, InOutQuart,
        InQuint, OutQuint, InOutQuint,
        InSine, OutSine, InOutSine,
        InExpo, OutExpo, InOutExpo,
        InCirc, OutCirc, InOutCirc,
        InElastic, OutElastic, InOutElastic,
        InBack, OutBack, InOutBack,
        InBounce, OutBounce, InOutBounce,
        OutInQuad, OutInCubic, OutInQuart, OutInQuint, OutInSine,
        OutInExpo, OutInCirc, OutInElastic, OutInBack, OutInBounce,
    ];

    public static EaseTransition GetByType(Type type) => easings[(int)type];
}
