using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A small panel in a player's colour that hangs from their part of the players bar.</summary>
internal abstract class PlayersBarPendantComponent(Player player) : WindowComponent
{
    protected const float Height = 32, Line = 3, Edge = 7;

    private const float Radius = 10;

    protected Player player { get; } = player;

    /// <param name="above">The centre of the edge from which the pendant hangs.</param>
    public void Hang(Vector2 above, float space)
    {
        var width = FindWidth(space);
        Arrange(new(above.x - width / 2, above.y, width, Height));
    }

    protected abstract float FindWidth(float space);

    protected override void Draw(Painter painter)
    {
        var board = new Rect(0, -Radius, size.x, size.y + Radius);
        painter.PushClip(rect);
        painter.Fill(board, Theme.outline, Radius);
        painter.Fill(board.Inset(Line), Color.Lerp(player.info.GetPalette()!.barColor, Theme.outline, 0.3f), Radius - Line);
        painter.PopClip();
    }
}

/// <summary>
/// Hangs from another player's part of the players bar while they are disconnected, with the seconds in which they can still come back.
/// </summary>
internal sealed class PlayerConnectionComponent : PlayersBarPendantComponent
{
    private const float Icon = 24, TimeWidth = 32;

    private readonly ImageComponent deadDisconnected = new() { picture = "icon/offline" };
    private readonly Label connectionTimeout = new()
    {
        style = new(20, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline }, color = Theme.chalk,
    };

    public PlayerConnectionComponent(Player player) : base(player)
    {
        Add(deadDisconnected);
        Add(connectionTimeout);
    }

    /// <summary>Whether to show that the player is disconnected. Players at this machine know it anyway.</summary>
    public bool isNeeded => player.status.reconnectTimeLeft != null && player.IsLongDisconnected() && !player.isLocalNotBot;

    protected override float FindWidth(float space) => 2 * Edge + Icon + TimeWidth;

    protected override void ArrangeParts()
    {
        deadDisconnected.Arrange(new(Edge, (Height - Line - Icon) / 2, Icon, Icon));
        connectionTimeout.position = new(Edge + Icon + TimeWidth / 2, (Height - Line) / 2);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (player.status.reconnectTimeLeft is { } time) connectionTimeout.text = $"{(int)time}";
    }
}

/// <summary>Hangs from a player's part of the players bar and shows their hero and cards.</summary>
internal sealed class PlayerSkillsComponent : PlayersBarPendantComponent
{
    private const float Gap = 3, LargestIcon = 26;

    private readonly PlayerSkillComponent[] skills;

    /// <summary>Whether players buy bonuses instead of using cards. If so, only the hero's face is shown.</summary>
    private readonly bool hasNoCards;
    private readonly PictureId face;

    /// <summary>The side length of each picture.</summary>
    private float icon;

    public PlayerSkillsComponent(Player player) : base(player)
    {
        face = player.GetPortrait();
        hasNoCards = player.battle.setup.startParameters.manualMorale && player.heroInfo != null;
        skills = hasNoCards ? [] : [.. SkillSlotState.FindAll(player).OfType<SkillSlotState>().Select(skill => Add(new PlayerSkillComponent(skill)))];
    }

    /// <summary>Whether the pendant is needed. Players see the skills of their own hero on another panel.</summary>
    public bool isNeeded => (hasNoCards || (skills.Length > 0 && SkillSlotState.AreAllowed(player.battle)))
        && (!player.isLocalNotBot || player.battle.HasMode(Battle.Mode.Replay)) && !player.values.dead
        && !player.battle.ContainsFlag(BattleFlags.NoHeroes);

    private Rect portrait => new(Edge, (Height - Line - icon) / 2, icon, icon);

    protected override float FindWidth(float space)
    {
        var count = skills.Length + 1;
        icon = MathF.Min(LargestIcon, (space - 2 * Edge - skills.Length * Gap) / count);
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

/// <summary>A player's card. Its background is golden while the card is ready.</summary>
internal sealed class PlayerSkillComponent(SkillSlotState skill) : TipSourceComponent
{
    private const float Line = 2;

    private readonly SkillPainter look = new(skill);

    public override string description => $"skill \"{Localization.Get(skill.card.title)}\"{(skill.isReady ? " ready" : "")}";

    protected override TipWindow? ShowTip() => skill.ShowTip(this, TipSide.Down);

    protected override void Draw(Painter painter)
    {
        var (face, radius) = (rect.Inset(Line), size.x * 0.3f);
        painter.Fill(rect, Theme.outline, radius);
        painter.Fill(face, SkillSlotState.ready, radius - Line);
        look.DrawPicture(painter, face.Inset(1), face, radius - Line);
        look.DrawWait(painter, face, radius - Line);
        look.DrawArtifactRim(painter, face, radius - Line);
        look.DrawFeedback(painter, rect, radius);
    }
}
