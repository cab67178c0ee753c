using KX.Content;
using Stage.Scene;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>The morale of a player: a star for each level, of gold while it is full for a time, and of ice while nothing can change it.</summary>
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

    /// <summary>That somebody's army is at its best concerns everybody.</summary>
    private void OnStarWon(bool isLast)
    {
        if (isLast) AudioManager.Play(player.race.audioAddMoraleStarLast, player, AudioManager.listener);
        else AudioManager.Play(player.race.audioAddMoraleStar, player);
    }
}
