using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.HUD.Tags;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Profiles;
using VL2.Views;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay.HUD;

/// <summary>
/// One player's part of the players bar: the emblem and the number of units, and below them the name and the morale. The part of a local player
/// extends further down and has a bright frame.
/// </summary>
internal sealed class PlayersBarItemComponent : TipSourceComponent
{
    private const float Line = 3, Radius = 12, Emblem = 24, EmblemGap = 5, Link = 24, Snail = 24, Key = 17;
    private const float CountHeight = 32, NameHeight = 15, MoraleHeight = 22, Lower = 5;

    /// <summary>The width reserved for a name: its full width multiplied by the first value, and at most the second value.</summary>
    private const float SmallestName = 0.75f, MaxNameWidth = 150;

    /// <summary>The largest scale of the small texts if the player has chosen a larger interface.</summary>
    private const float LargestWords = 1.35f;

    private static readonly TextStyle number = new(25, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };
    private static readonly TextStyle plain = new(15, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline };
    private static readonly TextStyle small = new(13, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };

    private readonly Battle battle;
    private readonly bool isMine;
    private readonly bool allyWithPrevious, isComputer;
    private readonly Label label;
    private readonly Label maxLabel;
    private readonly Label nameLabel;

    /// <summary>The stars, or the bonuses bought with morale.</summary>
    private readonly Node morale;
    private readonly PlayerSkillsComponent skills;
    private readonly PlayerConnectionComponent connection;
    private readonly ImageComponent connectionQualityPoor = new() { picture = "icon/snail" };

    /// <summary>Shows emotions in place of the emblem, so that the numbers stay readable.</summary>
    private readonly EmotionOverlay emotion;
    private bool wasDead;

    /// <param name="previous">The player whose part is to the left; null for the first player.</param>
    public PlayersBarItemComponent(Player player, Player? previous)
    {
        this.player = player;
        battle = player.battle;
        isMine = player.isLocalNotBot;
        var look = PlayerLook.Of(player.userInfo);
        isComputer = look is { isComputer: true };
        allyWithPrevious = previous != null && battle.players.InAlliance(player, previous);
        label = Add(new Label { style = number, color = Theme.chalk });
        maxLabel = Add(new Label { style = small, color = Theme.tooExpensive });
        emotion = Add(new EmotionOverlay(player, isHeard: true));
        nameLabel = Add(new Label { style = plain, color = look is { isPremium: true } ? Theme.accent : Theme.chalk, text = player.GetName() });
        morale = Add<Node>(isManual ? new PlayerManualMoraleComponent(player) : new PlayerMoraleComponent(player));
        skills = Add(new PlayerSkillsComponent(player));
        connection = Add(new PlayerConnectionComponent(player));
        Add(connectionQualityPoor);
        if (Application.isDeveloper) Add(new DatabaseTagsComponent(new PlayerDebugTags(player)) { position = new(8, height + 16) });
    }

    public Player player { get; }

    public float minWidth
        => MathF.Max(isManual ? PlayerManualMoraleComponent.Width : 112, MathF.Min(nameLabel.width * SmallestName + 2 * Line, MaxNameWidth));

    public float height => CountHeight + nameHeight + (hasMorale ? MoraleHeight : 0) + (isMine ? Lower : 0);

    public override string description => $"player \"{label.text}{maxLabel.text}\"{(player.values.dead ? $" {deathIcon}" : "")}";

    private static float nameHeight => NameHeight * WindowSystem.GetTextScale(LargestWords);

    /// <summary>The width of the icon that marks a computer player; 0 for human players.</summary>
    private float keyWidth => isComputer ? Key : 0;

    private float emblemLeft => player.values.dead ? (size.x - Emblem) / 2 : label.position.x - label.width / 2 - EmblemGap - Emblem;

    private bool isManual => battle.setup.startParameters.manualMorale;

    private bool hasMorale => isManual || !battle.ContainsFlag(BattleFlags.NoMorale);

    private PictureId deathIcon => player.status.defeatStatus switch
    {
        DefeatStatus.Surrender => "icon/white-flag",
        DefeatStatus.Disconnect => "icon/offline",
        _ => "icon/skull",
    };

    /// <summary>Whether the player gets no more recruits: the army has reached its limit, or no building trains any.</summary>
    public static bool IsAtLimit(Player player)
    {
        if (player.values.dead || player.values.army.currentUnitsCount == 0) return false;
        var limit = player.army.GetUnitsMaxCount();
        if (limit > 0 && player.values.army.currentUnitsCount >= limit) return true;
        var buildings = player.buildings;
        return buildings.GetBuildingsCount(PointInfo.Type.House) + buildings.GetBuildingsCount(PointInfo.Type.Domination)
            + buildings.GetBuildingsCount(PointInfo.Type.KingOfTheHill) < 1;
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        nameLabel.text = player.GetName();
    }

    /// <summary>The bar calls this in each frame, so changed contents needn't request a new layout.</summary>
    protected override void ArrangeParts()
    {
        var growth = WindowSystem.GetTextScale(LargestWords);
        var space = size.x - Link / 2; // the icon between allies can cover the right edge
        var roomForMax = space - label.width - EmblemGap - Emblem;
        maxLabel.scale = Vector2.one * float.Clamp(roomForMax / MathF.Max(1, maxLabel.width), 1, growth);
        var roomForCount = space - maxLabel.width * maxLabel.scale.x;
        maxLabel.position = new((space + roomForCount) / 2, CountHeight / 2);
        label.position = new(MathF.Min(size.x / 2 + Emblem / 2, roomForCount - label.width / 2), CountHeight / 2);
        nameLabel.scale = Vector2.one * MathF.Min(growth, (size.x - 2 * Line - keyWidth) / nameLabel.width);
        nameLabel.position = new((size.x + keyWidth) / 2, CountHeight + nameHeight / 2 - 2);
        morale.position = new(size.x / 2, CountHeight + nameHeight + MoraleHeight / 2 - 3);
        skills.Hang(new(size.x / 2, height - Line), size.x);
        connection.Hang(new(size.x / 2, height - Line), size.x);
        connectionQualityPoor.Arrange(new(Line + 1, (CountHeight - Snail) / 2, Snail, Snail));
        emotion.Arrange(new(MathF.Max(0, emblemLeft + Emblem - CountHeight), 1, CountHeight, CountHeight)); // the face must not cover the name below
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        label.text = player.values.dead ? "" : player.values.army.currentUnitsCount.ToString();
        maxLabel.text = IsAtLimit(player) ? Localization.Get("HUD|Full") : "";
        morale.active = hasMorale && !player.values.dead;
        connection.active = connection.isNeeded;
        skills.active = skills.isNeeded && !connection.active; // both hang from the same place
        if (player.values.dead && !wasDead) motion.Hop();
        wasDead = player.values.dead;
        connectionQualityPoor.active
            = player is { values.dead: false, status.connectionQuality: ConnectionQuality.Poor } && !player.IsLongDisconnected();
    }

    protected override TipWindow? ShowTip() => player.values.dead ? null
        : Tips.Show<PlayerTipWindowType>(this, TipSide.Down, tip => tip.OnParametersPass(player));

    protected override void Draw(Painter painter)
    {
        var (palette, isDead) = (player.info.GetPalette()!, player.values.dead);
        var color = isDead ? Theme.disabled : palette.barColor;
        painter.Fill(new(0, -Radius, size.x, size.y + Radius), isMine ? Theme.chalk : Theme.outline, Radius);
        if (isMine) painter.Stroke(new(0, -Radius, size.x, size.y + Radius), Theme.outline, Line, Radius);
        painter.Fill(new(Line, -Radius, size.x - 2 * Line, size.y + Radius - Line), Color.Lerp(color, Theme.outline, 0.3f), Radius - Line);
        painter.Fill(new(Line, -Radius, size.x - 2 * Line, CountHeight + Radius), color, Radius - Line);
        painter.Draw(painter.pictures.Get(isDead ? deathIcon : palette.achromatopsiaIcon),
            new(emblemLeft, (CountHeight - Emblem) / 2, Emblem, Emblem), Color.white, Color.white);
    }

    /// <summary>Draws the icon between two allies over the other contents. Half of it covers the part of the player to the left.</summary>
    protected override void DrawOver(Painter painter)
    {
        if (isComputer) DrawKey(painter);
        if (allyWithPrevious) painter.Draw(painter.pictures.Get("icon/allies"), new(-Link / 2, 4, Link, Link), Color.white, Color.white);
    }

    private void DrawKey(Painter painter)
    {
        var left = nameLabel.position.x - nameLabel.width * nameLabel.scale.x / 2 - Key;
        painter.Draw(painter.pictures.Get("icon/clockwork"), new(left, nameLabel.position.y - Key / 2, Key, Key), Color.white, Color.white);
    }
}
