using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The morale of a player as a row of stars. The stars are golden while a skill keeps the morale at its maximum, and icy while a skill freezes it.
/// </summary>
internal sealed class PlayerMoraleComponent : Node
{
    private const float Step = 20;

    private readonly Player player;
    private readonly PlayerMoraleItemComponent[] items;

    public PlayerMoraleComponent(Player player)
    {
        this.player = player;
        items = [.. Enumerable.Range(0, int.Max(0, player.battle.morale.levelsCount - 1)).Select(_ => Add(new PlayerMoraleItemComponent()))];
        for (var i = 0; i < items.Length; i++) items[i].position = new((i - (items.Length - 1) / 2f) * Step, 0);
    }

    private PictureId picture => (player.morale.moraleStatus & MoraleStatus.Full) != 0 ? "morale/gold-star"
        : (player.morale.moraleStatus & MoraleStatus.Frozen) != 0 ? "morale/ice-star"
        : "morale/star";

    protected override void Update(float elapsed)
    {
        var level = player.battle.morale.GetLevelIndexFromPoints(player.morale.moralePoints, out var progress);
        for (var i = 0; i < items.Length; i++)
        {
            items[i].picture = picture;
            if (items[i].SetValue(i < level ? 1 : i == level ? progress : 0, out var isLost)) OnStarWon(isLast: i == items.Length - 1);
            if (isLost) AudioManager.Play(player.race.audioLostMoraleStar, player);
        }
    }

    /// <summary>
    /// Plays a sound for a new star. All players hear the sound of the last star, because an army with full morale concerns everybody.
    /// </summary>
    private void OnStarWon(bool isLast)
    {
        if (isLast) AudioManager.Play(player.race.audioAddMoraleStarLast, player, AudioManager.listener);
        else AudioManager.Play(player.race.audioAddMoraleStar, player);
    }
}

/// <summary>One star of the morale. It fills from the left, and hops when it is full.</summary>
internal sealed class PlayerMoraleItemComponent : Node
{
    private const float Side = 20;

    private static readonly PictureId hollow = "morale/hollow", ice = "morale/ice-star";
    private static readonly Rect bounds = new(-Side / 2, -Side / 2, Side, Side);

    private float? fill;
    private Spring hop = new(1);

    public PictureId picture { get; set; }

    /// <param name="value">How full the star is; 1 or more for a full star.</param>
    /// <param name="starOff">Whether the star was full before, but no longer is.</param>
    /// <returns>Whether the star has just become full. The first call never counts.</returns>
    public bool SetValue(float value, out bool starOff)
    {
        starOff = fill >= 1 && value < 1;
        var isWon = fill < 1 && value >= 1;
        if (isWon || starOff) hop.velocity = isWon ? 20 : -12;
        fill = value;
        return isWon;
    }

    protected override void Update(float elapsed)
    {
        hop.Step(elapsed, 400, 0.3f);
        scale = Vector2.one * hop.value;
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(painter.pictures.Get(hollow), bounds, Color.white, Color.white);
        // The empty part is frozen, too.
        if (picture == ice) painter.Draw(painter.pictures.Get(ice), bounds, Color.white.WithAlpha(0.6f), Color.white);
        if (fill is not > 0) return;
        if (fill < 1) painter.PushClip(bounds with { width = Side * fill.Value });
        painter.Draw(painter.pictures.Get(picture), bounds, Color.white, Color.white);
        if (fill < 1) painter.PopClip();
    }
}
