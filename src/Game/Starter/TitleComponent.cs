using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Views;

namespace VL2.Starter;

/// <summary>
/// The name of the game on its sign, below it a hero between its posts, and before him a gate with room for what is told: all on one axis.
/// </summary>
internal sealed class TitleComponent : WindowComponent
{
    private const float GateWidth = 560, GateHeight = 140;

    /// <summary>How large the sign and the hero may be.</summary>
    private const float MostSignHeight = 360, SignProportion = 640 / 360f, MostHeroSize = 400;

    /// <summary>The name stands on this part of the sign's height. The rest are its posts.</summary>
    private const float Boards = 0.72f;

    /// <summary>So much of the hero is hidden by the gate.</summary>
    private const float Overlap = 24;

    private readonly ImageComponent sign = new() { picture = "nature/welcome-sign" }, gate = new() { picture = "nature/near-gate" };
    private readonly TextComponent words = new() { role = TextRole.Logo, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly HeroFigure hero = new() { picture = "hero/marshal", interest = new(0, -0.7f) };

    public TitleComponent()
    {
        words.SetText("Start|Title");
        Add(sign);
        Add(words);
        Add(hero);
        Add(gate);
    }

    protected override void ArrangeParts()
    {
        var ground = size.y - GateHeight + Overlap;
        var signHeight = MathF.Min(MostSignHeight, ground * 0.56f);
        var heroSize = MathF.Min(MostHeroSize, ground - signHeight * Boards);
        var top = ground - heroSize - signHeight * Boards;
        Put(sign, top, new(signHeight * SignProportion, signHeight));
        var room = new Vector2(signHeight * 1.4f, signHeight * 0.6f);
        var written = words.Measure(room);
        Put(words, top + signHeight * 0.415f - written.y / 2, written);
        Put(hero, ground - heroSize, new(heroSize, heroSize));
        Put(gate, size.y - GateHeight, new(GateWidth, GateHeight));
    }

    /// <summary>On the axis.</summary>
    private void Put(WindowObject part, float y, Vector2 size) => part.Arrange(new((this.size.x - size.x) / 2, y, size.x, size.y));
}
