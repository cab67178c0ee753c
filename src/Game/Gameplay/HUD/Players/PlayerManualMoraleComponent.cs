using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Shows by how many percent each bonus that can be bought with morale raises the player's values.</summary>
internal sealed class PlayerManualMoraleComponent : Node
{
    /// <summary>The width of all bonuses side by side.</summary>
    public const float Width = 190;

    private const float IconSize = 16;

    private static readonly TextStyle number = new(14, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline };

    private readonly Player player;
    private readonly Label[] bonuses;

    public PlayerManualMoraleComponent(Player player)
    {
        this.player = player;
        bonuses = [.. icons.Select(_ => Add(new Label { style = number, color = Theme.chalk }))];
        for (var i = 0; i < bonuses.Length; i++) bonuses[i].position = new(FindPlace(i) + 9, 0);
    }

    /// <summary>The pictures of the bonuses, by <see cref="ManualMoraleParameterType"/>.</summary>
    public static IReadOnlyList<PictureId> icons { get; } = ["icon/sword", "icon/shield", "icon/speed", "icon/clover", "icon/strike"];

    protected override void Update(float elapsed)
    {
        ref var morale = ref player.values.manualMorale;
        Show(ManualMoraleParameterType.Attack, morale.attack);
        Show(ManualMoraleParameterType.Defense, morale.defense);
        Show(ManualMoraleParameterType.Speed, morale.speed);
        Show(ManualMoraleParameterType.CritChance, morale.critChance);
        Show(ManualMoraleParameterType.CritDamage, morale.critDamage);
    }

    protected override void Draw(Painter painter)
    {
        for (var i = 0; i < icons.Count; i++)
        {
            var bounds = new Rect(FindPlace(i) - IconSize, -IconSize / 2, IconSize, IconSize);
            if (bonuses[i].active) painter.Draw(painter.pictures.Get(icons[i]), bounds, Color.white, Color.white);
        }
    }

    private void Show(ManualMoraleParameterType type, float factor)
    {
        var percent = WholePercent.Of(factor - 1);
        (bonuses[(int)type].text, bonuses[(int)type].active) = (percent.ToString(), percent != 0);
    }

    private static float FindPlace(int bonus) => (bonus - (icons.Count - 1) / 2f) * Width / icons.Count;
}
