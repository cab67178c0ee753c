using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Shop;

/// <summary>
/// A look on a counter, worn by whoever it is for: heroes show what they do in it, soldiers march. They rest while nobody can see them.
/// </summary>
internal sealed class SkinWareComponent : WindowComponent
{
    private const float Width = 190, Least = 110, ShadowWidth = 0.8f;

    /// <summary>A piece of land doesn't reach down to the end of its picture.</summary>
    private const float BelowLand = 0.09f;

    private readonly SkinStageComponent stage = new();
    private readonly LookRarityComponent rarity = new();
    private bool isLand;

    public SkinWareComponent()
    {
        Add(stage);
        Add(rarity);
    }

    public void SetInfo(ProfileSkin skin)
    {
        isLand = skin.type != SkinsType.Heroes;
        stage.SetInfo(skin);
        rarity.SetInfo(skin.info);
    }

    public override Vector2 Measure(Vector2 available) => new(MathF.Min(Width, available.x), Least);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        stage.active = FindUp<ScrollComponent>() is not { } shelf || shelf.SideOf(this) == NavigationSide.None;
    }

    protected override void Draw(Painter painter)
        => painter.DrawShadow(new Vector2(size.x / 2, size.y), MathF.Min(size.x, size.y) * ShadowWidth);

    protected override void ArrangeParts()
    {
        stage.Arrange(new(0, isLand ? size.y * BelowLand : 0, size.x, size.y));
        var sign = rarity.Measure(size);
        rarity.Arrange(new((size.x - sign.x) / 2, size.y - sign.y, sign.x, sign.y)); // it hides only where the bust ends
    }
}
