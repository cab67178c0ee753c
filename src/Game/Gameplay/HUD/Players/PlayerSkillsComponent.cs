using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>Hangs below another player's part of the players bar: their hero, and what they can cast.</summary>
internal sealed class PlayerSkillsComponent : WindowComponent
{
    private const float Height = 32, Line = 3, Gap = 3, Edge = 7, Radius = 10, LargestIcon = 26;

    private readonly Player player;
    private readonly PlayerSkillComponent[] skills;

    public PlayerSkillsComponent(Player player)
    {
        this.player = player;
        skills = [.. ShownSkill.FindAll(player).OfType<ShownSkill>().Select(skill => Add(new PlayerSkillComponent(skill)))];
    }

    /// <summary>Who plays sees the skills of their own hero elsewhere.</summary>
    public bool isNeeded => skills.Length > 0 && (!player.isLocalNotBot || player.battle.HasMode(Battle.Mode.Replay)) && !player.values.dead
        && ShownSkill.AreAllowed(player.battle) && !player.battle.ContainsFlag(BattleFlags.NoHeroes);

    private Rect portrait => new(Edge, (Height - Line - icon) / 2, icon, icon);

    /// <summary>The side of each.</summary>
    private float icon { get; set; }

    /// <param name="above">The middle of that from which it hangs.</param>
    public void Hang(Vector2 above, float room)
    {
        var count = skills.Length + 1;
        icon = MathF.Min(LargestIcon, (room - 2 * Edge - skills.Length * Gap) / count);
        var width = count * icon + skills.Length * Gap + 2 * Edge;
        Arrange(new(above.x - width / 2, above.y, width, Height));
    }

    protected override void ArrangeParts()
    {
        for (var i = 0; i < skills.Length; i++) skills[i].Arrange(portrait with { x = Edge + (i + 1) * (icon + Gap) });
    }

    protected override void Draw(Painter painter)
    {
        var board = new Rect(0, -Radius, size.x, size.y + Radius);
        painter.PushClip(new(0, 0, size.x, size.y));
        painter.Fill(board, Theme.outline, Radius);
        painter.Fill(board.Inset(Line), Color.Lerp(player.info.GetPalette()!.barColor, Theme.outline, 0.3f), Radius - Line);
        painter.PopClip();
        painter.Draw(painter.pictures.Get(player.heroInfo!.iconResource), portrait.Inset(-1), Color.white, Color.white);
    }
}
