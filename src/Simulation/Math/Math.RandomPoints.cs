using KX;
using KX.Engine;

namespace VL2;

/// <summary>Places left to chance.</summary>
public static partial class Math
{
#pragma warning disable RS0030 // a picture may differ from client to client
    /// <summary>For pictures only, and denser towards the middle.</summary>
    public static Vector2 RandomInsideEllipse(Vector2 center, float radiusX, float radiusY)
    {
        var angle = GlobalRandom.Range(0f, 360f);
        var distanceX = GlobalRandom.Range(0, radiusX);
        var distanceY = GlobalRandom.Range(0, radiusY);
        return center + RotateByEllipse(angle, distanceX, distanceY);
    }
#pragma warning restore RS0030

    /// <summary>
    /// Every place of the ellipse is equally likely. <paramref name="random"/> gives numbers from 0 to below 1;
    /// how many are drawn is part of the rules of a match.
    /// </summary>
    public static Vector2 GetRandomPointInEllipse(Func<double> random, Vector2 center, float radiusX, float radiusY)
    {
        const int attempts = 10;
        for (var i = 0; i < attempts; i++)
        {
            var x = (float)((1 - 2 * random()) * radiusX);
            var y = (float)((1 - 2 * random()) * radiusY);
            if (IsInEllipse(new(x, y), Vector2.zero, radiusX, radiusY)) return center + new Vector2(x, y);
        }
        var distance = MathF.Sqrt((float)random());
        var angle = (float)random() * MathF.Tau;
        return center + new Vector2(distance * radiusX * Arithmetic.Cos(angle), distance * radiusY * Arithmetic.Sin(angle));
    }
}
