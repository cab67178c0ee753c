using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Shows the rarity of a hero's look or a portrait. Hidden for things without a rarity.</summary>
public sealed class LookRarityComponent : WindowComponent
{
    private const float FrameWidth = 5;

    private readonly TextComponent caption = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1 };
    private HeroRarityInfo? rarity;

    public LookRarityComponent()
    {
        layout = StackLayout.instance;
        padding = (Theme.gap, 2);
        Add(caption);
    }

    public static HeroRarityInfo? Find(IDatabaseItemInfo? look) => look switch
    {
        SkinHeroInfo skin => skin.uiRaritySkin,
        AvatarInfo portrait => portrait.rarity,
        _ => null,
    };

    public void SetInfo(IDatabaseItemInfo? look)
    {
        rarity = Find(look);
        active = rarity != null;
        if (rarity != null) caption.SetText(rarity.keyCaption);
    }

    /// <summary>Hides the text on a low screen, where the look itself needs the room.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        caption.active = !WindowSystem.isScreenLow;
        return caption.active ? base.Measure(available) : default;
    }

    /// <summary>Draws a frame in the colour of the look's rarity around the face of a button.</summary>
    public static void DrawFrame(Painter painter, Vector2 size, IDatabaseItemInfo? look)
    {
        if (Find(look) is not { } rarity) return;
        var edge = Theme.line + FrameWidth / 2;
        var face = new Rect(edge, edge, size.x - 2 * edge, size.y - 2 * edge - ButtonSurface.Lip);
        painter.Stroke(face, rarity.color, FrameWidth, Theme.buttonRadius - edge);
    }

    protected override void Draw(Painter painter)
    {
        if (!caption.active) return;
        painter.Fill(rect, Theme.outline, size.y / 2);
        painter.Fill(rect.Inset(2), rarity!.color, size.y / 2 - 2);
    }
}

/// <summary>Says which hero or race a look is for.</summary>
public static class LookOwner
{
    public static void ShowLookOwner(this TextComponent text, ProfileSkin look)
    {
        if (look.type == SkinsType.Heroes) text.SetText("Look|OfHero", look.hero.info!.GetTitle());
        else text.SetText("Look|OfOnePeople", look.hero.info!.race!.GetTitle());
    }
}

/// <summary>
/// Says that a hero's look also appears in battles, with a picture of its roof decoration. Hidden for looks without effects in battles.
/// </summary>
internal sealed class BattleLookComponent : WindowComponent
{
    private readonly ImageComponent roof = new();
    private readonly TextComponent text = new() { role = TextRole.Small, maxLines = 2, bestFit = true };

    public BattleLookComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(roof.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        Add(text.Align(Align.Stretch, Align.Center)).SetText("Look|InBattles");
    }

    public void SetInfo(IDatabaseItemInfo look)
    {
        var effects = (look as SkinHeroInfo)?.effects;
        active = effects != null;
        roof.picture = effects?.roofEffect?.layers.FirstOrDefault()?.picture ?? default;
    }

    /// <summary>Hides everything on a low screen, where the look itself needs the room.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        roof.active = text.active = !WindowSystem.isScreenLow;
        return base.Measure(available);
    }
}
