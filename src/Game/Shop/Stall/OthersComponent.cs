using KX;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Shop;

/// <summary>Nobody knows which cards come next: this one shows its back.</summary>
internal sealed class OthersComponent : WindowComponent
{
    private const float Least = 80;

    public OthersComponent() => Add(new CardComponent { isFaceDown = true });

    public override Vector2 Measure(Vector2 available) => new(Least, Least);
}
