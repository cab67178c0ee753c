using KX;
using KX.Engine;
using Stage.Animation;

namespace VL2.Views;

/// <summary>Where somebody looks: first the eyes go there, and then, if it is worth it, the head.</summary>
internal sealed class Attention
{
    private Spring eyesX = new(0), eyesY = new(0), headX = new(0), headY = new(0);
    private Vector2 interest;
    private float left = 3;

    /// <summary>From -1 to 1, as far as they can turn.</summary>
    public Vector2 eyes => new(eyesX.value, eyesY.value);
    public Vector2 head => new(headX.value, headY.value);

    public bool seemsStill => eyesX.seemsStill && eyesY.seemsStill && headX.seemsStill && headY.seemsStill;

    /// <param name="sight">Something that draws their look.</param>
    /// <param name="isBusy">They look ahead, and at nothing else by themselves.</param>
    public void Step(float seconds, Vector2? sight, bool isBusy)
    {
        left -= seconds;
        if (sight is { } seen) (interest, left) = (seen, 1);
        else if (isBusy) interest = Vector2.zero;
        else if (left <= 0) Wander();
        (eyesX.target, eyesY.target) = (interest.x, interest.y);
        (headX.target, headY.target) = (interest.x * 0.8f, interest.y * 0.8f);
        eyesX.Step(seconds, 180, 1);
        eyesY.Step(seconds, 180, 1);
        headX.Step(seconds, 18, 0.9f);
        headY.Step(seconds, 18, 0.9f);
    }

    /// <summary>Mostly they look at whoever stands before them.</summary>
    private void Wander()
    {
        var isAhead = interest != Vector2.zero;
        interest = isAhead ? Vector2.zero : new(GlobalRandom.Range(0, 2) == 0 ? -0.9f : 0.9f, GlobalRandom.Range(-0.5f, 0.3f));
        left = isAhead ? GlobalRandom.Range(2.5f, 6) : GlobalRandom.Range(1.2f, 2.6f);
    }
}
