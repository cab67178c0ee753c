using KX.Engine;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Knows three fingers that come and go together from a hand that only uses several.</summary>
internal sealed class ThreeFingerTap
{
    private readonly List<double> downs = [];
    private readonly List<double> ups = [];

    public void Press() => downs.Add(Frame.RealTime);

    /// <param name="longestSpread">The seconds that may lie between the first finger and the last.</param>
    /// <returns>Whether it was the last finger of such a tap.</returns>
    public bool Release(float longestSpread)
    {
        ups.Add(Frame.RealTime);
        if (ups.Count < downs.Count) return false;
        var isTap = downs.Count == 3 && downs[^1] < ups[0] && downs[^1] - downs[0] <= longestSpread && ups[^1] - ups[0] <= longestSpread;
        Forget();
        return isTap;
    }

    public void Forget()
    {
        downs.Clear();
        ups.Clear();
    }
}
