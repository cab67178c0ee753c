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
    private const float Width = 190, Least = 110, CaptionHeight = 26;

    private readonly SkinStageComponent stage = new();
    private readonly LookRarityComponent rarity = new();
    private readonly TextComponent caption = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public SkinWareComponent()
    {
        Add(stage);
        Add(rarity);
        Add(caption);
    }

    public void SetInfo(ProfileSkin skin)
    {
        stage.SetInfo(skin);
        rarity.SetInfo(skin.info);
        caption.SetText(skin.info.GetTitle());
    }

    public override Vector2 Measure(Vector2 available) => new(MathF.Min(Width, available.x), Least + CaptionHeight);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        stage.active = FindUp<ScrollComponent>() is not { } shelf || shelf.SideOf(this) == NavigationSide.None;
    }

    protected override void ArrangeParts()
    {
        stage.Arrange(new(0, 0, size.x, size.y - CaptionHeight));
        var sign = rarity.Measure(size);
        rarity.Arrange(new((size.x - sign.x) / 2, size.y - CaptionHeight - sign.y, sign.x, sign.y)); // it hides only where the bust ends
        caption.Arrange(new(0, size.y - CaptionHeight, size.x, CaptionHeight));
    }
}
