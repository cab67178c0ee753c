using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>How many people watch the match. As long as nobody does, nothing tells of it.</summary>
internal sealed class SpectatorsSign : WindowComponent
{
    private const float Side = 26;

    private readonly GameplayComponent gameplay;
    private readonly TextComponent count = new() { role = TextRole.Badge };

    public SpectatorsSign(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        layout = new LineLayout(false, 3);
        Add(new ImageComponent { picture = "icon/eye" }.Size(Side, Side).Align(Align.Center));
        Add(count.Align(Align.Center));
        Follow();
    }

    /// <summary>Also while it isn't seen.</summary>
    public void Follow()
    {
        active = gameplay.spectators > 0;
        if (active) count.SetValue(gameplay.spectators);
    }
}
