namespace KX;

// Colours of the whole effect.
public sealed partial class ParticleSystemCached
{
    public Color startColor
    {
        get => GetStartColor();
        set => SetStartColor(value, withChildren: true);
    }

    public Color GetStartColor() => mainParticleSystem?.startColor.maxColor ?? Color.white;
    public float GetStartAlpha() => GetStartColor().a;

    public void SetStartColor(Color color, bool withChildren)
    {
        foreach (var item in Items(withChildren)) item.SetStartColor(color, alphaOnly: false);
    }

    public void SetStartAlpha(float alpha, bool withChildren)
    {
        foreach (var item in Items(withChildren)) item.SetStartAlpha(alpha);
    }

    /// <summary>Fades only what is in the air.</summary>
    public void SetAlpha(float alpha, bool withChildren)
    {
        foreach (var item in Items(withChildren)) item.SetAlpha(alpha);
    }
}
