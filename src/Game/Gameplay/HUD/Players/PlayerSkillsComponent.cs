using KX;
using KX.Content;
using Stage.Drawing;

namespace VL2.Gameplay.HUD;

/// <summary>Hangs below another player's part of the players bar: their hero, and what they can cast.</summary>
internal sealed class PlayerSkillsComponent : PendantComponent
{
    private const float Gap = 3, LargestIcon = 26;

    private readonly PlayerSkillComponent[] skills;

    /// <summary>Players buy bonuses instead: only the hero's face is shown.</summary>
    private readonly bool hasNoCards;
    private readonly PictureId face;

    public PlayerSkillsComponent(Player player) : base(player)
    {
        face = player.GetFace();
        hasNoCards = player.battle.setup.startParameters.manualMorale && player.heroInfo != null;
        skills = hasNoCards ? [] : [.. ShownSkill.FindAll(player).OfType<ShownSkill>().Select(skill => Add(new PlayerSkillComponent(skill)))];
    }

    /// <summary>Who plays sees the skills of their own hero elsewhere.</summary>
    public bool isNeeded => (hasNoCards || (skills.Length > 0 && ShownSkill.AreAllowed(player.battle)))
        && (!player.isLocalNotBot || player.battle.HasMode(Battle.Mode.Replay)) && !player.values.dead
        && !player.battle.ContainsFlag(BattleFlags.NoHeroes);

    private Rect portrait => new(Edge, (Height - Line - icon) / 2, icon, icon);

    /// <summary>The side of each.</summary>
    private float icon { get; set; }

    protected override float FindWidth(float room)
    {
        var count = skills.Length + 1;
        icon = MathF.Min(LargestIcon, (room - 2 * Edge - skills.Length * Gap) / count);
        return count * icon + skills.Length * Gap + 2 * Edge;
    }

    protected override void ArrangeParts()
    {
        for (var i = 0; i < skills.Length; i++) skills[i].Arrange(portrait with { x = Edge + (i + 1) * (icon + Gap) });
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        painter.Draw(painter.pictures.Get(face), portrait.Inset(-1), Color.white, Color.white);
    }
}
